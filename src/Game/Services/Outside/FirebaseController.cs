using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Brings messages to the device while the game is closed.</summary>
public interface ICloudMessages
{
    /// <summary>The name that messages for this device are sent to. Whoever knows it can send some: never log it.</summary>
    Signal<string> TokenReceived { get; }

    /// <summary>Tells the sender.</summary>
    Signal<string> MessageReceived { get; }

    void Subscribe(string topic);
}

/// <summary>No message ever comes.</summary>
internal sealed class NoCloudMessages : ICloudMessages
{
    public Signal<string> TokenReceived { get; } = new();
    public Signal<string> MessageReceived { get; } = new();
    public void Subscribe(string topic) { }
}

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
        service.TokenReceived.RemoveOf(this);
        service.MessageReceived.RemoveOf(this);
        service.TokenReceived.Add(this, OnTokenReceived);
        service.MessageReceived.Add(this, static sender => Log.Info("Received a new message from: " + sender));
        service.Subscribe("ALL_USERS");
    }

    public void LogFirebaseToken()
    {
        if (!IsUsed || _sentFirebaseTokenLog || string.IsNullOrWhiteSpace(_firebaseToken) || string.IsNullOrWhiteSpace(Login.AccessToken)) return;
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
