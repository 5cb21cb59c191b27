/*
 * Puts a yes-or-no question to the player, stores the answer in Preferences and then passes it to
 * the action given by the opener. ShowConsentPanel starts a countdown on the yes button, and
 * ConsentConfirmed ends the question for either answer.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Asks whether data may be used for advertising. The answer is kept, and <see cref="Reporters"/> need a yes, too.
/// </summary>
public sealed class ConsentDialogPanel : Component, IConsentDialogPanel
{
    public Button consentButton = null!;
    public Label consentButtonText = null!;

    private Action<bool>? _doneAction;
    private GameTask? countdown;

    public bool IsOpen() => Object.Active;

    public void ShowConsentPanel(float delay, Action<bool> afterAction)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        _doneAction = afterAction;
        Object.Active = true;
        // A countdown left from an earlier opening would go on working on the same button and
        // label.
        countdown?.Stop();
        countdown = this.CountDown(consentButton, consentButtonText, delay, "I Agree".Translate());
    }

    public void ConsentConfirmed(bool consent)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HideOptionPanel();
        // One value records that the question was answered, the other how: a refusal stores 1 and
        // 0.
        Preferences.Current.SetInt("ConsentAcquired", 1);
        Preferences.Current.SetInt("ConsentAllowed", consent ? 1 : 0);
        Preferences.Current.Save();
        // The field is emptied before the call, so the action runs once, and a new one set from
        // within it is kept.
        var done = _doneAction;
        _doneAction = null;
        done?.Invoke(consent);
    }

    public void HideOptionPanel()
    {
        countdown?.Stop();
        Object.Active = false;
    }

    public void OpenPrivacyURL() => SharedManager.ShowPrivacyPolicy();
    public void ShowEULA() => SharedManager.ShowTerms();

    protected override void OnKey(Key key)
    {
        // Enter means yes, but only once the button can be pressed. A key that leaves means no at
        // any time.
        var accepts = key is (Key.Return or Key.KeypadEnter) && consentButton.Interactable;
        if ((accepts || QVSKeyBindings.Leaves(key)) && AlertController.TakeKey(this)) ConsentConfirmed(accepts);
    }
}
