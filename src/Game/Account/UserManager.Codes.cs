namespace Quorvane.Game;

/// <summary>Calls with a code: for the e-mail address, for the account's deletion, and for gifts.</summary>
public partial class UserManager
{
    /// <summary>Mails the player a code that proves the address.</summary>
    public void VerifyEmail(Action<QVServerMessage?>? done) => CheckedCall("/UserService/VerifyEmail").Send(done);

    /// <summary>Sends the code that was mailed to the player; no message means that it was right.</summary>
    public void VerifyEmailVerificationCode(string emailVerificationCode, Action<QVServerMessage?>? done) =>
        Call("/UserService/VerifyEmailVerificationCode").Secure().Field("emailVerificationCode", emailVerificationCode)
            .Token().Send(done);

    /// <summary>
    /// Asks for the code that deletes the account. It comes with the reply only when the player has no e-mail address.
    /// </summary>
    public void DeleteAccount(Action<QVServerMessage?, string>? done)
    {
        var confirmation = "";
        CheckedCall("/UserService/DeleteAccount").Root(value => confirmation = value("code") ?? "")
            .Send(failure => done?.Invoke(failure, confirmation));
    }

    /// <summary>Deletes the account with the code that <see cref="DeleteAccount"/> has asked for.</summary>
    public void ConfirmAccountDeletionCode(string verificationCode, Action<QVServerMessage?>? done) =>
        Call("/UserService/ConfirmAccountDeletionCode").Secure().Field("verificationCode", verificationCode).Token()
            .Then(Heartbeat.Instance.LoseLogin).Send(done);

    /// <summary>Sends a gift code; what it brings lands in the inbox.</summary>
    public void RedeemCode(string code, Action<QVServerMessage?, ErrorCode>? done)
    {
        code = code.Trim().ToUpperInvariant();
        Call("/UserService/RedeemCode").Checked(ServerCall.Time, code, ServerCall.LoginToken, Configuration.ChecksumKey)
            .Field("code", code).Token()
            .Send(done == null ? null : failure => done(failure, failure?.ErrorCode ?? ErrorCode.NoError));
    }
}
