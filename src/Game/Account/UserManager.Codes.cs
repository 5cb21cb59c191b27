using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>Sends the code that was mailed to the player; no message means that it was right.</summary>
    public void VerifyEmailVerificationCode(string emailVerificationCode, Action<QVServerMessage?> endAction) => Later.Answer(endAction);

    /// <summary>Deletes the account with the code that was mailed to the player.</summary>
    public void ConfirmAccountDeletionCode(string verificationCode, Action<QVServerMessage?> endAction) => Later.Answer(endAction);
}
