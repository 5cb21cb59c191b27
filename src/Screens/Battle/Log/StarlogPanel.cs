using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The battles of the past by their kind, for whichever panel shows them.</summary>
public sealed class StarlogPanel : Component
{
    public ListView battleList = null!;
    public Button[] kinds = [];
    public ShareReplayControlPanel shareReplayControlPanel = null!;

    public EmptyList nobody = null!;

    /// <summary>In the order of the tabs.</summary>
    public enum BattleKind { Players, Missions, Engagements }

    /// <summary>The lists that were answered, some with a failure.</summary>
    private readonly Dictionary<BattleKind, QVServerMessage?> answers = [];

    /// <summary>Must be set before the log starts. From then on <see cref="ShowKind"/> changes it.</summary>
    public BattleKind Kind { get; set; }

    private static BattleManager Battles => BattleManager.Instance;

    public void ShowKind(BattleKind kind)
    {
        Kind = kind;
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i].IsSelected = i == (int)kind;
            kinds[i].Interactable = i != (int)kind;
        }
        var battles = kind switch
        {
            BattleKind.Players => Battles.GetPvPBattleList(),
            BattleKind.Missions => Battles.GetMissionBattleList(),
            _ => Battles.GetEngagementBattleList(),
        };
        // The list shows only battles that are over and can be watched, and no friendly ones among the players'.
        var over = battles.FindAll(battle => battle.OutcomeType is not (OutcomeType.Waiting or OutcomeType.Processing)
            && (kind != BattleKind.Players || battle.BattleType != BattleType.Friendly));
        battleList.Show(over.Where(static battle => battle.ReplayAvailable)
            .OrderByDescending(static battle => battle.BattleDate).ToList());
        nobody.Tell(answers.TryGetValue(kind, out var failure), failure?.Message, (over.Count == 0
            ? "No battles yet."
            : "Battles from before the update can't be watched any more.").Translate());
    }

    protected override void OnStart()
    {
        Signal[] lists =
            [Battles.PvPBattlesUpdateDel, Battles.MissionBattlesUpdateDel, Battles.EngagementBattlesUpdateDel];
        foreach (var (kind, list) in lists.Index()) list.Add(this, () => Refresh((BattleKind)kind));
        ShowKind(Kind);
        Battles.GetBattles((list, failure) => Refresh((BattleKind)Array.IndexOf(lists, list), failure));
        BattleManager.MarkLogSeen();
    }

    private void KindClicked(BattleKind kind)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ShowKind(kind);
    }

    private void Refresh(BattleKind kind, QVServerMessage? failure = null)
    {
        answers[kind] = failure;
        if (Kind == kind) ShowKind(kind);
    }
}
