using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A reward that rises, shows itself, and is gone.</summary>
public sealed class AnimatedRewardCollection : Component
{
    public Image icon = null!;
    public Label quantityText = null!;

    private Action? endAction;

    /// <summary>Begins at once; the action runs when it has ended.</summary>
    public void Initialize(SpriteDesign? sprite, string textString, Action? finishAction)
    {
        icon.SetImageSprite(sprite);
        quantityText.Text = textString;
        endAction = finishAction;
        StartAnimation();
    }

    public void StartAnimation() => Get<Animator>()!.SetFlag("animate", true);

    private void EndAnimation()
    {
        var end = endAction;
        endAction = null;
        end?.Invoke();
        Object.Destroy();
    }
}
