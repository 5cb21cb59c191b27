/*
 * Leads a player without a verified account to the step that is missing. AskForVerifiedAccount
 * chooses between two locked-feature panels: one opens the registration form in the options menu,
 * the other takes the mailed code and can have the mail sent again.
 */
namespace Quorvane.Game;

/// <summary>What a guest is asked for before a feature opens.</summary>
public partial class SharedManager
{
    /// <summary>Asks for what the account still lacks: the mailed code, or all of the registration.</summary>
    public static void AskForVerifiedAccount()
    {
        // The pattern also fails when there is no user at all, which leads to registration.
        if (UserManager.Instance.user is
            { HasUserRegisterAccount: true, EmailStatus: not EmailVerificationStatus.IsEmailVerified })
            RequestVerificationEmail();
        else RequestRegisterAccount();
    }

    public static void RequestRegisterAccount() =>
        OfferRegistration("Feature Locked", "Please register your account to unlock all features.");

    /// <summary>Says why to register, and offers the form.</summary>
    public static void OfferRegistration(string title, string reason) =>
        AlertController.ShowFeatureLockedPanel(title.Translate(), reason.Translate(), "Register".Translate(),
            static () =>
            {
                // Without a menu panel there is nothing to show the form in, so the button does
                // nothing.
                if (MenuPanelController.CreateMenuPanel("OptionsMenuPanel",
                        GameController.CurrentSceneController?.GetMenuPanel()) is not { } options)
                    return;
                Show(options);
                options.Get<IRegisterMenu>()?.ShowRegisterMenu();
            }, isCodeVerification: false);

    public static void RequestVerificationEmail()
    {
        // Requested once right away; the panel's button repeats the same call.
        RequestVerificationEmailCompletion();
        AlertController.ShowEmailCodeVerificationPanel("Feature Locked".Translate(),
            "A verification email has been sent to your email address.".Translate(),
            "Resend".Translate(), RequestVerificationEmailCompletion);
    }

    /// <summary>
    /// Success stays silent; only a failure raises an alert.
    /// </summary>
    public static void RequestVerificationEmailCompletion() => UserManager.Instance.VerifyEmail(static failure =>
    {
        if (failure != null)
            AlertController.ShowAlert("Account Verification".Translate(), failure.Message, isError: true);
    });
}
