/*
 * Carries a friend's platform name, sign-in provider and game user id, each of which may be null.
 */
namespace Quorvane.Game.Sdk;

public class OAuthFriendUserInfo : Jsonable
{
    public string? platformUserName;
    public string? signInProvider;
    public string? gameUserId;

    /// <summary>
    /// Has to be written out, because C# supplies no empty constructor once another one is
    /// declared.
    /// </summary>
    public OAuthFriendUserInfo() { }

    public OAuthFriendUserInfo(string? platformUserName, string? signInProvider, string? gameUserId)
    {
        this.platformUserName = platformUserName;
        this.signInProvider = signInProvider;
        this.gameUserId = gameUserId;
    }
}
