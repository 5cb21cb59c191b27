using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player is told after logging in, and where a link from outside leads.</summary>
public sealed partial class LoginNotices : HomePart
{
    private const int MinLevelForNews = 3, MinLevelForReview = 4;
    private const double Rest = 1;

    /// <summary>
    /// The log has had its turn to open by itself, once since the game was started. Without news it stayed closed.
    /// </summary>
    [PerSession] internal static partial bool newsAlreadyShown { get; set; }

    /// <summary>The player has been asked to register again, once since the game was started.</summary>
    [PerSession] private static partial bool hasAskedToRegister { get; set; }

    /// <summary>The player who came home last since the game was started.</summary>
    [PerSession] private static partial int lastUserId { get; set; }

    /// <summary>
    /// The news after a login was shown, or left out for a lesson or a link from outside. From then on no panel opens
    /// by itself, except for the log if the market tells of sales.
    /// </summary>
    public bool HasFinished { get; private set; }

    /// <summary>Resets the news for another player. At the starbase it is still the same person.</summary>
    internal static void Meet(QVUser player)
    {
        if (lastUserId != 0 && lastUserId != player.Id)
        {
            newsAlreadyShown = false;
            hasAskedToRegister = false;
            AnnouncementsMenuPanel.Forget();
            NewShipNotification.Forget();
        }
        lastUserId = player.Id;
        PlayerPreferences.SwitchTo(player);
    }

    public void CheckDeepLink()
    {
        HasFinished = true;
        // A lesson would cover the panel and wait for a click below it.
        if (TutorialManager.tutorialing) return;
        switch (DeepLinkManager.Instance.deeplinkURL.Split('?')[0])
        {
            case "qvs://iap" or "iap": Hud.OpenBankMenu(); break;
            case "qvs://news" or "news": Hud.OpenMenuPanel("AnnouncementsMenuPanel"); break;
            case "qvs://seasonpass" or "seasonpass": Hud.OpenHeadquarters(); break;
            case "qvs://subscription" or "subscription": Hud.OpenMenuPanel("SubscriptionInfoPanel"); break;
        }
    }

    /// <summary>
    /// The log when something happened since the last login, then a new season or an offer, then a question.
    /// </summary>
    public void ShowAnnouncementsMenuPanel()
    {
        if (TutorialManager.tutorialing) HasFinished = true;
        else Run(AnnounceNews(), "News");
    }

    /// <summary>The player is doing nothing that a panel would interrupt.</summary>
    private static bool IsQuiet => !MenuPanelController.IsMenuPanelOpen && !AlertController.IsAnyAlertOpen
        && HomeScene.currentMainSceneState == MainSceneState.Default
        && AlertController.GetTransitionProgress() <= 0 && !HomeScene.mouseAttached && !Input.Current.AnythingHeld
        && !Hud.selectedObject.IsAlive() && !Hud.inventory.IsOpen && !Hud.resourcePanel.IsSubMenuOpen
        && !TutorialManager.tutorialing && !TutorialTips.showingTip;

    private IEnumerator<Wait> AnnounceNews()
    {
        // New letters count as news, so they are fetched first.
        var isInboxLoaded = false;
        MessageManager.Instance.FetchInboxMessages(Object, new(Object, (_, _, _, _) => isInboxLoaded = true));
        yield return Wait.Until(() => isInboxLoaded);
        // The greeting of a new ship stays until the player first presses something.
        if (NewShipNotification.IsFresh)
        {
            yield return Wait.Until(static () => AlertController.GetTransitionProgress() <= 0
                && Input.Current.AnythingHeld);
            NewShipNotification.IsFresh = false;
        }
        // News waits until the player has been idle for a moment. It would interrupt what was begun.
        var left = IsQuiet ? 0 : Rest;
        while (left > 0)
        {
            yield return Wait.Frame;
            left = IsQuiet ? left - Clock.Current.Delta : Rest;
        }
        ShowNews(Preferences.Current);
        HasFinished = true;
    }

    /// <summary>Shows what the login has brought.</summary>
    private static void ShowRewards()
    {
        var rewards = SharedManager.ParseRewardStrings(UserManager.loginRewardsString);
        UserManager.loginRewardsString = "";
        if (rewards.Length > 0)
            AlertController.ShowRewardsAlert("Rewards".Translate(),
                "You have received the following rewards:".Translate(), [.. rewards]);
    }

    private void ShowNews(Preferences kept)
    {
        ShowRewards();
        WhatsNewMenuPanel.SetInfoItemsFromNewsDesigns();
        if (!newsAlreadyShown && ShipLevel >= MinLevelForNews)
        {
            newsAlreadyShown = true;
            AnnouncementsMenuPanel.CalculateSummaries();
            if (AnnouncementsMenuPanel.RecentDefenses(PreviousLogin(kept)).Count > 0 || HasNews(kept))
            {
                Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
                kept.SetInt(PlayerPreferences.MessagesRead, SinceOrigin(SharedManager.CurrentTime()));
            }
            else FetchSales();
        }
        var hasIntroducedSeason = CheckSeasonDesign();
        if (!hasIntroducedSeason && PromoMenuPanel.Due != null) PromoMenuPanel.Open(thenBank: true);
        kept.SetString(PlayerPreferences.LastLogin, Sortable(UserManager.Instance.user.LastLoginDate));
        kept.Save();
        if (Configuration.HasAppStore && kept.GetInt("HasReviewed") == 0 && ShipLevel >= MinLevelForReview)
            Ask("Feedback", "Love Quorvane?", ReviewRequestAnswered);
        AskToReregister();
    }

