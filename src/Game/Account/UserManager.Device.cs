using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A new key for this installation, by which the server knows its player.</summary>
public partial class UserManager
{
    /// <summary>The key that a generated one has replaced in this run.</summary>
    public string oldDeviceKey = "";

    /// <summary>Makes this installation a new one to the server, which then knows no player for it.</summary>
    public void GenerateNewDeviceKeyFromServer(Action<bool>? done)
    {
        var previous = deviceKey;
        var isApplied = false;
        Call("/UserService/GenerateKey").Secure().Field("deviceKey", previous)
            .Root(value => isApplied = TryApplyGeneratedDeviceKey(previous, value("key")))
            .Send((_, success, _) => done?.Invoke(success && isApplied));
    }

    public bool TryApplyGeneratedDeviceKey(string previousDeviceKey, string? newDeviceKey)
    {
        if (string.IsNullOrEmpty(newDeviceKey))
        {
            Log.Error("UserManager.TryApplyGeneratedDeviceKey: server returned an empty device key.");
            return false;
        }
        if (!DeviceKeyHelper.SetDeviceKey(newDeviceKey))
        {
            Log.Error("UserManager.TryApplyGeneratedDeviceKey: failed to persist device key; keeping previous in-memory key.");
            return false;
        }
        deviceKey = newDeviceKey;
        oldDeviceKey = previousDeviceKey;
        ClearSessionForNewDeviceIdentity();
        if (newDeviceKey == previousDeviceKey)
            Log.Warning("UserManager.TryApplyGeneratedDeviceKey: server GenerateKey returned the same key as the current device key.");
        return true;
    }

    /// <summary>Logs out: the loading scene logs in again.</summary>
    public void ClearSessionForNewDeviceIdentity()
    {
        DeviceKeyHelper.ClearLoginSessionCredentials();
        Login.AccessToken = "";
        loginUserId = 0;
        user = new QVUser();
    }
}
