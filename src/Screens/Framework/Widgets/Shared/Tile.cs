using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A room or research to choose from a list.</summary>
public sealed class Tile : Component
{
    private static readonly Color Locked = new(106 / 255f, 118 / 255f, 144 / 255f),
        Dim = new(143 / 255f, 169 / 255f, 201 / 255f), Faded = new(0.5f, 0.5f, 0.5f);

    public Image picture = null!;
    public SceneObject tick = null!;
    public SceneObject @lock = null!;
    public Label level = null!;
    public Label count = null!;
    public Label nameText = null!;

    public bool IsChosen
    {
        get => Get<Button>()!.IsSelected;
        set => Get<Button>()!.IsSelected = value;
    }

    public void Show(SpriteDesign? sprite, string name, string amount = "")
    {
        picture.SetImageSprite(sprite);
        nameText.Text = name;
        count.Text = amount;
    }

    /// <summary>Marks a tile for something that the player can't have more of.</summary>
    public void ShowFull(bool isFull)
    {
        tick.Active = isFull;
        count.Color = isFull ? Dim : Color.White;
    }

    /// <summary>Fades a tile that has no use now: not yet, or no longer.</summary>
    public void ShowFaded()
    {
        picture.Color = Faded;
        nameText.Color = Dim;
    }

    /// <param name="opener">What opens the tile, such as "Lv4"; null when it is open.</param>
    public void ShowLock(string? opener)
    {
        @lock.Active = opener != null;
        level.Text = opener ?? "";
        foreach (var part in picture.Object.GetAll<Graphic>())
            part.Color = (opener == null ? Color.White : Locked).WithAlpha(part.Alpha);
        nameText.Color = opener == null ? Color.White : Dim;
    }
}
