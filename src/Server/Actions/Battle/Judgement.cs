using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ends battles: what counts is the result when the server fights them again.</summary>
internal static class Judgement
{
    /// <summary>Games and servers don't count time alike.</summary>
    private const double SecondsOfGrace = 2;

    /// <summary>The longest battle in seconds. A later end was calculated by a clock that was ahead.</summary>
    private const double MaxBattleLength = 600;

    private static readonly Action<Ask, QVBattle, Verdict>[] Books =
        Marked.All<AfterBattleAttribute, Action<Ask, QVBattle, Verdict>>();

    /// <summary>
    /// The player's battle that has begun and hasn't been judged yet: it is still running, or was left before its end.
    /// If it was left, the game runs it once more from its orders at the next login, and finishes it.
    /// </summary>
    public static QVBattle? FindCutOff(Ask ask) => ask.Sortie.RunningBattleId is not 0 and var id
            && ask.World.Find<QVBattle>(World.Shared, id) is { OutcomeType: OutcomeType.Playing } battle
        ? battle
        : null;

    /// <summary>The same battle as the player's game gets it. It must not be saved.</summary>
    public static QVBattle? FindCutOffForGame(Ask ask) =>
        FindCutOff(ask) is { } battle ? Privacy.ForFighter(battle, ask.PlayerId) : null;

    /// <summary>
    /// Finishes the battle that was cut off: a player who begins something else has left it to run its course. An
    /// action calls this before it changes anything, since that would stay, too.
    /// </summary>
    public static void FinishCutOff(Ask ask)
    {
        if (FindCutOff(ask) is not { } battle) return;
        Finish(ask, battle);
        // The old battle stays finished even if the player's new one is refused.
        ask.Commit();
    }

    /// <summary>
    /// Lets the first lesson start again if the player left it before any room had power. Otherwise nothing would
    /// happen in it until time is up, and the next fight would have to wait.
    /// </summary>
    public static void RestartLesson(Ask ask)
    {
        if (FindCutOff(ask) is not { IsLesson: true } battle || QVCommand.ReadLog(battle.Commands)
                .Exists(static order => order is { CommandType: BattleCommandType.SetPower, Parameter: > 0 }))
            return;
        battle.OutcomeType = OutcomeType.Waiting;
        battle.Commands = "";
        Fights.Keep(ask, battle);
        var sortie = ask.Sortie;
        sortie.RunningBattleId = 0;
        ask.Save(sortie);
    }

    /// <summary>
    /// Refuses while the last battle would still be on screen: a program that reports each one at once could win
    /// hundreds an hour.
    /// </summary>
    public static void CheckPace(Ask ask)
    {
        var seconds = (ask.Sortie.LastBattleEnd - ask.Now).TotalSeconds;
        if (seconds is > 0 and < MaxBattleLength)
            throw new Refusal("Your crew is still on its way back from the last battle. Seconds left: {0}.",
                ErrorCode.Warning)
            { Filling = [(int)Math.Ceiling(seconds)] };
    }

    /// <summary>
    /// Judges a battle by the orders that have arrived, and records what it brought. The first report ends a live
    /// battle: nobody gives orders there.
    /// </summary>
    public static void Finish(Ask ask, QVBattle battle)
    {
        if (battle.OutcomeType != OutcomeType.Playing) return;
        var judge = ask.World.Judge;
        var verdict = ask.Beforehand($"battle {battle.BattleId} {battle.Commands}",
            () => judge.Judge(battle.Serialize()), Desk.Battles);
        // A battle that was cut off ends now, not when it broke off: only now does the defender hear of it.
        End(battle, verdict, ask.Now);
        // Engagements are fought by copies of ships, and friendly battles use nothing up.
        if (battle.BattleType is not (BattleType.Engagement or BattleType.Friendly))
            Spoils.BookAftermath(ask, battle, verdict.Attacker);
        var trophiesLost = battle.IsRanked ? Spoils.Book(ask, battle, verdict) : 0;
        foreach (var book in Books) book(ask, battle, verdict);
        Fights.Keep(ask, battle);
        Fights.Log(ask, battle, trophiesLost);
        // The steps above check who was in a live battle to its end, so both sides leave it only now.
        if (battle.IsLive) ComeBack(ask.Of(battle.DefendingUserId), battle);
        ComeBack(ask.Of(battle.AttackingUserId), battle);
        TellOutcome(ask, battle, battle.AttackingUserId);
        TellOutcome(ask, battle, battle.DefendingUserId);
    }

    private static void ComeBack(Ask ask, QVBattle battle)
    {
        var sortie = ask.Sortie;
        // A player who left a live battle before it began may fight elsewhere by now.
        if (battle.IsLive && sortie.RunningBattleId != battle.BattleId) return;
        if (sortie.RunningBattleId == battle.BattleId) sortie.RunningBattleId = 0;
        // Live battles are of the friendly type, too, but count like all others.
        if (battle.IsLive || battle.BattleType != BattleType.Friendly)
            sortie.LastBattleEnd = battle.BattleDate.AddSeconds(
                (double)battle.BattleEndFrame / BattleFrameController.FRAME_SIZE - SecondsOfGrace);
        ask.Save(sortie);
    }

    public static void End(QVBattle battle, Verdict verdict, DateTime date)
    {
        battle.Commands = verdict.Orders;
        battle.OutcomeType = verdict.Outcome == OutcomeType.Playing ? OutcomeType.Draw : verdict.Outcome;
        battle.ServerOutcomeType = battle.OutcomeType;
        battle.BattleEndFrame = verdict.EndFrame;
        battle.BattleEndDate = date;
    }

    /// <summary>Corrects a log that is open, and the trophies beside it.</summary>
    private static void TellOutcome(Ask ask, QVBattle battle, int player)
    {
        if (ask.World.User(player) is not { } user) return;
        ask.TellChange(player, new Outcome
        {
            BattleId = battle.BattleId, OutcomeType = battle.OutcomeType,
            User = user,
        });
    }

    [XmlName("UpdateBattleStarlog")]
    private sealed class Outcome : QVObject
    {
        public int BattleId { get; set; }
        public OutcomeType OutcomeType { get; set; }
        public QVUser? User { get; set; }
    }
}
