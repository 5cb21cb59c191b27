using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Where the player looks back and ahead: battles, leaderboards, objectives, achievements, collections.
/// </summary>
public sealed partial class LadderMenuPanel : TabbedMenuPanel
{
    private enum Page { Starlog, Leaderboards, Tasks, Achievements, Collections }

    private static readonly string[] Titles = ["Starlog", "Leaderboards", "Objectives", "Achievements", "Collections"];

    public CountBadge unseenStarlogIcon = null!;
    public CountBadge availableObjectivesIcon = null!;
    public CountBadge collectableAchievementsIcon = null!;

    /// <summary>The tab to open with.</summary>
    [PerSession] public static partial LadderMenuTab defaultTab { get; set; }

    /// <summary>
    /// The number of captains or fleets above the first one that a leaderboard shows. A tap on a tab begins at the top.
    /// </summary>
    [PerSession] public static partial int leaderboardDisplayRankPosition { get; set; }

    public LadderMenuTab View { get; private set; }

    private StarlogPanel Battles => Object.GetBelow<StarlogPanel>()!;

    /// <summary>Leads back to the tab, and in the log to the kind of battles whose replay was watched.</summary>
    public override Action WayBack
    {
        get
        {
            var (tab, kind) = (View, Battles.Kind);
            return () =>
            {
                Open(tab);
                MenuPanelController.GetOpenMenuPanelOfType<LadderMenuPanel>()?.Battles.Kind = kind;
            };
        }
    }

    /// <summary>
    /// Opens a tab. If the panel is already open, below one that was opened from it, it comes to the front.
    /// </summary>
    /// <param name="place">The number of places above the first one that a leaderboard shows.</param>
    public static void Open(LadderMenuTab tab, int place = 0)
    {
        defaultTab = tab;
        leaderboardDisplayRankPosition = place;
        if (MenuPanelController.Uncover<LadderMenuPanel>() is { } open) open.OpenTab(tab, firstOpen: true);
        else GameController.CurrentUIManager?.OpenMenuPanel(nameof(LadderMenuPanel));
    }

    /// <summary>Opens the captain's log, which comes up by itself only after a login that brings news.</summary>
    private void OpenNewsMenu() => GameController.CurrentUIManager?.OpenMenuPanel(nameof(AnnouncementsMenuPanel));

    public override void ShowMenu()
    {
        base.ShowMenu();
        foreach (var page in (Page[])[Page.Achievements, Page.Collections])
            tabButtons[(int)page].Active = !UserManager.stationLogin;
        tabButtons[(int)Page.Tasks].Active = SettingsManager.Instance.settings.TaskDesignVersion >= 1;
        DownloadLeaderboards();
        UpdateNotificationBadge();
        OpenTab(defaultTab, firstOpen: true);
    }

    public override void CloseMenu()
    {
        base.CloseMenu();
        defaultTab = LadderMenuTab.Starlog;
        if (GuideController.Instance.GetCurrentGuideType() == GuideType.StartGuide) GuideController.Instance.EndGuide();
    }

    public override void ShowTab(int tabIndex, bool playSound)
    {
        if (playSound) SoundManager.Instance.PlaySound("RoomSelection.ogg");
        if ((Page)tabIndex == Page.Collections) ShowCrewCollectionsPanel();
        else OpenTab((Page)tabIndex switch
        {
            Page.Leaderboards => LadderMenuTab.TopCaptains,
            Page.Tasks => LadderMenuTab.Tasks,
            Page.Achievements => LadderMenuTab.Achievements,
            _ => LadderMenuTab.Starlog,
        }, firstOpen: false);
    }

    public void OpenTab(LadderMenuTab tab, bool firstOpen)
    {
        if (!firstOpen) leaderboardDisplayRankPosition = 0;
        View = tab;
        switch (tab)
        {
            case LadderMenuTab.Starlog: ShowStarlog(); break;
            case LadderMenuTab.Tasks: ShowTasks(); break;
            case LadderMenuTab.Achievements:
                ShowAchievements();
                TutorialObject.Mark(closeButton, TutorialStep.CloseAchievementPanel);
                TutorialManager.StepComplete(TutorialStep.SelectAchievementLabel);
                break;
            case LadderMenuTab.CrewCategory or LadderMenuTab.CollectionsCategory or LadderMenuTab.BadgesCategory
                or LadderMenuTab.SkinsCategory:
                ShowCollections(tab); break;
            default: ShowLeaderboard(tab); break;
        }
    }

    /// <summary>Counts what is waiting behind each tab.</summary>
    public void UpdateNotificationBadge()
    {
        GameController.CurrentUIManager?.UpdateUI();
        unseenStarlogIcon.Show(BattleManager.Instance.GetUnseenStarlogBattles().Count);
        availableObjectivesIcon.Show(TaskManager.GetAllObjectiveTasks().Count);
        collectableAchievementsIcon.Show(AchievementManager.GetNumberOfCollectableAchievements());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        AchievementManager.Instance.OnAchievementUpdate.Add(this, UpdateNotificationBadge);
        foreach (var list in BattleLists) list.Add(this, UpdateNotificationBadge);
        foreach (var news in TaskNews) news.Add(this, _ => UpdateTasks());
        PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Task, "message");
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        AchievementManager.Instance.OnAchievementUpdate.RemoveFor(this);
        foreach (var list in BattleLists) list.RemoveFor(this);
        foreach (var news in TaskNews) news.RemoveFor(this);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Task);
    }

    /// <summary>Shows a page. Where it has several views, <see cref="Choose"/> marks the button of one.</summary>
    private void Show(Page page)
    {
        base.ShowTab((int)page, playSound: false);
        titleText.Text = Titles[(int)page].Translate();
    }

    private static void Choose(Button[] views, int? chosen)
    {
        for (var i = 0; i < views.Length; i++)
        {
            views[i].IsSelected = i == chosen;
            views[i].Interactable = i != chosen;
        }
    }

    private static void Remember(string preference)
    {
        Preferences.Current.SetString(preference, SharedManager.CurrentTime().ToString(CultureInfo.InvariantCulture));
        Preferences.Current.Save();
    }
}
