using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public static class CoveringSize
{
    /// <summary>The smallest size of a picture's shape that covers an area.</summary>
    public static Vector2 Of(Sprite picture, Vector2 area)
    {
        if (picture.Width <= 0 || picture.Height <= 0) return area;
        var scale = Math.Max(area.X / picture.Width, area.Y / picture.Height);
        return new Vector2(picture.Width, picture.Height) * scale;
    }
}

/// <summary>Keeps a background picture over the whole of its target.</summary>
public sealed class ScrollingBackgroundSizeSetter : Component
{
    public SceneObject? target { get; set; }

    public void UpdateSize()
    {
        if (target.IsAlive() && Get<Image>()?.Sprite is { } sprite) Object.Size = CoveringSize.Of(sprite, target.Size);
    }

    protected override void OnFrame() => UpdateSize();
}

/// <summary>Like <see cref="ScrollingBackgroundSizeSetter"/>, for a picture that only changes with its own rectangle.</summary>
public sealed class CanvasAspectScaler : Component
{
    public SceneObject referenceTransform { get; set; } = null!;

    public void Resize()
    {
        if (Get<Image>()?.Sprite is { } sprite) Object.SizeDelta = CoveringSize.Of(sprite, referenceTransform.Size);
    }

    protected override void OnEnabled() => Resize();
    protected override void OnResized() => Resize();
}
