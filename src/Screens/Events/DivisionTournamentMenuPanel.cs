/*
 * Shows the tournament's timeline and, below it, tabs for the rules and the divisions' rewards.
 * OnEnabled gathers the pictures and starts their download; AssetDownloadFinished then loads
 * rankings if the finals are on, and Open reveals the content and picks the first tab. Each of
 * these steps may end after the panel is gone, so the later ones check that it is alive. OnFrame
 * keeps the timeline moving and doesn't wait for any of this.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The month's tournament: how far along it is, its rules, and what the places of each division win.</summary>
public sealed class DivisionTournamentMenuPanel : TabbedMenuPanel
{
    /// <summary>The tabs.</summary>
    internal const int Rules = 0, Rewards = 1, Store = 2;

    /// <summary>
    /// Places limits how many fleets are asked for. Margin shifts the arrow from the left end of
    /// the timeline's container.
    /// </summary>
    private const int Places = 100, Margin = 52;
    private static readonly Color Now = Color.Of(154, 74, 28), NowText = Color.Of(255, 232, 150),
        Other = Color.Of(31, 43, 77), OtherText = Color.Of(143, 169, 201);

    public SceneObject phaseTimelineContainer = null!;
    public SceneObject phaseArrow = null!;
    public Label phaseArrowText = null!;
    /// <summary>
    /// Labels and bars are paired by index, so there must be a label for each bar.
    /// </summary>
    public Label[] phaseLabels = [];
    public Image[] phaseBars = [];
    public SceneObject tournamentMenuContainer = null!;
    public SceneObject loadingText = null!;
    public Label shopTabText = null!;
    public Label rulesText = null!;
    public Image rulesImage = null!;
    public SceneObject captainDivisions = null!;
    public SceneObject fleetDivisions = null!;

    /// <summary>
    /// Zero means that there is no picture; the rules then hide the image.
    /// </summary>
    private static int Picture => SettingsManager.Instance.settings.TournamentSpriteId;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        shopTabText.Text = UserManager.Instance.user.Points.ToString(LocalizationStringExtension.NumberCulture);
        // A set, so that a file used by several divisions is listed once.
        var files = new HashSet<int>();
        foreach (var division in TournamentManager.GetDivisionDesignDictionary().Values)
            AssetDownloadHelper.ExtractFileIds(files, division);
        AssetDownloadHelper.ExtractFileIds(files, Designs.Find<SpriteDesign>(Picture));
        AlertController.StartAssetDownload(files, endAction: _ => AssetDownloadFinished());
    }

    /// <summary>
    /// Opens the panel once its pictures are there. In the finals it first asks for the player's place and the fleet's,
    /// to mark them; if they don't come, it opens all the same.
    /// </summary>
    private void AssetDownloadFinished()
    {
        if (!this.IsAlive()) return;
        // The requests run one after the other, and Open comes last: the reward cells are built
        // there and need the places by then.
        if (TournamentManager.IsLastTournamentPhase)
            UserManager.Instance.GetPlayerRankings(new(Object,
                (_, _, _, _) => AllianceManager.Instance.DownloadAllianceLeaderboards(skip: 0, Places, _ => Open())));
        else Open();
    }

    private void Open()
    {
        // Checked again, because the player may have closed the panel while the rankings were
        // loading.
        if (!this.IsAlive()) return;
        tournamentMenuContainer.Active = true;
        loadingText.Active = false;
        ShowTab(TournamentManager.IsLastTournamentPhase ? Rewards : Rules, playSound: false);
    }

    /// <summary>
    /// The store has no content here. Its tab closes this panel and opens the shop's, and returns
    /// before the base class can select it.
    /// </summary>
    public override void ShowTab(int tabIndex, bool playSound)
    {
        if (tabIndex == Store)
        {
            CloseMenu(static () =>
                GameController.CurrentUIManager?.OpenMenuPanel(nameof(TournamentRewardShopMenuPanel)));
            return;
        }
        base.ShowTab(tabIndex, playSound);
        if (tabIndex == Rewards) UpdateRewardUI();
        else ShowRules();
    }

    private void ShowRules()
    {
        rulesText.Text = SettingsManager.Instance.liveOps.TournamentNews;
        rulesImage.Object.Active = Picture != 0;
        if (Picture != 0) rulesImage.SetImageSprite(Designs.Find<SpriteDesign>(Picture));
    }

    /// <summary>Lists the captains' divisions as they come, and the fleets' by their ranks.</summary>
    private void UpdateRewardUI()
    {
        captainDivisions.DestroyChildren();
        fleetDivisions.DestroyChildren();
        // Captains' divisions share the key 0, and the sort is stable, so they keep their order.
        // Fleets' divisions go by lowest rank first. Mixing both in one sort does no harm, since
        // each kind has its own container.
        foreach (var division in TournamentManager.GetDivisionDesignDictionary()
            .Values.OrderBy(static division => division.DivisionType == DivisionType.Individual ? 0 : division.MinRank))
            Templates.Current.Get("Cells/Division").Make<TournamentInfoMenuRewardCell>(
                division.DivisionType == DivisionType.Individual ? captainDivisions : fleetDivisions).Show(division);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Phases count from 1 and bars from 0, so phase 3 lights the bar with index 2.
        var phase = (int)TournamentManager.CalculateCurrentPhase() - 1;
        for (var i = 0; i < phaseBars.Length; i++)
            (phaseBars[i].Color, phaseLabels[i].Color) = i == phase ? (Now, NowText) : (Other, OtherText);
        // One unit of Progress is a quarter of the width. At a width of 800 and a Progress of 2.5
        // the arrow stands at 200 * 2.5 + 52 = 552. Its other coordinate is kept.
        phaseArrow.AnchoredPosition = phaseArrow.AnchoredPosition with
        {
            X = phaseTimelineContainer.Width / 4 * TournamentManager.Progress + Margin
        };
        phaseArrowText.Text =
            SharedManager.ConvertTimeToString(TournamentManager.TimeRemainingTillTournamentEnd);
    }
}
