/*
 * Binds a battle to the StarlogMenuItem in its row, with defeat wins turned on for Legendary
 * battles only.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A row of the log's list.</summary>
public sealed class StarlogCell : EnhancedScrollCellController<QVBattle>
{
    public StarlogMenuItem item = null!;

    protected override object? Subject => Row.BattleId;

    protected override void UpdateUI()
    {
        item.SetBattleLog(Row, showButtons: true, showTime: true, showTrophyRewardsOnly: false,
            hasDefeatWins: Row.LeagueType == LeagueType.Legendary);
        // Row and the panel above are looked up at the click, not now; without a StarlogPanel
        // above, nothing happens.
        item.shareReplayAction = () => Object.GetAbove<StarlogPanel>()
            ?.shareReplayControlPanel.CellClickedWithBattleReplay(Row, item.replayButton);
    }
}
