/*
 * Takes a creator code from the player, has it checked and then stores it on the user. The text in
 * the field decides whether the button can be pressed; pressing it runs ConfirmCode, whose answer
 * goes to CodeValidated and, for a valid code, on to CodeConfirmed. One wait panel covers both
 * requests, so every way out of this chain has to hide it.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Lets the player support a creator with all purchases of the next few days.</summary>
public sealed class CreatorSupportPanel : MenuPanel
{
    public InputField codeInputField = null!;
    public Button submitButton = null!;

    private static int Days => SettingsManager.Instance.settings.CreatorCodeDuration;

    /// <summary>The code that is active now; null once its days are over.</summary>
    private static string? ActiveCode
    {
        get
        {
            var user = UserManager.Instance.user;
            if (string.IsNullOrWhiteSpace(user.CreatorCode)) return null;
            var age = SharedManager.CurrentTime() - user.CreatorSupportDate;
            // The limit is inclusive and counts fractions of a day: with a duration of 7, an age
            // of 7.0 days still counts and 7.1 gives null.
            return age.TotalDays <= Days ? user.CreatorCode : null;
        }
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        codeInputField.Text = ActiveCode ?? "";
        // The field now holds the active code or nothing, so this call leaves the button off until
        // the player types something else.
        OnCodeInputValueChanged();
    }

    public void OnCodeInputValueChanged() => submitButton.Interactable = !string.IsNullOrWhiteSpace(codeInputField.Text)
        && codeInputField.Text != ActiveCode;

    public void ConfirmCode()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        var code = codeInputField.Text;
        CreatorManager.Instance.GetCreatorByCreatorCode(code, isValid => CodeValidated(code, isValid));
    }

    private void CodeValidated(string enteredCode, bool isValidCode)
    {
        if (isValidCode)
        {
            // The wait panel stays up here, because CodeConfirmed hides it when the second answer
            // arrives.
            UserManager.Instance.SetCreatorCode(enteredCode, CodeConfirmed);
            return;
        }
        AlertController.HideWaitPanel();
        AlertController.ShowAlert("Invalid Creator Code".Translate(),
            "The submitted Creator Code is not valid! Please try again.".Translate(), isError: true);
    }

    private void CodeConfirmed(QVServerMessage? error, ErrorCode errorCode)
    {
        AlertController.HideWaitPanel();
        // After an error this panel stays open for another try; after success it closes together
        // with the alert.
        if (error != null) AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true);
        else
            AlertController.ShowAlert("Creator Code Submitted".Translate(),
                "All purchases for the next {0} days will now contribute to supporting your favorite Quorvane creator!".Filled(Days),
                closeAction: HandleClose);
    }
}
