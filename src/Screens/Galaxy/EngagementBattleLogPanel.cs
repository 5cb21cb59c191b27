/*
 * Loads a war's battles from BattleManager in pages and adds a replay line for each. ShowMenu asks
 * for the first page and the load button for the next, both through GetNextEngagementBattles,
 * whose answer comes to EngagementBattlesUpdated. The skips and shown counters carry the position
 * from one answer to the next. engagementId must be set before ShowMenu, which uses it at once.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of a fleet war, a page at a time.</summary>
public sealed class EngagementBattleLogPanel : MenuPanel
{
    private const int PageSize = 25;

    public Label middleText = null!;
    public SceneObject battleLogContainer = null!;
    public Button loadMoreButton = null!;
    public Template row = null!;
    public ShareReplayControlPanel shareReplayControlPanel = null!;

    private int skips, shown;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public int engagementId { get; set; }

    public override void ShowMenu()
    {
        base.ShowMenu();
        GetNextEngagementBattles();
    }

    private void GetNextEngagementBattles()
    {
        // The button stays off until an answer arrives, so the same skips value can't be requested
        // twice.
        loadMoreButton.Interactable = false;
        battleLogContainer.Active = false;
        middleText.Object.Active = true;
        middleText.Text = "Loading Engagement Battles".Translate() + "...";
        BattleManager.Instance.GetEngagementBattlesForEngagement(engagementId, PageSize, skips,
            EngagementBattlesUpdated);
    }

    private void LoadMoreEngagementsClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GetNextEngagementBattles();
    }

    private void EngagementBattlesUpdated(QVServerMessage? error, List<QVBattle> returnedBattles)
    {
        if (error != null)
        {
            // skips stays as it was and the button stays off, as the alert leads to HandleClose.
            AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true, closeAction: HandleClose);
            return;
        }
        foreach (var battle in returnedBattles)
        {
            var line = row.Make(battleLogContainer).GetBelow<StarlogMenuItem>()!;
            line.SetBattleLog(battle, showButtons: true, showTime: true, showTrophyRewardsOnly: false,
                hasDefeatWins: false);
            line.shareReplayAction =
                () => shareReplayControlPanel.CellClickedWithBattleReplay(battle, line.replayButton);
        }
        // This moves by a whole page even after a short one: 25 battles, then 10, give skips 50
        // and shown 35, and the short page switches the button off.
        skips += PageSize;
        shown += returnedBattles.Count;
        battleLogContainer.Active = true;
        middleText.Object.Active = shown == 0;
        middleText.Text = "No Engagement battle logs are available.".Translate();
        // After a full page there may be another one.
        loadMoreButton.Interactable = returnedBattles.Count >= PageSize;
    }
}
