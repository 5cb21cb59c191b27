/*
 * Runs the season's pass as one panel with three pages. Open downloads the pictures and then
 * creates the panel with its first page chosen; ShowMenu fills the card track, picks that page and
 * may open the season's introduction on top. Show switches pages, tabs and the parts that belong
 * to a single page. The card track reaches the panel through instance, to block taps and to flash
 * after a rush. Purchases arrive from IAPManager while the panel is enabled, and refresh the cards
 * and the membership part.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The season's pass: its cards, its tasks and its story.</summary>
public sealed partial class BPPanelController : MenuPanel
{
    public enum SubPanelEnum { TimelinePanel, TaskPanel }

    private const double Fade = 0.15, Shown = 2, FlashIn = 0.3, FlashOut = 0.5;
    private const float Brightest = 0.35f;

    /// <summary>The open one.</summary>
    [PerSession] public static partial BPPanelController? instance { get; private set; }

    public OpacityGroup uiContainerCanvasGroup = null!;
    public BPBackgroundRenderer backgroundRenderer = null!;
    public SceneObject bpCardPanel = null!;
    public BPCardScrollViewController track = null!;
    public SceneObject bpSubTaskPanel = null!;
    public SceneObject prologuePanel = null!;

    /// <summary>Shown only beside the cards.</summary>
    public SceneObject toggleStateObjects = null!;
    public BPSubscriptionPanel membership = null!;
    public SceneObject pointsPanel = null!;
    public Bar pointsBar = null!;
    public Label pointsText = null!;
    public Label nextText = null!;
    public Button rewardsTab = null!;
    public Button tasksTab = null!;
    public Button prologueButton = null!;
    public BPRewardCollectPanel rewardCollectPanel = null!;
    public Image flash = null!;

    /// <summary>Swallows every tap while something is under way.</summary>
    [TemplateName("uIContainerBlockTouch")] public SceneObject UIContainerBlockTouch = null!;

    /// <summary>What opens first.</summary>
    public SubPanelEnum defaultOpenPanel;

    /// <summary>
    /// Kept from the first lookup that finds a season. While there is none, each read of
    /// ActiveSeasonDesign asks the manager again.
    /// </summary>
    private SeasonDesign? season;

    /// <summary>The season may change while the panel is open; its cards stay.</summary>
    public SeasonDesign? ActiveSeasonDesign => season ??= SeasonManager.CurrentActiveSeasonDesign;

    /// <summary>Fetches the season's pictures and opens its pass.</summary>
    /// <param name="fetched">Runs in any case.</param>
    public static void Open(Action? fetched = null, SubPanelEnum first = SubPanelEnum.TimelinePanel)
    {
        // A set, so that a file needed by both the general category and the season is requested
        // once.
        var files = new HashSet<int>();
        AssetDownloadHelper.ExtractFileIds(files, FileDownloadCategory.BattlePass);
        AssetDownloadHelper.ExtractFileIds(files, SeasonManager.CurrentActiveSeasonDesign);
        AlertController.StartAssetDownload(files, endAction: success =>
        {
            // Called before the result is checked, so it also runs after a failed download, and
            // before the panel opens after a good one.
            fetched?.Invoke();
            if (success)
                MenuPanelController.Open<BPPanelController>(panel => panel.defaultOpenPanel = first,
                    "BattlePass/BattlePassUI");
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // An older panel gives way to this one. If its OnDestroyed runs after the next line, it
        // finds another instance there and leaves both the field and the music alone.
        instance.OrNull()?.Object.Destroy();
        instance = this;
    }

    /// <summary>The purchase may be checked after the panel that sells the pass was closed.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Registered under this panel, so that OnDisabled can remove it again. Other products and
        // purchases that were not completed are ignored.
        IAPManager.Instance.Ended.Add(this, ended =>
        {
            if (ended is { ProductId: StoreCatalog.SeasonPass, IsBought: true }) MembershipPurchased();
        });
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (IAPManager.HasInstance) IAPManager.Instance.Ended.RemoveFor(this);
    }

    protected override void OnStart()
    {
        SoundManager.Instance.PlayMusic(FeatureManager.bpMusic);
        SeasonManager.CacheLatestUserPoint();
    }

    /// <summary>The next panel may already be there.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (instance != this) return;
        instance = null;
        if (MainSceneController.Instance.IsAlive()) HomeViews.PlayMusic();
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        // The pattern fails for a missing season as well as for a null or empty prologue, and the
        // button is hidden in all three cases.
        prologueButton.Object.Active = ActiveSeasonDesign is { PrologueDescription.Length: > 0 };
        titleText.Text = ActiveSeasonDesign?.SeasonName ?? "Headquarters".Translate().Capitals();
        if (ActiveSeasonDesign is { } shown)
        {
            backgroundRenderer.UpdateBackground(shown);
            track.Fill(shown);
        }
        if (defaultOpenPanel == SubPanelEnum.TaskPanel) ShowTaskPanel();
        else ShowTimelinePanel();
        // The introduction stores this id when it is created, so it opens here only if another
        // season, or none, was introduced last.
        if (ActiveSeasonDesign != null
                && ActiveSeasonDesign.SeasonDesignId != Preferences.Current.GetInt("LastSeenSeasonDesignId"))
            ShowSeasonInfoPanel();
        AnalyticsHelper.LogEvent("visit_battlepass_panel");
    }

    public void ShowTimelinePanel() => Show(bpCardPanel, rewardsTab);
    public void ShowProloguePanel() => Show(prologuePanel, prologueButton);

    public void ShowTaskPanel()
    {
        Show(bpSubTaskPanel, tasksTab);
        UpdatePointsUI();
    }

    public void ShowSeasonInfoPanel() => BPIntroMenuPanel.Open();

    public void UpdatePointsUI()
    {
        var points = SeasonManager.Points;
        // Zero without a season or a highest reward. The text then shows the points alone and the
        // bar is full, which also avoids dividing by zero. With 150 points of 600, the text is
        // "150/600" and the bar stands at 0.25.
        var last = ActiveSeasonDesign?.HighestRewardDesign?.PassPoints ?? 0;
        pointsText.Text = last > 0
            ? string.Create(CultureInfo.InvariantCulture, $"{points}/{last}")
            : points.ToString(CultureInfo.InvariantCulture);
        pointsBar.Value = last > 0 ? (float)points / last : 1;
        nextText.Object.Active = SeasonManager.GetNextUnlockSeasonReward(out var missing) != null;
        nextText.Text = "{0} more to the next card".Filled(missing);
    }

    /// <summary>Presents what was just taken; the panel can be used again when it is gone.</summary>
    public void EnableRewardPanelUI(RewardDesign? rewardDesign)
    {
        if (rewardDesign == null) return;
        SoundManager.Instance.PlaySound("RewardCollect.ogg");
        // Blocked before the first fade and released in the last callback, so no tap gets through
        // in between. The steps take about 0.15 + 2 + 0.15 + 0.15 = 2.45 seconds.
        BlockTouchUIContainer(enable: true);
        rewardCollectPanel.Show(rewardDesign);
        uiContainerCanvasGroup.FadeTo(0, Fade).Then(() =>
        {
            rewardCollectPanel.Object.Active = true;
            var overlay = rewardCollectPanel.Get<OpacityGroup>()!;
            overlay.Alpha = 0;
            overlay.FadeTo(1, Fade);
            // Queued together with the fade-in, so the 2 seconds include the 0.15 in which the
            // overlay appears.
            overlay.FadeTo(0, Fade, delay: Shown).Then(() =>
            {
                rewardCollectPanel.Object.Active = false;
                uiContainerCanvasGroup.FadeTo(1, Fade).Then(() => BlockTouchUIContainer(enable: false));
            });
        });
    }

    private void MembershipPurchased()
    {
        // Updates the existing cards instead of filling the track anew, so the scroll position and
        // the line stay as they are.
        track.Refresh();
        membership.Refresh();
    }

    /// <summary>Makes the panel flash when something good has happened.</summary>
    public void StartBloomEffect() => flash.FadeTo(Brightest, FlashIn).Then(() => flash.FadeTo(0, FlashOut));

    /// <summary>
    /// A plain switch and not a count: one call with false lifts the block, whoever set it.
    /// </summary>
    public void BlockTouchUIContainer(bool enable) => UIContainerBlockTouch.Active = enable;

    private void Show(SceneObject page, Button tab)
    {
        foreach (var each in new[] { bpCardPanel, bpSubTaskPanel, prologuePanel }) each.Active = each == page;
        // The tab of the open page cannot be tapped again until another page is shown.
        foreach (var each in new[] { rewardsTab, tasksTab, prologueButton }) each.Interactable = each != tab;
        toggleStateObjects.Active = page == bpCardPanel;
        pointsPanel.Active = page == bpSubTaskPanel;
    }

    private void CardPanelClicked() => Clicked(ShowTimelinePanel);
    private void TaskPanelClicked() => Clicked(ShowTaskPanel);
    private void ProloguePanelClicked() => Clicked(ShowProloguePanel);
    private void SeasonInfoButtonClicked() => Clicked(ShowSeasonInfoPanel);

    /// <summary>
    /// Adds the click sound for taps only. ShowMenu calls the page methods directly and so opens
    /// the first page without it.
    /// </summary>
    private static void Clicked(Action show)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        show();
    }
}
