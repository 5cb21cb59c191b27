using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The captain's log: the news of the day and what happened while the player was away.</summary>
public sealed partial class AnnouncementsMenuPanel : MenuPanel
{
    private const int LowWindow = 399, MaxDefenses = 25;

    public Label newsTitleText = null!;
    public SceneObject newsPrimaryPanel = null!;
    public Image newsShotImage = null!;
    public Label newsText = null!;
    public SceneObject newsExtrasPanel = null!;
    public Template newsLogPrefab = null!;
    public SceneObject whatsNewButton = null!;
    public SalePanel salePanel = null!;

    /// <summary>The banner announces gifts for the fleet, above another offer.</summary>
    public SceneObject saleBanner = null!;

    /// <summary>Lists the attacks on the player since the last login.</summary>
    public SceneObject noticePanel = null!;
    public Label noticeTitleText = null!;
    public SceneObject starlogList = null!;
    public Template starlogPrefab = null!;
    public ShareReplayControlPanel shareReplayControlPanel = null!;

    [PerSession] public static partial bool summariesCalculated { get; private set; }

    /// <summary>The player has read the log since the game was started.</summary>
    public static bool alreadySeenThisSession => readers?.Contains(Reader) == true;

    /// <summary>
    /// Players who have read the log since the game was started. Two who take turns on a device hear nothing twice.
    /// </summary>
    [PerSession] private static partial HashSet<int>? readers { get; set; }
    [PerSession] public static partial int totalTrainingCompletedCrews { get; private set; }
    [PerSession] public static partial int totalSoldItems { get; private set; }
    [PerSession] public static partial int totalMiningDronesCompleted { get; private set; }
    [PerSession] private static partial SceneObject? singletonObject { get; set; }

    public static string TrainingNews => Count(totalTrainingCompletedCrews,
        "{0} crew member has finished training.", "{0} crews have finished training.");
    public static string MarketNews => Count(totalSoldItems,
        "{0} item successfully sold on the market.", "{0} items successfully sold on the market.");
    public static string MiningNews => Count(totalMiningDronesCompleted,
        "{0} Mining Drone ready for collection.", "{0} Mining Drones ready for collection.");

    /// <summary>The player who is reading. Aboard the starbase it is still the same person.</summary>
    private static int Reader => (UserManager.OriginalQvUser ?? UserManager.Instance.user).Id;

    public override Action WayBack =>
        static () => GameController.CurrentUIManager?.OpenMenuPanel(nameof(AnnouncementsMenuPanel));

    /// <summary>Another player has logged in, with news of their own.</summary>
    internal static void Forget()
    {
        summariesCalculated = false;
        totalMiningDronesCompleted = 0;
        totalSoldItems = 0;
        totalTrainingCompletedCrews = 0;
    }

    public static bool HasSummaries() =>
        totalSoldItems > 0 || totalMiningDronesCompleted > 0 || totalTrainingCompletedCrews > 0;

