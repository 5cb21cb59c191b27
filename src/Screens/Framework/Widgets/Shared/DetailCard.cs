using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A card for the choice in the list beside it.</summary>
public sealed class DetailCard : Component
{
    /// <summary>
    /// The middle of the picture's place, from its left edge. A picture up to this width still fits in when doubled.
    /// </summary>
    private const int Middle = 50;

    public Image picture = null!;
    public Label title = null!;
    public Label sentence = null!;
    public Countdown time = null!;

    /// <summary>Small pictures are doubled, if they may be; wide ones fit as they are.</summary>
    public void Show(SpriteDesign? sprite, string name, string text, bool doubles = true)
    {
        picture.SetImageSprite(sprite);
        var scale = !doubles || sprite?.Width > Middle ? 1 : 2;
        picture.Object.LocalScale = new(scale, scale, 1);
        // The picture stands beside the words, a small one in the middle of its place. A room's picture is cut at its
        // dark ceiling, not at its floor.
        picture.Object.AnchoredPosition = new(Math.Max(0, Middle - (sprite?.Width ?? 0) * scale / 2),
            Math.Max(0, ((sprite?.Height ?? 0) * scale - picture.Object.Parent!.Height) / 2));
        title.Text = name;
        sentence.Text = text;
    }
}