    /// <summary>
    /// A player whom the server's operator has let in without the password no longer has one: all other devices stay
    /// out, and this one, too, once its login is lost.
    /// </summary>
    private static void AskToReregister()
    {
        if (hasAskedToRegister || UserManager.stationLogin || UserManager.Instance.user is not
            { AuthenticationType: AuthenticationType.JWT, HasUserRegisterAccount: false })
            return;
        hasAskedToRegister = true;
        SharedManager.OfferRegistration("Register New Account", "REGISTER, so that your ship can find you again.");
    }

    /// <summary>Only the market knows what was sold in the meantime.</summary>
    private void FetchSales()
    {
        if (UserManager.stationLogin || UserManager.Instance.user.SaleCapacity == 0) return;
        MessageManager.Instance.LoadMarket(new QVSDownloadCompletionHandler(Object, (_, _, _, _) =>
        {
            AnnouncementsMenuPanel.CalculateSummaries();
            if (!AnnouncementsMenuPanel.alreadySeenThisSession && AnnouncementsMenuPanel.HasSummaries()
                    && !MenuPanelController.IsMenuPanelOpen)
                Hud.OpenMenuPanel(nameof(AnnouncementsMenuPanel));
        }));
    }

    public void ShowSeasonInfoPanel() => BPIntroMenuPanel.Open(Hud.OpenHeadquarters);

    /// <summary>Each season introduces itself once.</summary>
    internal static bool IsSeasonNew =>
        BPHeadquartersButton.LeadsAnywhere && SeasonManager.CurrentActiveSeasonDesign is { } season
            && season.SeasonDesignId != Preferences.Current.GetInt("LastSeenSeasonDesignId");

    /// <summary>Introduces a new season, and returns whether there was one.</summary>
    private bool CheckSeasonDesign()
    {
        if (!IsSeasonNew) return false;
        ShowSeasonInfoPanel();
        return true;
    }

    private static int ShipLevel => CurrentPlayer.Instance.ShipLevel;

    private static bool HasNews(Preferences kept)
    {
        var newest = SettingsManager.Instance.GetNewsLastIndex();
        var isPageUnread = newest != 0 && WhatsNewMenuPanel.LastSeen < newest;
        var isDayNew = SettingsManager.Instance.liveOps.NewsUpdateDate > PreviousLogin(kept);
        var isLetterUnread = MessageManager.Instance.inboxMessageDict.Values.Any(message =>
            SinceOrigin(message.MessageDate) > kept.GetInt(PlayerPreferences.MessagesRead));
        var isLogUnread = !AnnouncementsMenuPanel.alreadySeenThisSession && AnnouncementsMenuPanel.HasSummaries();
        return isPageUnread || isDayNew || isLetterUnread || isLogUnread;
    }

    /// <summary>A date that can't be read counts as long ago.</summary>
    private static DateTime PreviousLogin(Preferences kept) =>
        DateTime.TryParse(
            kept.GetString(PlayerPreferences.LastLogin, Sortable(UserManager.Instance.PreviousLastLoginDate)),
            CultureInfo.InvariantCulture, out var date)
            ? date
            : DateTime.MinValue;

    /// <summary>In whole seconds.</summary>
    private static int SinceOrigin(DateTime date) => (int)(date - XmlValues.OriginDate).TotalSeconds;

    private static string Sortable(DateTime date) => date.ToString("s", CultureInfo.InvariantCulture);

    private void ReviewRequestAnswered(bool likesIt)
    {
        var question = likesIt
            ? "Your awesome review helps more people find Quorvane. This allows us to add new features to the game! Take 15 secs to post a 5 star review?"
            : "Email us your feedback so we can improve the game?";
        Ask("Feedback", question, yes =>
        {
            if (yes && likesIt) Screen.Current.OpenAddress(Configuration.AppStoreLink);
            else if (yes) SharedManager.UserSendEmail((int)SupportLetter.GameFeedback);
            Preferences.Current.SetInt("HasReviewed", 1);
            Preferences.Current.Save();
            if (Configuration.GetDiscordLink().Length > 0)
                Ask("Community", "Our players meet in a community chat. Would you like to go there now?",
                    static joins =>
                    {
                        if (joins) Screen.Current.OpenAddress(Configuration.GetDiscordLink());
                    });
        });
    }

    private static void Ask(string title, string question, Action<bool> answered) =>
        AlertController.ShowOptionPanel(title.Translate(), question.Translate(), answered);
}
