using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What stands in front of a room's inside: its frame with the band, the name, the bars and the marks. On ships, cards and previews alike.</summary>
public sealed class RoomFrame : Component
{
    /// <summary>What the name must leave free.</summary>
    private const float BesideLogo = 13;

    /// <summary>Shown for designs with a logo.</summary>
    public SceneObject frameBanner { get; set; } = null!;
    public Image logo { get; set; } = null!;
    public Label frameText { get; set; } = null!;
    public SceneObject powerBarContainer { get; set; } = null!;
    public SceneObject statusIconContainer { get; set; } = null!;
    public Image door { get; set; } = null!;
    public Image targetingOverlay { get; set; } = null!;
    public SceneObject targetingCross { get; set; } = null!;
    public Label timerText { get; set; } = null!;

    /// <summary>So long that it stands in the sign's place, too.</summary>
    private bool isLong;

    /// <summary>Dresses it for a design on a ship.</summary>
    public void Show(RoomDesign design, ShipDesign? ship, Material? material)
    {
        Object.Size = SizeOf(design);
        var frame = Object.Get<Image>()!;
        (frame.Sprite, frame.Material) = (ship?.RoomFrameSprite?.EngineSprite, material);
        ShowDoor(door, ship?.DoorFrameLeftSprite, design, material);
        frameBanner.Active = powerBarContainer.Active = design.LogoSprite != null;
        logo.Sprite = design.LogoSprite?.EngineSprite;
        frameText.Text = design.RoomShortName;
        isLong = frameText.WidthOf(frameText.Text) > Object.Width - BesideLogo;
        ShowName(true);
        frameText.Align = isLong ? Alignment.MiddleCenter : Alignment.MiddleLeft;
        frameText.Object.SizeDelta = new(isLong ? -1 : -BesideLogo, 0);
        frameText.Object.AnchoredPosition = new(isLong ? 0 : 5.5f, 0);
    }

    /// <summary>From far away only the sign can be read.</summary>
    public void ShowName(bool on) => (frameText.Object.Active, logo.Object.Active) = (on, !on || !isLong);

    public static System.Numerics.Vector2 SizeOf(RoomDesign design) => new((float)(design.Columns * Grid.GRID_WIDTH), (float)(design.Rows * Grid.GRID_WIDTH));

    /// <summary>A door reaches from the band to the floor. Rocks have none.</summary>
    public static void ShowDoor(Image door, SpriteDesign? sprite, RoomDesign design, Material? material)
    {
        const float band = 13;
        door.Object.Active = sprite != null && design.RoomName != "Rock";
        (door.Sprite, door.Material, door.Kind) = (sprite?.EngineSprite, material, ImageKind.Sliced);
        door.Object.Size = new(sprite?.Width ?? 0, SizeOf(design).Y - band);
    }
}
