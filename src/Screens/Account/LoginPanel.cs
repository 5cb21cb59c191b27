/*
 * Takes an address and a password, checks the address here and leaves the rest to UserManager.
 * ShowLogin resets the form and remembers what to do on cancelling. ConfirmLogin locks the group
 * until AccountLogin brings the answer, which either changes the player or leaves the form open
 * for another try. The cancel action runs from CloseLoginPanel, not after a successful login.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Logs this device in to an account that was registered before.</summary>
public sealed class LoginPanel : Component, ILoginPanel
{
    public InputField loginEmailTextField = null!;
    public PasswordField loginPasswordTextField = null!;
    public Label loginEmailErrorText = null!;
    public Button loginConfirmButton = null!;
    public Button loginCancelButton = null!;

    private Action? cancelAction;

    /// <summary>Off while the server is being asked.</summary>
    private OpacityGroup group => Get<OpacityGroup>()!;

    public void ShowLogin(Action? cancelAct)
    {
        cancelAction = cancelAct;
        group.Interactable = true;
        loginEmailTextField.Text = "";
        loginEmailErrorText.Text = "";
        loginPasswordTextField.Clear();
        loginEmailTextField.Focus();
    }

    public void ConfirmLogin()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Blanks around the address would defeat the exact comparison in MistakeIn.
        var email = loginEmailTextField.Text.Trim();
        // The text is both message and verdict: an empty one clears the last mistake and lets the
        // request go out.
        loginEmailErrorText.Text = MistakeIn(email);
        if (loginEmailErrorText.Text.Length > 0) return;
        group.Interactable = false;
        UserManager.Instance.LoginExistingAccount(email, loginPasswordTextField.Text, AccountLogin);
    }

    public void AccountLogin(string message, bool success, ErrorCode errorCode)
    {
        // Unlocked for either outcome, so after a failure the player can try again with what was
        // typed.
        group.Interactable = true;
        if (success)
        {
            Object.Active = false;
            GameController.ChangePlayer();
            return;
        }
        AlertController.ShowAlert("Oops".Translate(), message + ShipReturn.OnAnotherComputer, isError: true);
        // The reason is given in the alert; this short note remains after the alert is closed.
        loginEmailErrorText.Text = $"{"Login Failed.".Translate()} {"Please try again.".Translate()}";
    }

    public void CloseLoginPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Active = false;
        cancelAction?.Invoke();
    }

    public void ForgotPasswordPressed()
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        SharedManager.OpenForgotPasswordURL();
    }

    /// <summary>What is wrong with an address to log in or register with; empty if nothing is.</summary>
    internal static string MistakeIn(string email)
    {
        if (!TestEmail.IsEmail(email))
            return $"{"Invalid e-mail address.".Translate()} {"Please try again.".Translate()}";
        return email == UserManager.Instance.user.Email ? "You are already logged in to this account!".Translate() : "";
    }

    protected override void OnKey(Key key)
    {
        // Keys are ignored while the server is being asked, so Enter can't send a second request
        // and Escape can't close the form before the answer.
        if (!AlertController.IsInputAvailable || !group.Interactable) return;
        switch (key)
        {
            // Tab moves from the address to the password, and from anywhere else to the address,
            // so repeated presses alternate between the two.
            case Key.Tab when loginEmailTextField.HasFocus: loginPasswordTextField.input.Focus(); break;
            case Key.Tab: loginEmailTextField.Focus(); break;
            case Key.Return or Key.KeypadEnter: ConfirmLogin(); break;
            case Key.Escape:
                // The key is marked as used before the panel closes. Otherwise another panel could
                // act on the same press.
                AlertController.UpdateInputDelayDate();
                CloseLoginPanel();
                break;
        }
    }
}
