using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Keeps a background picture over the whole of its target.</summary>
public sealed class ScrollingBackgroundSizeSetter : Component
{
    public SceneObject? target;

    public void UpdateSize()
    {
        if (target.IsAlive() && Get<Image>()?.Sprite is { } sprite) Object.Size = CoveringSize.Of(sprite, target.Size);
    }

    protected override void OnFrame() => UpdateSize();
}
