namespace Quorvane.Game.Sdk;

/// <summary>A player who has logged in through an account elsewhere.</summary>
public class OAuthPlatformUserInfo : Jsonable
{
    public string? email;
    public string? firebaseUserId;
    public string? platformUserName;
    public string? platformUserId;
    public string? signInProvider;
    public string? pictureUrl;
    public bool emailVerified;
    public int authTime;

    /// <summary>A copy that others may see, without address and ids.</summary>
    public OAuthPlatformUserInfo HideSensitive() => new()
    {
        platformUserName = platformUserName, signInProvider = signInProvider, pictureUrl = pictureUrl,
        emailVerified = emailVerified, authTime = authTime,
    };
}
