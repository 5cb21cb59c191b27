using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The player who is logged in, and all calls about players. Other parts are in <c>Ship</c> and <c>Shop</c>.
/// </summary>
public partial class UserManager : SingletonManager<UserManager>
{
    /// <summary>Empty before the login.</summary>
    public QVUser user = new();

    /// <summary>0 before the login of this run.</summary>
    public int loginUserId;
    public DateTime PreviousLastLoginDate = XmlValues.OriginDate;
    public DeviceType deviceType;

    /// <summary>
    /// Read only when a call first sends it, so that a server that doesn't answer doesn't use up the
    /// <see cref="SharedKey"/>.
    /// </summary>
    public string deviceKey { get => field ??= DeviceKeyHelper.GetDeviceKey(); set; }

    private GameTask? validateUserTask;

    /// <summary>The number of the latest news of the player's record, for <see cref="Received.IsNewer"/>.</summary>
    private int latestOwnNews;

    /// <summary>This login is to the fleet's starbase.</summary>
    [PerSession] public static partial bool stationLogin { get; set; }

    /// <summary>What the last login brought, until the main scene shows it.</summary>
    [PerSession(Start = "")] public static partial string loginRewardsString { get; set; }
    [PerSession(Start = "")] public static partial string advertisingKey { get; set; }

    public string refreshToken
    {
        get => DeviceKeyHelper.RefreshToken;
        set => DeviceKeyHelper.RefreshToken = value;
    }

    protected override void OnCreated()
    {
        deviceType = DeviceKeyHelper.GetDeviceType();
        CurrentPlayer.Instance = new LoggedInPlayer();
        DataUnionManager.RegisterPlayerData("UserSkins", PrepareUserSkins);
        Received.Take("UserSkin", ParseUserSkin);
        ResearchManager.Instance.TrackResearches();
        AchievementManager.Instance.TrackAchievements();
        TaskManager.Instance.TrackTasks();
        SeasonManager.TrackSeason();
        MissionManager.Instance.TrackMissions();
        SituationManager.Instance.TrackSituations();
        GalaxyManager.Instance.TrackStars();
        GalaxyManager.Instance.TrackMarkers();
        BattleManager.TrackEngagements();
        AllianceManager.Instance.TrackCollections();
        SettingsManager.TrackModelUpdates();
        MessageManager.TrackMessages();
        MessageManager.newMessageDelegate.Add(this, TakeFriendNews);
    }

    /// <summary>Logs this installation in and takes over its player.</summary>
    public void DownloadUserLogin(DownloadDelegate? done = null)
    {
        // The device's clock is used, since the server's time is known only after the login.
        var now = Clock.Current.DeviceUtc;
        var request = new AndroidDeviceLoginRequestApi
        {
            DeviceKey = deviceKey, AdvertisingKey = advertisingKey, ClientDateTime = now, DeviceType = deviceType,
            Signal = stationLogin,
            Checksum = (deviceKey + now.FormatStringInvariantCulture() + deviceType
                + Configuration.ChecksumKey).OskwellEncryptString(),
            LanguageKey = LocalizationManager.CurrentServerLanguage, RefreshToken = refreshToken, AppsFlyerId = "",
            UserDeviceInfo = DeviceInfo(),
        };
        // Both calls take the same login. The newer one goes with battles that are sent packed.
        var isPacked = FeatureManager.finalizeBattleCompression;
        Call(isPacked ? "/UserService/DeviceLogin17" : "/UserService/DeviceLogin16", "DeviceLogin").LostWithStatus()
            .Json(request).Secure().AfterOthers()
            .Refused("UserLogin", TakeRefreshToken).Refused<QVUser>("User", TakeRefused)
            .Attributes("UserLogin", value =>
            {
                Login.AccessToken = value("accessToken") ?? "";
                loginUserId = value("UserId").ToNullableInt() ?? 0;
                PreviousLastLoginDate = DateTime.TryParse(value("PreviousLastLoginDate"), CultureInfo.InvariantCulture,
                    out var date) ? date : XmlValues.OriginDate;
                TakeRefreshToken(value);
                loginRewardsString = value("RewardString") ?? "";
            })
            .Read<QVUser>("User", TakeLogin)
            .Read<QVQuiz>("Quiz", static quiz => currentQuiz = quiz)
            .Read<QVBattle>("Battle", BattleManager.Resume)
            .Send(Named(done));
    }

    /// <summary>Takes the player's newest values into the record that everyone holds, and shows the balances.</summary>
    public void GetCurrentUser(DownloadDelegate? done = null) =>
        Call("/UserService/GetCurrentUser").LostWithStatus().Token().Secure().Read<QVUser>("User", TakeNewest)
            .Then(static () => GameController.CurrentUIManager?.UpdateAllResourcePanels()).Send(Named(done));

