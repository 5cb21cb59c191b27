/*
 * Shows a short text, passes taps on to its owner and tells the owner when it is destroyed. Hiding
 * it destroys it, unless destroysItself is off, and that in turn calls onDestroyDelegate.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A short message that can be tapped and is gone once it is hidden.</summary>
public sealed class FlashPanelBehaviour : Component
{
    [TemplateName("flashTextComp")] public Label FlashTextComp = null!;
    /// <summary>
    /// Turn this off before hiding a panel that is to be shown again.
    /// </summary>
    public bool destroysItself = true;

    public Action? onDestroyDelegate { get; set; }
    public Action? onClickDelegate { get; set; }

    public void SetFlashMessage(string msg) => FlashTextComp.Text = msg;

    public void PlayAppearSound() => SoundManager.Instance.PlaySound("collect.ogg");

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        onClickDelegate?.Invoke();
    }

    protected override void OnDisabled()
    {
        if (destroysItself) Object.Destroy();
    }

    protected override void OnDestroyed() => onDestroyDelegate?.Invoke();
}
