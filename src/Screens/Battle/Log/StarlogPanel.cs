using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of the past by their kind, for whichever panel shows them.</summary>
public sealed class StarlogPanel : Component
{
    public ListView battleList = null!;
    public Button[] kinds = [];
    public ShareReplayControlPanel shareReplayControlPanel = null!;

    /// <summary>Player against player, missions, engagements.</summary>
    public int Kind { get; set; }

    private static BattleManager Battles => BattleManager.Instance;

    public void ShowKind(int kind)
    {
        Kind = kind;
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i].IsSelected = i == kind;
            kinds[i].Interactable = i != kind;
        }
        var battles = kind switch
        {
            0 => Battles.GetPvPBattleList(), 1 => Battles.GetMissionBattleList(), _ => Battles.GetEngagementBattleList()
        };
        // The list shows only battles that are over and can be watched.
        battleList.Show(battles.Where(battle => battle.ReplayAvailable
            && battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Processing)
            && (kind != 0 || battle.BattleType != BattleType.Friendly))
                .OrderByDescending(static battle => battle.BattleDate).ToList());
    }

    protected override void OnStart()
    {
        Battles.PvPBattlesUpdateDel.Add(this, () => Refresh(0));
        Battles.MissionBattlesUpdateDel.Add(this, () => Refresh(1));
        Battles.EngagementBattlesUpdateDel.Add(this, () => Refresh(2));
        ShowKind(Kind);
        Battles.GetBattles();
        BattleManager.MarkLogSeen();
    }

    private void KindClicked(int kind)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowKind(kind);
    }

    private void Refresh(int kind)
    {
        if (Kind == kind) ShowKind(kind);
    }
}
