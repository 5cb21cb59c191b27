/*
 * Offers a device two ways on: logging in with the password of its account, or getting a new
 * device key from the server. Both turn the controls off while they wait. Success leads to
 * StartOver, which loads the loading scene; failure shows why and turns the controls on again. The
 * login button's state also tells OnKey whether a request is under way.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Asks for the password of this device's account, or starts over with a new player.</summary>
public sealed class JWTLoginMenuPanel : MenuPanel
{
    public Label loginEmailText = null!;
    public PasswordField loginPasswordTextField = null!;
    public Label loginPasswordErrorText = null!;
    public Button loginButton = null!;
    public Button newAccountButton = null!;

    public void SetEmailAddress(string email) =>
        loginEmailText.Text = "Email".Translate().WithValue(Markup.Plain(email));

    public override void ShowMenu()
    {
        base.ShowMenu();
        loginPasswordTextField.Clear();
        loginPasswordErrorText.Text = "";
    }

    public void ConfirmLogin()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Off before the request is sent, so that neither way can be started twice or alongside
        // the other.
        SetInteractable(false);
        // The account is named by the device key. The address in the label is only shown, not
        // sent.
        UserManager.Instance.UserKeyPasswordAuthorize(UserManager.Instance.deviceKey, loginPasswordTextField.Text,
            AccountLogin);
    }

    public void AccountLogin(string message, bool success, ErrorCode errorCode)
    {
        if (success)
        {
            // The controls stay off here, because the scene is about to be replaced.
            StartOver();
            return;
        }
        loginPasswordErrorText.Text = $"{"Login Failed.".Translate()} {message}";
        SetInteractable(true);
    }

    public void NewAccountPressed()
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        SetInteractable(false);
        UserManager.Instance.GenerateNewDeviceKeyFromServer(isApplied =>
        {
            if (isApplied)
            {
                StartOver();
                return;
            }
            AlertController.ShowAlert("Oops".Translate(),
                "Unable to create new account. Please contact support.".Translate(), isError: true);
            SetInteractable(true);
        });
    }

    public void ForgotPasswordPressed()
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        SharedManager.OpenForgotPasswordURL();
    }

    protected override void OnKey(Key key)
    {
        if (key is not (Key.Return or Key.KeypadEnter or Key.Escape) || !isFocused || !AlertController.IsInputAvailable)
            return;
        // The panel takes these keys even while it is waiting for an answer. Otherwise another panel would hear them.
        AlertController.UpdateInputDelayDate();
        // The button is off while a request runs, so neither key can start another.
        if (!loginButton.Interactable) return;
        // Enter stands for "Login", and Escape for "New Account".
        if (key == Key.Escape) NewAccountPressed();
        else ConfirmLogin();
    }

    private static void StartOver()
    {
        // Notifications are cancelled first, since another player may be in charge once the scene
        // has loaded.
        NotificationController.CancelAllNotifications();
        GameController.CurrentSceneController?.LoadNextScene("LoadingScene");
    }

    /// <summary>
    /// The three controls change together, and OnKey relies on the login button to speak for all of
    /// them.
    /// </summary>
    private void SetInteractable(bool can)
    {
        loginPasswordTextField.Interactable = can;
        newAccountButton.Interactable = can;
        loginButton.Interactable = can;
    }
}
