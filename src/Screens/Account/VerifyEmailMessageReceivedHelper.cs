using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Closes the prompt for the mailed code when the address was confirmed elsewhere, such as by the link in the mail.
/// </summary>
public sealed class VerifyEmailMessageReceivedHelper : Component
{
    private static bool IsVerified => UserManager.Instance.user.EmailStatus == EmailVerificationStatus.IsEmailVerified;

    protected override void OnEnabled()
    {
        // An address that is already confirmed needs no watching: the code is for something else, such as the end of
        // the account.
        if (!IsVerified) UserManager.Instance.Refreshed.Add(this, CloseIfVerified);
    }

    protected override void OnDisabled() => UserManager.Instance.OrNull()?.Refreshed.RemoveFor(this);

    private void CloseIfVerified()
    {
        if (IsVerified && Get<FeatureLockedPanel>() is { IsCodeVerification: true } panel)
            panel.VerificationCompleted(error: null);
    }
}
