/*
 * Puts a sprite and its count, written without rounding up, into an icon and a label on each call.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An icon and how many there are.</summary>
public sealed class Ticket : Component
{
    public Image icon = null!;
    public Label text = null!;

    public void Show(SpriteDesign? sprite, int count)
    {
        icon.SetImageSprite(sprite);
        text.Text = count.ToFormattedString(roundUp: false);
    }
}
