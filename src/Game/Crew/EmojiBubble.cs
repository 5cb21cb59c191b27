using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A small bubble with a mood in it, above a crew member.</summary>
public sealed class EmojiBubble : Component
{
    public SceneObject icon = null!;

    public void SetEmojiIcon(SpriteDesign? sprite)
    {
        icon.Get<FrameAnimation>()?.Remove();
        icon.SetImageSprite(sprite);
    }

    public void SetAnimation(QVAnimation animation) =>
        AnimationManager.AddAnimationToObject(icon, animation, nativeSize: true).Loops = true;
}