    /// <summary>Gives the ship a name. The server may suggest another one.</summary>
    public void ValidateUser(string name, Action<QVServerMessage?, string, bool> done)
    {
        validateUserTask?.Stop();
        var suggested = "";
        var skipsChoice = false;
        validateUserTask = Call("/UserService/SetStarshipName2").Field("starshipName", name).Token()
            .Root(value =>
            {
                suggested = value("suggestedName") ?? "";
                skipsChoice = value("skipChooseShip") == "True";
            })
            .Refused("SetStarshipName", value => suggested = value("suggestedName") ?? "")
            .Refused<QVUser>("User", Replace).Read<QVUser>("User", Replace)
            .Send(failure => done(failure, suggested, skipsChoice));
    }

    public override void ClearData()
    {
        user.TutorialStatus = 0;
        currentQuiz = null;
        loginRewardsString = "";
        userFriends.Clear();
        HasFriendList = false;
        userSearchResults.Clear();
        userFleetCollectionDict.Clear();
        lastPlayerRankUpdateTime = default;
    }

    /// <summary>Puts a new record in place of the player's. Code that keeps the old one keeps old values.</summary>
    internal void Replace(QVUser newest)
    {
        if (!CheckOwner(newest)) return;
        if (Received.IsNewer(latestOwnNews)) GetCurrentUser();
        // Few replies carry the fleet, so the known one stays.
        if (newest.AllianceId == user.AllianceId) newest.Alliance ??= user.Alliance;
        user = newest;
        Refreshed.Raise();
    }

    /// <summary>Takes newer values into the player's record, which the whole game shares.</summary>
    public void TakeNewest(QVUser newest)
    {
        if (!CheckOwner(newest)) return;
        if (Received.IsNewer(latestOwnNews))
        {
            GetCurrentUser();
            return;
        }
        // A player who is no longer in a fleet also loses its chat, guests and menus.
        AllianceManager.TakeRank(newest.Id, newest.AllianceMembership);
        user.MapAllDataFromUser(newest);
        if (newest.AllianceId == 0) user.Alliance = null;
        else if (newest.Alliance is { } fleet) AllianceManager.Instance.TakeFleet(fleet);
        Refreshed.Raise();
    }

    /// <summary>Takes the player's balances out of a reply.</summary>
    internal void TakeBalances(QVUser newest)
    {
        // News from the meantime, such as a prize, isn't in them yet.
        if (Received.IsNewer(latestOwnNews)) GetCurrentUser();
        user.Credits = newest.Credits;
        user.TotalRewardPoints = newest.TotalRewardPoints;
        user.UsedRewardPoints = newest.UsedRewardPoints;
        user.TournamentRewardPoints = newest.TournamentRewardPoints;
        user.PurchaseRewardPoints = newest.PurchaseRewardPoints;
        user.MapDayFromUser(newest);
    }

    /// <summary>Takes the state of the boost gauge out of a reply.</summary>
    internal void TakeBoost(QVUser newest)
    {
        user.BoostAmount = newest.BoostAmount;
        user.LastBoostDate = newest.LastBoostDate;
        user.MapDayFromUser(newest);
    }

    /// <summary>Notes that the server has reported a change to the player's record.</summary>
    internal void NoteNews() => latestOwnNews = Received.Note();

    /// <summary>Newer values are in the player's record.</summary>
    [NotCopied] public Signal Refreshed { get; } = new();

    /// <summary>The login was refused, but the dialog that follows depends on what the account has.</summary>
    private void TakeRefused(QVUser player) => user = player;

    private bool CheckOwner(QVUser newest)
    {
        if (loginUserId == 0 || newest.Id == loginUserId) return true;
        Log.Warning($"The server answered player {loginUserId} with the record of player {newest.Id}; it is ignored.");
        return false;
    }

    private void TakeLogin(QVUser player)
    {
        Clock.Current.ServerOffset = player.LastLoginDate - Clock.Current.DeviceUtc;
        // A login to the starbase has another id, but the same person plays on: nothing is forgotten.
        if (player.Id != user.Id && !stationLogin)
        {
            HomeScene.Forget();
            if (BattleManager.HasInstance) BattleManager.Instance.ClearBattleData();
        }
        Replace(player);
        BattleManager.starBattleBaseSearchValue = player.AllianceScoreAtStartOfDay;
        QVSDebug.AdminMode = player.IsAdmin;
        if (!LocalizationManager.IsKnown(player.LanguageKey)) return;
        Preferences.Current.SetString("LastServerLanguage", player.LanguageKey);
        Preferences.Current.Save();
    }

    private static UserDeviceInfoModel DeviceInfo() => new()
    {
        OsVersion = Environment.OSVersion.VersionString,
        Locale = CultureInfo.InstalledUICulture.Name is { Length: > 0 } locale ? locale : "en",
        DeviceName = System.Runtime.InteropServices.RuntimeInformation.OSDescription,
        OSBuild = $"{Environment.OSVersion.Version.Build}",
        ClientBuild = $"{BuildInfo.BUILD_NUMBER}",
        ClientVersion = typeof(UserManager).Assembly.GetName().Version!.ToString(),
    };

    private sealed class LoggedInPlayer : CurrentPlayer
    {
        public override int Id => UserManager.Instance.user.Id;
        public override QVUser? User => UserManager.Instance.user;
        public override QVShip? Ship => ShipManager.Instance.PlayerShip;
    }
}
