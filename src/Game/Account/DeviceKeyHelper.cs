using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The key by which the server knows this installation. It is a credential: only the user can read its file.
/// </summary>
public static class DeviceKeyHelper
{
    private const int MaxFormerKeys = 20;

    /// <summary>The name under which the key from the server is stored.</summary>
    private static string Key => ServerAddress.Own("userKey");

    /// <summary>
    /// The name under which this installation stores the key that it generated before the server gave it one.
    /// </summary>
    private static string OtherKey => ServerAddress.Own("GUID");
    private static string Refresh => ServerAddress.Own("refreshToken");

    /// <summary>The stored key. If there is none, a new one is made and stored.</summary>
    public static string GetDeviceKey()
    {
        var key = LoadSecret(Key);
        if (!IsUsable(key)) key = LoadSecret(OtherKey);
        if (key.Length > 0) return key;
        // Another game may be making one for the same server at this moment.
        var kept = Preferences.Credentials;
        kept.Change(() =>
        {
            key = kept.GetString(OtherKey) is { Length: > 0 } made ? made : Guid.NewGuid().ToString();
            kept.SetString(OtherKey, key);
        });
        return key;
    }

    public static bool SetDeviceKey(string? newDeviceKey)
    {
        if (string.IsNullOrEmpty(newDeviceKey))
        {
            Log.Error("DeviceKeyHelper.SetDeviceKey: refused to persist null or empty device key.");
            return false;
        }
        var previousKey = LoadSecret(Key);
        var previousOtherKey = LoadSecret(OtherKey);
        KeepFormer(IsUsable(previousKey) ? previousKey : previousOtherKey);
        Keep(key: newDeviceKey, otherKey: newDeviceKey);
        if (VerifyDeviceKeyPersisted(newDeviceKey)) return true;
        // A later save would keep it after all, and the next start would log in as somebody new.
        Keep(previousKey, previousOtherKey);
        Log.Error(string.Create(CultureInfo.InvariantCulture,
            $"DeviceKeyHelper.SetDeviceKey: device key failed read-back verification after save (length={newDeviceKey.Length})."));
        return false;
    }

    public static bool VerifyDeviceKeyPersisted(string expectedDeviceKey) =>
        Preferences.Credentials.IsSaved && Preferences.Credentials.GetString(Key) == expectedDeviceKey;

    public static void ClearLoginSessionCredentials() => RefreshToken = "";

    public static DeviceType GetDeviceType() => Device.Type;

    internal static string RefreshToken
    {
        get => LoadSecret(Refresh);
        set
        {
            if (value.Length == 0) Preferences.Credentials.DeleteKey(Refresh);
            else Preferences.Credentials.SetString(Refresh, value);
            Preferences.Credentials.Save();
        }
    }

    private static void Keep(string key, string otherKey)
    {
        Preferences.Credentials.SetString(Key, key);
        Preferences.Credentials.SetString(OtherKey, otherKey);
        Preferences.Credentials.Save();
    }

    /// <summary>
    /// Keeps the previous key: without it, a ship that isn't registered would be lost, even if the player asked for a
    /// new key by mistake. If there are too many, the one that was used for the shortest time is deleted, but never the
    /// oldest: a stranger's template could ask for one new key after another, even long before there was a ship to
    /// lose.
    /// </summary>
    private static void KeepFormer(string key)
    {
        var (kept, names) = (Preferences.Credentials, Key + " until ");
        var name = names + Clock.Current.DeviceUtc.ToString("s", CultureInfo.InvariantCulture);
        if (key.Length == 0 || kept.HasKey(name)) return;
        kept.SetString(name, key);
        var former = kept.Keys.Where(other => other.StartsWith(names, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal).ToList();
        if (former.Count > MaxFormerKeys)
            kept.DeleteKey(former[Enumerable.Range(1, MaxFormerKeys).MinBy(i => End(i) - End(i - 1))]);

        // Players open this file by hand.
        DateTime End(int i) => DateTime.TryParse(former[i].AsSpan(names.Length), CultureInfo.InvariantCulture,
            out var end) ? end : default;
    }

    /// <summary>
    /// An empty key doesn't count, nor does a short run of one character, such as zeros: many players could have the
    /// same one.
    /// </summary>
    private static bool IsUsable(string key) => key.Length > 15 || key.Any(character => character != key[0]);

    private static string LoadSecret(string name)
    {
        SharedKey.Distribute();
        return Preferences.Credentials.GetString(name);
    }
}
