using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Members that the game doesn't use, kept for their names. If there is no such platform to link, the server says so.
/// </summary>
public partial class UserManager
{
    public void UnIgnoreUser(int friendUserId) => Unignore(friendUserId).Send();

    /// <summary>Sends the friends that the platform's game service knows, when their number has changed.</summary>
    public void GameCenterAddFriends(IReadOnlyCollection<string> platformIds)
    {
        const int max = 120;
        var ids = platformIds.Take(max).ToList();
        if (ids.Count == 0 || ids.Count == user.GameCenterFriendCount) return;
        Call("/UserService/AddGamecenterFriends").With("gamecenterFriendIds", string.Join(',', ids)).Token()
            .Read<QVUser>("User", newest => user.GameCenterFriendCount = newest.GameCenterFriendCount).Send();
    }

    /// <param name="done">Called with whether the game has to restart with another player, and what went wrong.</param>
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
        if (facebookToken.Length == 0) Log.Error("FacebookToken is null or empty");
        else if (Login.AccessToken.Length == 0) Log.Error("userLogin or accessToken is null");
        else if (deviceKey.Length == 0) Log.Error("deviceKey is null or empty");
        else Call("/UserService/UserFacebookAuthorize").Secure().Field("facebookToken", facebookToken)
            .Field("expires", expiry).Field("deviceKey", deviceKey).Token().Send();
    }

    private void Link(ServerCall call, string reply, Action<bool, QVServerMessage?>? done)
    {
        var needsReload = false;
        call.Secure().Field("deviceKey", deviceKey).Token()
            .Attributes(reply, value => needsReload = bool.TryParse(value("RequireReload"), out var reload) && reload)
            .Send(failure => done?.Invoke(needsReload, failure));
    }

    public void SearchUser(string searchText, Action<QVServerMessage?, QVUser?>? done)
    {
        QVUser? found = null;
        Call("/UserService/SearchUser").With("searchString", searchText).Token()
            .Read<QVUser>("User", player => found = player).Send(failure => done?.Invoke(failure, found));
    }

    public List<UserSkin> GetUserSkinsByUserId(int userId) =>
        [.. userSkinDict.Values.Where(own => own.UserId == userId)];

    public void ParseUserSkins(string xml) => TakeUserSkins(QVObject.DeserializeList<UserSkin>(xml));

    public static Skin? GetSkinBySkinSetId(int id) =>
        id == 0 ? null : Designs.All<Skin>().FirstOrDefault(skin => skin.SkinSetId == id && HasName(skin));

    /// <summary>
    /// The set's skin that takes the place of a sprite. A type, thing or race that isn't given stands for any.
    /// </summary>
    public static Skin? GetSkinBySkinSetIdAndSpriteId(int skinSetId, int originalSpriteId, int refId, int raceId) =>
        GetSkinBySkinSetIdAndSpriteId(SpriteType.None, skinSetId, originalSpriteId, refId, raceId);

    /// <summary>Tells what a purchase elsewhere brings, without taking it.</summary>
    public void GetCloudStorePurchaseItemInfo(string entitlementId,
        Action<QVServerMessage?, List<QVResourceGroup>> endAction) =>
            RequestEntitlement("/UserService/GetCloudStorePurchaseItemInfo", entitlementId, endAction);
}
