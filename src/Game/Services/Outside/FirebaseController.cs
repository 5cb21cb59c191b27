using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Tells the game server, once for each login, where messages for this device go.</summary>
public sealed class FirebaseController : SingletonManager<FirebaseController>
{
    private bool _sentFirebaseTokenLog;
    private string _firebaseToken = "";

    private static bool IsUsed => SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseFirebaseMessaging);

    public void SetupFirebaseMessaging()
    {
        if (!IsUsed) return;
        var service = OutsideServices.CloudMessages;
        service.TokenReceived.RemoveFor(this);
        service.MessageReceived.RemoveFor(this);
        service.TokenReceived.Add(this, OnTokenReceived);
        service.MessageReceived.Add(this, static sender => Log.Info("Received a new message from: " + sender));
        service.Subscribe("ALL_USERS");
    }

    /// <summary>Tells the game server the token, once for each login. It is never logged.</summary>
    public void LogFirebaseToken()
    {
        if (!IsUsed || _sentFirebaseTokenLog || string.IsNullOrWhiteSpace(_firebaseToken)
                || string.IsNullOrWhiteSpace(Login.AccessToken))
            return;
        _sentFirebaseTokenLog = true;
        UserManager.Instance.AuthorizeFirebaseToken(_firebaseToken);
    }

    public void ResetFirebaseToken() => _sentFirebaseTokenLog = false;

    private void OnTokenReceived(string token)
    {
        Log.Info("Received Registration Token");
        _firebaseToken = token;
        LogFirebaseToken();
    }
}
