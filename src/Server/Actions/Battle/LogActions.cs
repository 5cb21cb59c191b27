using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The battles of the past.</summary>
internal static class LogActions
{
    private const int MaxAtOnce = 100;

    /// <summary>
    /// Fights between friends aren't in any log of the game, which asks only for the latest battles: they would push
    /// out the others.
    /// </summary>
    [Action("/BattleService/ListPvPAndLLPvPBattles2")]
    [Action("/BattleService/ListPvPAndLLPvPBattles")]
    public static Reply ListPvP(Ask ask) =>
        List(ask, static battle => !battle.IsOfMissions
            && battle.BattleType is not (BattleType.Engagement or BattleType.Friendly));

    [Action("/BattleService/ListMissionBattles2")]
    [Action("/BattleService/ListMissionBattles")]
    public static Reply ListMissions(Ask ask) => List(ask, static battle => battle.IsOfMissions);

    [Action("/BattleService/ListEngagementBattles")]
    public static Reply ListEngagements(Ask ask) =>
        List(ask, static battle => battle.BattleType == BattleType.Engagement);

    /// <summary>
    /// A battle with everything that a replay needs. Strangers would learn when somebody plays, against whom, and by
    /// which rules. A battle from before an update would end differently.
    /// </summary>
    [Action("/BattleService/GetBattle3")]
    [Action("/BattleService/GetBattle2")]
    public static Reply Get(Ask ask)
    {
        var battle = Fights.Find(ask, ask.Int("battleId"));
        if (battle.OutcomeType is OutcomeType.Waiting or OutcomeType.Playing
                || battle.BattleEndDate <= ask.World.Designs.Settings.ReplayAvailableDate || !MayWatch(ask, battle))
            throw new Refusal(QVBattle.ReplayObstacle);
        return new Reply("GetBattle") { Privacy.HideMoney(Privacy.HideView(battle, ask.PlayerId)) };
    }

    /// <summary>
    /// Whether the player was in the battle, or was shown it by a friend, in the fleet or in a war's log.
    /// Administrators watch any by its number.
    /// </summary>
    private static bool MayWatch(Ask ask, QVBattle battle)
    {
        // Aboard the starbase the log is the starbase's, and the chats belong to the member at the helm.
        var (player, reader) = (ask.PlayerId, ask.Member.Id);
        return ask.Player.UserType == UserType.Administrator || IsSide(player) || IsSide(reader) || IsShared(reader)
            || ask.IsInFleet && IsShared(World.OfFleet(ask.Player.AllianceId))
            || ask.World.Find<Engagement>(World.Shared, battle.AllianceWarId) is { } war
                && EngagementActions.MayWatch(ask, war);

        bool IsSide(int who) => battle.AttackingUserId == who || battle.DefendingUserId == who;

        bool IsShared(int owner) => ask.World.Latest<QVMessage>(owner, atMost: 1,
        [
            (nameof(QVMessage.ActivityType), [ActivityType.Replay]),
            (nameof(QVMessage.ActivityArgument), [battle.BattleId])
        ]).Count > 0;
    }

    /// <summary>A battle that was matched for the player's own rules to fight.</summary>
    [Action("/BattleService/GetLiveAIBattle2")]
    [Action("/BattleService/GetLiveAIBattle")]
    public static Reply GetLiveAI(Ask ask) => Fights.Own(ask, ask.Int("battleId")) is
    {
        IsAIBattle: true,
        OutcomeType: OutcomeType.Waiting or OutcomeType.Playing
    } battle
        ? new Reply("GetBattle") { Privacy.HideMoney(battle, except: ask.PlayerId) }
        : throw new Refusal("This opponent is gone.", ErrorCode.Warning);

    /// <summary>One page of battles, the newest first.</summary>
    public static Reply Page(Ask ask, IEnumerable<QVBattle> battles) =>
        new Reply().Add(battles.OrderByDescending(static battle => battle.BattleDate)
            .ThenByDescending(static battle => battle.BattleId).Skip(Math.Max(0, ask.Int("skip", 0)))
            .Take(Math.Clamp(ask.Int("take", MaxAtOnce), 0, MaxAtOnce)));

    private static Reply List(Ask ask, Func<QVBattle, bool> isWanted) =>
        Page(ask, ask.World.All<QVBattle>(ask.PlayerId).Where(isWanted));
}
