using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// What stands in front of a room's inside: its frame with the band, the
/// name, the bars and the marks. On ships, cards and previews alike.
/// </summary>
public sealed class RoomFrame : Component
{
    /// <summary>What the name must leave free.</summary>
    private const float LogoWidth = 13, Apart = 2;

    private const string WithoutDoor = "Rock";
    private RoomDesign? shown;

    /// <summary>Shown for designs with a logo.</summary>
    public SceneObject frameBanner = null!;
    public Image logo = null!;
    public Label frameText = null!;
    public SceneObject powerBarContainer = null!;
    public SceneObject statusIconContainer = null!;
    public Image door = null!;
    public Image targetingOverlay = null!;
    public SceneObject targetingCross = null!;
    public Label timerText = null!;

    /// <summary>Dresses it for a design on a ship.</summary>
    public void Show(RoomDesign design, ShipDesign? ship, Material? material)
    {
        Object.Size = SizeOf(design);
        var frame = Object.Get<Image>()!;
        frame.Sprite = ship?.RoomFrameSprite?.EngineSprite;
        frame.Material = material;
        ShowDoor(door, ship?.DoorFrameLeftSprite, design, material);
        frameBanner.Active = design.LogoSprite != null;
        powerBarContainer.Active = design.LogoSprite != null;
        logo.Sprite = design.LogoSprite?.EngineSprite;
        shown = design;
        ShowName(on: true);
    }

    /// <summary>
    /// From far away only the sign can be read. At some scales letters take up more of a room: a name too long to fit
    /// beside its sign replaces it, without the level if it would touch its neighbours; if even that doesn't fit, the
    /// sign stays.
    /// </summary>
    public void ShowName(bool on)
    {
        var name = shown?.RoomShortName ?? "";
        if (frameText.WidthOf(name) > Object.Width - Apart) name = shown!.RoomShortNameWithoutLevel;
        var width = frameText.WidthOf(name);
        var isShown = on && width <= Object.Width - Apart;
        var isLong = width > Object.Width - LogoWidth;
        frameText.Text = name;
        frameText.Object.Active = isShown;
        logo.Object.Active = !isShown || !isLong;
        frameText.Align = isLong ? Alignment.MiddleCenter : Alignment.MiddleLeft;
        frameText.Object.SizeDelta = new(isLong ? -1 : -LogoWidth, 0);
        frameText.Object.AnchoredPosition = new(isLong ? 0 : 5.5f, 0);
    }

    public static System.Numerics.Vector2 SizeOf(RoomDesign design) =>
        new((float)(design.Columns * Grid.GRID_WIDTH), (float)(design.Rows * Grid.GRID_WIDTH));

    /// <summary>A door reaches from the band to the floor. Rocks have none.</summary>
    public static void ShowDoor(Image door, SpriteDesign? sprite, RoomDesign design, Material? material)
    {
        const float band = 13;
        door.Object.Active = sprite != null && design.RoomName != WithoutDoor;
        door.Sprite = sprite?.EngineSprite;
        door.Material = material;
        door.Kind = ImageKind.Sliced;
        door.Object.Size = new(sprite?.Width ?? 0, SizeOf(design).Y - band);
    }
}
