/*
 * Handles the account form of the options panel, which serves both for logging in and for
 * registering. ShowForm stores the purpose in loginMenuOpen, and ConfirmLoginRegister reads it to
 * check the input and pick the request. The answers come back in AccountLogin or AccountRegister,
 * which take down the wait panel before anything else. A successful login or a new account ends in
 * GameController.ChangePlayer, while a registration returns to the main page.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Registers the player's account, or changes to another one.</summary>
public sealed partial class OptionsMenuPanel
{
    private const float TimeToThink = 4;

    public SceneObject accountForm = null!;
    public InputField emailField = null!;
    public PasswordField passwordField = null!;
    public Label emailErrorText = null!;
    public Label passwordErrorText = null!;
    public Toggle emailUpdates = null!;
    public SceneObject forgotPassword = null!;
    public Label confirmText = null!;

    /// <summary>The form logs in to another account; otherwise it registers this one.</summary>
    private bool loginMenuOpen;

    /// <summary>
    /// An address of blanks counts as none. ShowMainPage uses the same test for the button's text,
    /// so "Register" and "New Account" match what RegisterNewAccountClicked does.
    /// </summary>
    private static bool HasEmail => UserManager.Instance.user.Email.Trim().Length > 0;

    public void LoginButtonPressed()
    {
        // A registered player gets the form at once. Anyone else sees the warning first, and the
        // form opens when it closes.
        if (UserManager.Instance.user.HasUserRegisterAccount) ShowForm(isLogin: true);
        else
            AlertController.ShowAlert("WARNING!".Translate(),
                "Your account has not yet been registered. If you log in to another account on this device before registering your account, you will not be able to return to this ship!".Translate(),
                closeAction: () =>
                {
                    // The panel may have been destroyed while the warning was open.
                    if (this.IsAlive()) ShowForm(isLogin: true);
                });
    }

    public void RegisterNewAccountClicked()
    {
        // The steps are compared by order, so the named step itself is still refused and the one
        // after it is allowed.
        if (TutorialManager.tutorialing && TutorialManager.currentStep <= TutorialStep.ShipUpgradingExplaination)
            AlertController.ShowAlert("Tutorial In Progress".Translate(),
                "You are in the middle of tutorial. Please complete the tutorial before registering.".Translate());
        else if (!HasEmail) ShowRegisterMenu();
        else
            AlertController.ShowOptionPanel("New Account".Translate(),
                "Are you sure you want to start a new journey?".Translate() + ShipReturn.ByLogin, static yes =>
                {
                    if (yes) UserManager.Instance.NewAccount(NewAccountMade);
                }, countdownTime: TimeToThink);
    }

    public void ShowRegisterMenu() => ShowForm(isLogin: false);

    public void ForgotPasswordClicked() => SharedManager.OpenForgotPasswordURL();

    public void CloseLoginRegisterMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowMainPage();
    }

    public void ConfirmLoginRegister()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Blanks around the address are dropped, but those in a password count.
        var (email, password) = (emailField.Text.Trim(), passwordField.Text);
        emailErrorText.Text = LoginPanel.MistakeIn(email);
        // The password is checked only once the address is right, so one mistake shows at a time.
        // An empty text means no mistake, which is why the lengths can be added up below.
        passwordErrorText.Text = emailErrorText.Text.Length > 0 ? "" : MistakeInPassword(password);
        if (emailErrorText.Text.Length + passwordErrorText.Text.Length > 0) return;
        // Stays up until the answer, so both callbacks have to hide it whether they succeed or
        // fail.
        AlertController.ShowWaitPanel("Please wait...".Translate());
        if (loginMenuOpen) UserManager.Instance.LoginExistingAccount(email, password, AccountLogin);
        else UserManager.Instance.RegisterAccount(email, password, emailUpdates.IsOn, AccountRegister);
    }

    public void AccountLogin(string message, bool success, ErrorCode errorCode)
    {
        AlertController.HideWaitPanel();
        if (success)
        {
            GameController.ChangePlayer();
            return;
        }
        AlertController.ShowAlert("Oops".Translate(), message + ShipReturn.OnAnotherComputer, isError: true);
        // The form stays open with its input, so the player can correct it and confirm again.
        emailErrorText.Text = $"{"Login Failed.".Translate()} {"Please try again.".Translate()}";
    }

    public void AccountRegister(string message, bool success, ErrorCode errorCode)
    {
        AlertController.HideWaitPanel();
        if (!success)
        {
            AlertController.ShowAlert("Oops".Translate(), message, isError: true);
            emailErrorText.Text = message;
            return;
        }
        ShowMainPage();
        AnalyticsHelper.LogEvent("Registration");
        // If this computer has a world of its own, other devices don't know the player.
        var elsewhere = ShipReturn.OnAnotherComputer;
        // The promise about other devices is left out when there is a notice to the contrary.
        // TrimStart then removes the space that the following sentence may begin with.
        var welcome = elsewhere.Length > 0
            ? ""
            : "Registration success! You can now login to your account in other devices.".Translate();
        AlertController.ShowAlert("Registration Complete".Translate(),
            (welcome + ShipReturn.ByLogin + elsewhere).TrimStart());
    }

    /// <summary>Only a new password has to have the right length.</summary>
    private string MistakeInPassword(string password)
    {
        // Both limits are included. A login accepts any length here and leaves the verdict to the
        // answer.
        if (loginMenuOpen || password.Length is >= UserManager.MinPasswordLength and <= UserManager.MaxPasswordLength)
            return "";
        var rule =
            UserManager.PasswordLengthRule.Filled(UserManager.MinPasswordLength, UserManager.MaxPasswordLength);
        return $"{"Invalid password.".Translate()} {"Please try again.".Translate()} {rule}";
    }

    private static void NewAccountMade(QVServerMessage? failure)
    {
        // Null stands for success.
        if (failure == null) GameController.ChangePlayer();
        else AlertController.ShowReloadAlert(failure.Message);
    }

    private void ShowForm(bool isLogin)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        loginMenuOpen = isLogin;
        ShowPage(accountForm, isLogin ? "Account Login" : "Register New Account");
        confirmText.Text = (isLogin ? "Login" : "Register").Translate();
        emailUpdates.Object.Active = !isLogin;
        forgotPassword.Active = isLogin;
        // Input and errors are emptied at each opening, so nothing typed for a login remains when
        // the form is used to register.
        passwordErrorText.Text = "";
        emailErrorText.Text = "";
        emailField.Text = "";
        passwordField.Clear();
        emailField.Focus();
    }

    private void OnFormKey(Key key)
    {
        // The order matters: Tab leads from the address to the password, and from anywhere else,
        // even without focus, to the address.
        switch (key)
        {
            case Key.Tab when emailField.HasFocus: passwordField.input.Focus(); break;
            case Key.Tab: emailField.Focus(); break;
            case Key.Return or Key.KeypadEnter: ConfirmLoginRegister(); break;
        }
    }
}
