/*
 * Sends a typed gift code to UserManager and reports the outcome in an alert. The confirm button
 * carries the panel's state: it follows whether the field holds more than blanks, ConfirmCode
 * turns it off for the request, and CodeConfirmed sets it from the field again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Takes a gift code.</summary>
public sealed class CodeRedeemPanel : MenuPanel
{
    public Button confirmButton = null!;
    public InputField codeInputField = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        OnCodeInputValueChanged();
        codeInputField.Focus();
    }

    public void OnCodeInputValueChanged() =>
        confirmButton.Interactable = !string.IsNullOrWhiteSpace(codeInputField.Text);

    public void ConfirmCode()
    {
        if (!confirmButton.Interactable) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        confirmButton.Interactable = false;
        UserManager.Instance.RedeemCode(codeInputField.Text, CodeConfirmed);
    }

    public void CodeConfirmed(QVServerMessage? message, ErrorCode code)
    {
        // The answer can arrive after the panel is gone, and its controls must not be touched
        // then.
        if (!this.IsAlive()) return;
        OnCodeInputValueChanged();
        // A null message means success, and closing that alert closes the panel too. After an
        // error the text stays for correction.
        if (message != null) AlertController.ShowAlert("Oops".Translate(), message.Message, isError: true);
        else AlertController.ShowAlert("Code Successfully Redeemed".Translate(),
            "Your redeemed rewards have been sent to your inbox!".Translate(), closeAction: HandleClose);
    }
}
