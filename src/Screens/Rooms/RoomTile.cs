/*
 * Shows one room of a list and passes on the player's choice of it. Show fills the tile for a
 * design and hides the count, the tick and the lock, so ShowCount or Lock must come after it to
 * bring their own part back. Choose does nothing until a Chosen callback has been set from
 * outside.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room to choose from a list. Wide rooms take two places.</summary>
public sealed class RoomTile : Component
{
    private const int CellsPerPlace = 2;
    private static readonly Color Dimmed = Color.Of(0x6a, 0x76, 0x90);

    public SceneObject picture = null!;
    public SceneObject chosenFrame = null!;
    public SceneObject tick = null!;
    public SceneObject lockPanel = null!;
    public Label nameText = null!;
    public Label countText = null!;
    public Label levelText = null!;

    [NotCopied] public RoomDesign design { get; private set; } = null!;
    [NotCopied] public Action? Chosen { get; set; }

    /// <summary>
    /// Halves the columns, rounding up, and gives at least one place: 1 or 2 columns take 1 place,
    /// 3 or 4 take 2.
    /// </summary>
    public static int Places(RoomDesign design) => Math.Max(1, (design.Columns + 1) / CellsPerPlace);

    public void Show(RoomDesign design, Skin? skin, CategoryType category, int index)
    {
        this.design = design;
        nameText.Text = design.RoomName;
        countText.Object.Active = tick.Active = lockPanel.Active = false;
        RoomPreview.Show(picture, design, skin);
        var data = Object.GetOrAdd<ButtonData>();
        (data.category, data.index) = ((int)category, index);
    }

    public void ShowCount(int owned, int allowed)
    {
        countText.Object.Active = true;
        countText.Text = $"{owned}/{allowed}";
        tick.Active = owned >= allowed;
    }

    /// <summary>It can be looked at but not built yet.</summary>
    public void Lock(int level)
    {
        (lockPanel.Active, tick.Active) = (true, false);
        levelText.Text = "Lv.".Translate() + level;
        // Only images that the picture already holds are dimmed, so the preview has to be drawn
        // first.
        foreach (var image in picture.GetAll<Image>()) image.Color = Dimmed;
    }

    public void Choose() => Chosen?.Invoke();
}
