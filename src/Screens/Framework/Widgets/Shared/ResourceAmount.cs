using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The amount of one resource, with a line for how full its store is.</summary>
public sealed class ResourceAmount : Component
{
    private static readonly Color Full = new(1, 184 / 255f, 48 / 255f);

    public Image icon = null!;
    public Label amount = null!;
    public Image share = null!;

    /// <param name="capacity">0 for what has no limit.</param>
    /// <param name="needed">If there is less than this, the amount is red.</param>
    public void Show(SpriteDesign? sprite, int owned, int capacity = 0, int needed = 0)
    {
        icon.SetImageSprite(sprite);
        amount.Text = owned.ToFormattedString(roundUp: false);
        var isFull = capacity > 0 && owned >= capacity;
        amount.Color = owned < needed ? Markup.Red : isFull ? Full : Color.White;
        share.Object.Active = capacity > 0;
        if (capacity > 0) share.Fill = (float)owned / capacity;
    }
}
