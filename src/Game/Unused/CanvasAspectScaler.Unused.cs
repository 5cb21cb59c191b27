using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Covers a rectangle with a picture, like <see cref="ScrollingBackgroundSizeSetter"/>,
/// but only when it is shown or its own rectangle changes.
/// </summary>
public sealed class CanvasAspectScaler : Component
{
    public SceneObject referenceTransform = null!;

    public void Resize()
    {
        if (Get<Image>()?.Sprite is { } sprite) Object.SizeDelta = CoveringSize.Of(sprite, referenceTransform.Size);
    }

    protected override void OnEnabled() => Resize();
    protected override void OnResized() => Resize();
}
