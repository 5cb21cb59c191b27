using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An item that hangs on the pointer, with a tag that says what letting go would do.</summary>
public sealed class ItemInHand : Component
{
    private const float Lifted = 9, ShadowOpacity = 0.35f;

    private ModuleEntity? fitted;

    public Image picture = null!;
    public SceneObject tag = null!;
    public Label tagText = null!;

    /// <summary>What is taken out of a room stays there as a shadow until it is let go.</summary>
    public void Take(QVMainItem item, ModuleEntity? from)
    {
        picture.SetImageSprite(item.ItemDesign?.ImageSprite);
        fitted = from;
        Fade(ShadowOpacity);
    }

    public void Follow(Vector2 pixel, string? whatHappens)
    {
        Object.LocalPosition = new Vector3(Canvas.RootOf(Object)!.FromScreen(pixel) + new Vector2(0, Lifted), 0);
        tag.Active = whatHappens != null;
        tagText.Text = whatHappens?.Translate() ?? "";
    }

    protected override void OnDestroyed() => Fade(1);

    private void Fade(float opacity)
    {
        if (fitted.OrNull()?.image.OrNull()?.Get<Graphic>() is { } shown)
            shown.Color = shown.Color with { A = opacity };
    }
}
