namespace Quorvane.Game;

public partial class UserManager
{
    public const int MinPasswordLength = 5, MaxPasswordLength = 200;
    public const string PasswordLengthRule = "A password must have {0} to {1} characters.";

    // Passwords and tokens travel in the body: addresses are written to logs on their way.

    /// <summary>Links an account's player to this device. The next start of the loading scene finds them.</summary>
    public void LoginExistingAccount(string email, string password, DownloadDelegate? done) =>
        Call("/UserService/UserEmailPasswordAuthorize4").Secure()
            .Checked(deviceKey, email, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey)
            .Field("deviceKey", deviceKey).Field("email", email).Field("password", password)
            .Field("languageKey", LocalizationManager.CurrentServerLanguage).Field("isWeb", false).Token()
            .Root(TakeRefreshToken).Refused("UserEmailPasswordAuthorize", TakeRefreshToken)
            .Then(static () => AnalyticsHelper.LogEvent("Login")).Send(Named(done));

    /// <summary>Proves that this is the device's player, for accounts that ask for the password.</summary>
    public void UserKeyPasswordAuthorize(string deviceKey, string password, DownloadDelegate? done) =>
        Call("/UserService/UserKeyPasswordAuthorize").Secure().Field("deviceKey", deviceKey).Field("password", password)
            .Root(TakeRefreshToken).Refused("UserKeyPasswordAuthorize", TakeRefreshToken).Send(Named(done));

    public void RegisterAccount(string email, string password, bool wantsEmails, DownloadDelegate? done)
    {
        var request = new RegisterUserRequestApi
        {
            Email = email, Password = password, DeviceKey = deviceKey, EmailNotificationEnabled = wantsEmails,
            AccessToken = Guid.TryParse(Login.AccessToken, out var token) ? token : Guid.Empty,
        };
        Call("/UserService/RegisterUser4").Secure().Json(request)
            .Root(value =>
            {
                TakeRefreshToken(value);
                user.Email = email;
            })
            .Read<QVUser>("User", TakeProtection).Refused("RegisterUser", TakeRefreshToken).Send(Named(done));
    }

    /// <summary>Switches between logins by the device alone and logins that also ask for the password once.</summary>
    public void SetAuthenticationTypeOnServer(AuthenticationType type, Action<QVServerMessage?>? done) =>
        Call("/UserService/SetAuthenticationType").LostUnnamed().Secure().Field("authenticationType", type)
            .Field("refreshToken", refreshToken).Token()
            .Read<QVUser>("User", TakeProtection).Send(done);

    /// <summary>Links a fresh player to this device. The next start of the loading scene finds them.</summary>
    public void NewAccount(Action<QVServerMessage?>? done) =>
        Call("/UserService/NewAccount").LostUnnamed().Secure().Field("deviceKey", deviceKey).Token().Send(done);

    private void TakeRefreshToken(Func<string, string?> value)
    {
        if (value("refreshToken") is { } token) refreshToken = token;
    }

    private void TakeProtection(QVUser newest)
    {
        user.AuthenticationType = newest.AuthenticationType;
        user.MapDayFromUser(newest);
        Refreshed.Raise();
    }
}
