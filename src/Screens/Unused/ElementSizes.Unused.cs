/*
 * Writes wanted sizes into the LayoutElement of an object, which is added when it has none.
 * LayoutElementExtended works out its share of the parent when it is enabled, refreshed or given a
 * new percentage, and when a frame finds the parent's size changed. Both components also ask for
 * the sprite's size in each frame, through SpriteSize.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Asks its group for a share of the parent's size, or for the size of its own sprite.</summary>
public sealed class LayoutElementExtended : SizeFollower
{
    private Vector2 lastParentSize;
    private float percentageWidth, percentageHeight;

    public bool useSpriteWidth;
    public bool useSpriteHeight;
    public bool usePercentageWidth;
    public bool usePercentageHeight;

    public float PercentageWidth
    {
        get => percentageWidth;
        set
        {
            percentageWidth = value;
            if (IsRunning) CheckSize();
        }
    }

    public float PercentageHeight
    {
        get => percentageHeight;
        set
        {
            percentageHeight = value;
            if (IsRunning) CheckSize();
        }
    }

    public void CheckSize()
    {
        if (Object.Parent is not { } parent) return;
        // Remembered so that OnFrame works the share out again only after the parent has changed.
        lastParentSize = parent.Size;
        var element = Object.GetOrAdd<LayoutElement>();
        if (usePercentageWidth)
        {
            // The percentage is a fraction: 0.25 of a parent 800 wide gives 200.
            var width = lastParentSize.X * percentageWidth;
            element.PreferredWidth = width;
            element.MinWidth = width;
        }
        if (!usePercentageHeight) return;
        var height = lastParentSize.Y * percentageHeight;
        element.PreferredHeight = height;
        element.MinHeight = height;
    }

    public override void Refresh() => CheckSize();
    protected override void OnEnabled() => CheckSize();

    protected override void OnFrame()
    {
        // With both a share and the sprite's size asked for, the sprite's minimum replaces the
        // share's in the next frame, while the preferred size stays the share's.
        SpriteSize.Ask(Object, useSpriteWidth, useSpriteHeight);
        if (Object.Parent is { } parent && parent.Size != lastParentSize) CheckSize();
    }
}

/// <summary>Asks its group for the size of its own sprite.</summary>
public sealed class LayoutElementSpriteOverride : Component
{
    public bool overrideWidth;
    public bool overrideHeight;

    protected override void OnFrame() => SpriteSize.Ask(Object, overrideWidth, overrideHeight);
}

internal static class SpriteSize
{
    public static void Ask(SceneObject thing, bool width, bool height)
    {
        // Without an image or a sprite the element keeps the sizes it has.
        if (thing.Get<Image>()?.Sprite is not { } sprite) return;
        if (width) thing.GetOrAdd<LayoutElement>().MinWidth = sprite.Width;
        if (height) thing.GetOrAdd<LayoutElement>().MinHeight = sprite.Height;
    }
}
