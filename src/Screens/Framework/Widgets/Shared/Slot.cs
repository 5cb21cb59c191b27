using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A square picture with the rim of its rarity.</summary>
public sealed class Slot : Component
{
    private static readonly Color Plain = Color.Of(74, 106, 148);

    public Image picture = null!;
    public Image rim = null!;
    public SceneObject countChip = null!;
    public Label count = null!;

    /// <summary>Shows a reward. One without a rarity, whose colour is white, has a plain rim.</summary>
    public void Show(QVResourceGroup reward, SpriteDesign? sprite, string amount = "")
    {
        var rarity = reward.GetRarityColor();
        Show(sprite, rarity == Color.White ? Plain : rarity, amount);
    }

    public void Show(SpriteDesign? sprite, Color rarity, string amount = "")
    {
        picture.SetImageSprite(sprite);
        rim.Color = rarity;
        count.Text = amount;
        countChip.Active = amount.Length > 0;
    }
}
