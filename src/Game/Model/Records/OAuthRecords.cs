/*
 * Carries what is known of a player who logged in through an outside account, in classes that
 * extend Jsonable. HideSensitive builds a reduced copy of one record, and the extension method of
 * the same name does so for a whole dictionary of them. The constants at the end are the provider
 * names in the form that Firebase uses.
 */
namespace Quorvane.Game.Sdk;

/// <summary>Who logged in through an account elsewhere.</summary>
public class OAuthPlatformUserInfo : Jsonable
{
    /// <summary>
    /// HideSensitive lists the fields that it copies, so a field added to this class stays null or
    /// zero in the copy until it is named there.
    /// </summary>
    public string? email;
    public string? firebaseUserId;
    public string? platformUserName;
    public string? platformUserId;
    public string? signInProvider;
    public string? pictureUrl;
    public bool emailVerified;
    public int authTime;

    /// <summary>A copy that others may see: no address, no ids.</summary>
    public OAuthPlatformUserInfo HideSensitive() => new()
    {
        platformUserName = platformUserName, signInProvider = signInProvider, pictureUrl = pictureUrl, emailVerified = emailVerified, authTime = authTime,
    };
}

public class OAuthFriendUserInfo : Jsonable
{
    public string? platformUserName;
    public string? signInProvider;
    public string? gameUserId;

    /// <summary>
    /// The constructor with arguments removes the implicit empty one, so this one is declared for
    /// code that creates the object first and fills its fields afterwards.
    /// </summary>
    public OAuthFriendUserInfo() { }

    public OAuthFriendUserInfo(string? platformUserName, string? signInProvider, string? gameUserId) =>
        (this.platformUserName, this.signInProvider, this.gameUserId) = (platformUserName, signInProvider, gameUserId);
}

public static class FirebaseExtensions
{
    /// <summary>
    /// A null dictionary gives an empty one. Keys are carried over unchanged; only the values are
    /// reduced.
    /// </summary>
    public static Dictionary<string, OAuthPlatformUserInfo> HideSensitive(this Dictionary<string, OAuthPlatformUserInfo>? info) =>
        (info ?? []).ToDictionary(p => p.Key, p => p.Value.HideSensitive());
}

/// <summary>The names by which the authentication service knows who vouched for a player.</summary>
public static class FirebaseAuthSignInProviders
{
    /// <summary>
    /// Firebase reports "custom" for logins with a custom token, so the value doesn't name the
    /// provider as the others do.
    /// </summary>
    public const string Oskwell = "custom";
    public const string Google = "google.com";
    public const string Facebook = "facebook.com";
    public const string Apple = "apple.com";
    public const string AppleGameCenter = "gc.apple.com";
    public const string GooglePlayGame = "playgames.google.com";
}
