using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows for a moment how far the season's points have come since the player last looked.</summary>
public sealed class BPProgressTimelineUpdateController : MenuPanel
{
    private const double Fade = 0.25, Growing = 0.5, Hold = 4;

    public BPCardScrollViewController bpCardScrollViewController = null!;

    /// <summary>
    /// For a look at the panel itself: it shows the points below, and the player's own don't count as seen.
    /// </summary>
    public bool test;
    public int lastPoint;
    public int curPoint = 30;

    /// <summary>Runs once, however the panel closes.</summary>
    public Action? OnCloseCallback;

    /// <param name="closed">Runs once, however the panel closes.</param>
    public static void Open(Action closed)
    {
        if (!MenuPanelController.AllowMenuPanelOpening) closed();
        else MenuPanelController.Open<BPProgressTimelineUpdateController>(panel => panel.OnCloseCallback = closed,
            "BattlePass/BPProgressTimelineUpdatePanel");
    }

    public override void ShowMenu()
    {
        animationMode = AnimationMode.Instant;
        base.ShowMenu();
        var season = SeasonManager.CurrentActiveSeasonDesign;
        if (!test)
        {
            lastPoint = SeasonManager.GetLastCachedUserPoint();
            curPoint = SeasonManager.Points;
        }
        // If the old points hadn't reached any card, nothing is shown.
        if (season == null || RewardManager.GetAllRewardDesignsForPoints(lastPoint).Count == 0)
        {
            HandleClose();
            return;
        }
        Run(Replay(season));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        OnCloseCallback?.Invoke();
        OnCloseCallback = null;
    }

    private IEnumerator<Wait> Replay(SeasonDesign season)
    {
        var (group, track) = (Get<OpacityGroup>()!, bpCardScrollViewController);
        group.Alpha = 0;
        // The window's width is known only after the next layout.
        yield return Wait.Frame;
        // An alert may report what an operation has brought, and would hide the points.
        yield return Wait.Until(static () => !AlertController.IsAnyAlertOpen);
        track.Fill(season, lastPoint);
        var known = RewardManager.GetAllRewardDesignsForPoints(lastPoint).Count;
        // With a single card reached the line starts at its beginning.
        if (known > 1) track.JumpTo(known - 1, at: 0.3f);
        track.ProgressRenderer.SetProgress(known > 1 ? track.Reached(lastPoint) : 0);
        group.FadeTo(1, Fade);
        yield return Wait.Seconds(Fade);
        track.ProgressRenderer.SetProgress(track.Reached(curPoint), Growing);
        yield return Wait.Seconds(Hold);
        if (!test) SeasonManager.CacheLatestUserPoint();
        group.FadeTo(0, Fade).Then(HandleClose);
    }
}
