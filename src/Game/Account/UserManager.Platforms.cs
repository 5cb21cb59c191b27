using Quorvane.Engine;

namespace Quorvane.Game;

// Links of the player to accounts elsewhere. Where a platform isn't there, the server says so.
public partial class UserManager
{
    /// <param name="done">Told whether the game has to start anew with another player, and what went wrong.</param>
    public void UserGooglePlayAuthorize(string authorizationCode, string googlePlayerId,
        Action<bool, QVServerMessage?>? done) =>
            Link(Call("/UserService/UserGooglePlayAuthorize")
                .Checked(ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey)
                .Field("googlePlayerId", googlePlayerId).Field("authorizationCode", authorizationCode),
                    "UserGooglePlayAuthorize", done);

    public void UserNowGGAuthorize(string token, Action<bool, QVServerMessage?>? done) =>
        Link(Call("/UserService/UserNowGGAuthorize").Field("token", token), "UserNowGGAuthorize", done);

    public void GameCenterAuthorize(string gameCenterId, string gameCenterName,
        QVSDownloadObjectCompletionHandler<bool>? handler) =>
            Link(Call("/UserService/UserGameCenterAuthorize").Field("gameCenterId", gameCenterId)
                .Field("gameCenterName", gameCenterName), "GameCenterAuthorize",
                (needsReload, failure) => handler?.Invoke(needsReload, failure?.Message ?? "", failure == null));

    public void FacebookAuthorize(DateTime expiry, string facebookToken)
    {
        var missing = facebookToken.Length == 0 ? "FacebookToken is null or empty"
            : Login.AccessToken.Length == 0 ? "userLogin or accessToken is null"
                : deviceKey.Length == 0 ? "deviceKey is null or empty" : null;
        if (missing != null) Log.Error(missing);
        else Call("/UserService/UserFacebookAuthorize").Secure().Field("facebookToken", facebookToken)
            .Field("expires", expiry).Field("deviceKey", deviceKey).Token().Send();
    }

    /// <summary>Tells where messages for this device go while the game is closed.</summary>
    public void AuthorizeFirebaseToken(string firebaseToken) =>
        Call("/UserService/AuthorizeFirebaseToken").Secure().Field("deviceKey", deviceKey)
            .Field("firebaseToken", firebaseToken).Token().Send();

    private void Link(ServerCall call, string reply, Action<bool, QVServerMessage?>? done)
    {
        var needsReload = false;
        call.Secure().Field("deviceKey", deviceKey).Token()
            .Attributes(reply, value => needsReload = bool.TryParse(value("RequireReload"), out var reload) && reload)
            .Send(failure => done?.Invoke(needsReload, failure));
    }
}
