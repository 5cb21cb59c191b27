using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A square picture with the rim of its rarity.</summary>
public sealed class Slot : Component
{
    public Image picture = null!;
    public Image rim = null!;
    public SceneObject countChip = null!;
    public Label count = null!;

    public void Show(SpriteDesign? sprite, Color rarity, string amount = "")
    {
        picture.SetImageSprite(sprite);
        rim.Color = rarity;
        count.Text = amount;
        countChip.Active = amount.Length > 0;
    }
}