    /// <summary>Attacks on the player that are decided, the newest first.</summary>
    public static List<QVBattle> RecentDefenses(DateTime since) =>
        BattleManager.Instance.GetPvPBattlesFromDate(since, defendingOnly: true, MaxDefenses)
            .FindAll(static battle => battle.BattleType != BattleType.Friendly
                && battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Processing));

    /// <summary>A sentence for one or for several, with the number in colour.</summary>
    public static string Count(int count, string one, string several) =>
        (count == 1 ? one : several).Filled($"<color=yellow>{count}</color>");

    /// <summary>What was sold since the last login, and the trained crew and the ore that are still waiting.</summary>
    public static void CalculateSummaries()
    {
        var now = SharedManager.CurrentTime();
        totalTrainingCompletedCrews = ShipManager.Instance.PlayerShip?.Characters.Count(crew =>
            crew.TrainingDesignId != 0 && crew.TrainingEndDate < now) ?? 0;
        var player = UserManager.Instance.user.Id;
        var last = UserManager.Instance.PreviousLastLoginDate;
        totalSoldItems = MessageManager.Instance.marketMessageDict.Values.Count(sale =>
            sale.ActivityType == ActivityType.MarketSold && sale.ToUserId == player && sale.MessageDate > last);
        totalMiningDronesCompleted = GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers().Count(static marker =>
            marker is { MarkerType: MarkerType.Mining, IsCompleted: true, IsCollected: false, IsExpired: false });
        summariesCalculated = true;
    }

    public override void ShowMenu()
    {
        if (singletonObject != Object)
        {
            Object.Destroy();
            return;
        }
        // In a low window the picture makes way for the day's sale.
        newsShotImage.Object.Active = newsShotImage.Sprite != null
            && (Screen.Current.Height > LowWindow || SettingsManager.Instance.liveOps.SaleType == SaleType.None);
        base.ShowMenu();
        InitializeNewsContent();
        InitializeWhatsNewPanel();
    }

    public void WhatsNewButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        WhatsNewMenuPanel.Open(fromStart: true);
    }

    protected override void OnCreated()
    {
        // A second log doesn't open over the first, unless that one is closing.
        if (singletonObject.OrNull()?.Get<MenuPanel>() is { isShown: true }) return;
        singletonObject = Object;
        base.OnCreated();
        titleText.Text = "CAP LOG".Translate();
        newsTitleText.Text = "NEWS".Translate() + "!";
        noticeTitleText.Text = "NOTICE".Translate();
        var day = SettingsManager.Instance.liveOps;
        newsPrimaryPanel.Active = day.News.Length > 0;
        newsText.Text = day.News.Translate();
        newsShotImage.SetImageSprite(Designs.Find<SpriteDesign>(day.NewsSpriteId));
        SetUpSalePanel();
    }

    private void OpenBankMenu()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MainSceneUIManager.Instance.OrNull()?.OpenBankMenu();
    }

    /// <summary>The day's sale, or otherwise the bank's best offer.</summary>
    private void SetUpSalePanel()
    {
        const int firstShipLevel = 5;
        var hasSale = !Configuration.PEventMarketingDisabled && Configuration.ShouldShowVorazirSale()
            && VorazirPack.IsFor(UserManager.Instance.user, SettingsManager.Instance.liveOps)
            && ShipManager.Instance.PlayerShip?.ShipDesign?.ShipLevel >= firstShipLevel
            && SalePanel.HasValidateSaleData();
        var isGift = SettingsManager.Instance.liveOps.SaleType == SaleType.FleetGift;
        saleBanner.Active = !UserManager.stationLogin && hasSale && isGift;
        if (saleBanner.Active) saleBanner.GetBelow<SaleBanner>()!.Refresh();
        var showsSale = hasSale && !saleBanner.Active;
        var offer = PromotionManager.Instance.GetValidDailySalePromotion()
            ?? PromotionManager.Instance.GetValidSpecialPromotion();
        salePanel.Object.Active = !UserManager.stationLogin && (showsSale || offer != null);
        if (!salePanel.Object.Active) return;
        if (showsSale) salePanel.SetUpSale();
        else salePanel.SetUpDailySalePromo(offer!);
    }

    private void InitializeNewsContent()
    {
        if (!summariesCalculated) CalculateSummaries();
        newsExtrasPanel.DestroyChildren();
        var now = SharedManager.CurrentTime();
        if (TournamentManager.TournamentStartDate is { } start
                && NewsCalendar.Tournament(now, start, TimeZoneInfo.Local) is { } tournament)
            Row().ShowTournamentCalender(tournament);
        if (NewsCalendar.Season(now, SeasonManager.CurrentActiveSeasonDesign, SeasonManager.NextSeasonDesign,
                TimeZoneInfo.Local) is { } season)
            Row().ShowBattlePassCalender(season);
        foreach (var situation in SituationManager.Instance.GetActiveSituations())
        {
            if (situation is { SituationCategory: SituationCategory.Global, SituationDesign: { } design })
                Row().ShowGlobalSituation(design);
        }
        Row().ShowRankings();
        if (SettingsManager.Instance.settings.NewUserCount > 0) Row().ShowNewPlayers();
        if (NewShipNotification.Arrived is { } ship) Row().ShowNewShip(ship);
        foreach (var research in ResearchManager.CompletedSince(UserManager.Instance.PreviousLastLoginDate))
            Row().ShowResearch(research);
        if (totalTrainingCompletedCrews > 0) Row().ShowTrainingLogs();
        if (totalSoldItems > 0) Row().ShowMarketLogs();
        if (totalMiningDronesCompleted > 0) Row().ShowMiningLogs();
        UpdateStarlog();

        AnnouncementsMenuNewsLog Row() => newsLogPrefab.Make<AnnouncementsMenuNewsLog>(newsExtrasPanel);
    }

    private void UpdateStarlog()
    {
        var defenses = RecentDefenses(UserManager.Instance.PreviousLastLoginDate);
        noticePanel.Active = defenses.Count > 0;
        starlogList.DestroyChildren();
        foreach (var battle in defenses)
        {
            var isLegendary = battle.LeagueType == LeagueType.Legendary;
            var row = starlogPrefab.Make(starlogList).GetBelow<StarlogMenuItem>()!;
            row.SetBattleLog(battle, showButtons: true, showTime: true, showTrophyRewardsOnly: isLegendary,
                hasDefeatWins: isLegendary);
            row.shareReplayAction = () => shareReplayControlPanel.CellClickedWithBattleReplay(battle, row.replayButton);
        }
    }

    private void InitializeWhatsNewPanel()
    {
        var isThere = PagedMenuPanel.infoItemsDictionary.Count > 0;
        whatsNewButton.Active = isThere;
        readers ??= [];
        readers.Add(Reader);
        // A new season shows its title over the log. The news would open at the same time, so it waits for the next
        // log.
        if (isThere && SettingsManager.Instance.GetNewsLastIndex() > WhatsNewMenuPanel.LastSeen
                && !LoginNotices.IsSeasonNew)
            WhatsNewMenuPanel.Open();
    }
}
