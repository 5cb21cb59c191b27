using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A sticker as it is seen on the hull.</summary>
public sealed class StickerEntity : Component
{
    private QVSticker? sticker;

    public QVSticker? QvSticker
    {
        get => sticker;
        set
        {
            sticker = value;
            RefreshAnimation();
        }
    }

    /// <summary>Follows the sticker while it is edited: what lies beyond the hull shows red.</summary>
    public SceneObject? shadow { get; set; }

    /// <summary>The handles with which it is edited.</summary>
    public SceneObject? controlPanel { get; set; }

    public void RefreshAnimation()
    {
        if (sticker?.ItemDesign?.Animation is { } animation)
            AnimationManager.AddAnimationToObject(Object, animation, nativeSize: true).Play();
    }

    public void DestroySticker()
    {
        sticker = null;
        controlPanel.OrNull()?.Destroy();
        shadow.OrNull()?.Destroy();
        Object.Destroy();
    }

    protected override void OnFrame()
    {
        if (shadow.IsAlive()) shadow.Position = Object.Position;
    }
}
