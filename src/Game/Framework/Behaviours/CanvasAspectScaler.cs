using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Like <see cref="ScrollingBackgroundSizeSetter"/>, for a picture that only changes with its own rectangle.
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
