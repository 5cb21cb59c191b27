using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ends battles: what counts is what comes out when the server fights them again.</summary>
internal static class Judgement
{
    /// <summary>The battle that the player left before its end: the game runs it once more from its orders and finishes it.</summary>
    public static QVBattle? CutOff(Ask ask) => Sortie.Of(ask).RunningBattleId is not 0 and var id && ask.World.Find<QVBattle>(World.Shared, id) is { OutcomeType: OutcomeType.Playing } battle ? battle : null;

    /// <summary>Whoever begins something else has left the last battle to its end.</summary>
    public static void FinishCutOff(Ask ask)
    {
        if (CutOff(ask) is { } battle) Finish(ask, battle);
    }

    /// <summary>Books what the battle brought by the orders that have come.</summary>
    public static void Finish(Ask ask, QVBattle battle)
    {
        if (battle.OutcomeType != OutcomeType.Playing) return;
        var (text, judge) = (battle.Serialize(), ask.World.Judge);
        var verdict = ask.Beforehand($"battle {battle.BattleId} {battle.Commands}", () => judge.Judge(text), isElsewhere: true);
        battle.Commands = verdict.Orders;
        battle.ServerOutcomeType = battle.OutcomeType = verdict.Outcome is OutcomeType.Playing ? OutcomeType.Draw : verdict.Outcome;
        // A battle that was cut off ends now, and is news now to who was attacked.
        (battle.BattleEndFrame, battle.BattleEndDate) = (verdict.EndFrame, ask.Now);
        if (battle.BattleType == BattleType.Engagement) Engagements.Book(ask, battle, verdict);
        else if (battle.BattleType != BattleType.Friendly) Spoils.Book(ask, battle, verdict);
        Fights.Keep(ask, battle);
        Fights.Log(ask, battle);
        var sortie = Sortie.Of(ask);
        if (sortie.RunningBattleId == battle.BattleId) sortie.RunningBattleId = 0;
        ask.Save(sortie);
        TellOutcome(ask, battle, ask.PlayerId);
        TellOutcome(ask, battle, battle.DefendingUserId);
    }

    /// <summary>Corrects a log that is open, and the trophies beside it.</summary>
    private static void TellOutcome(Ask ask, QVBattle battle, int player)
    {
        if (ask.World.User(player) is not { } user) return;
        ask.Push(player, new Notice
        {
            ActivityType = nameof(ActivityType.ModelUpdate), UserId = player, ToUserId = player,
            ActivityArgument = Notice.Quoted(string.Create(CultureInfo.InvariantCulture, $"""<UpdateBattleStarlog BattleId="{battle.BattleId}" OutcomeType="{battle.OutcomeType}">""")
                + new QVUser { Id = player, Trophy = user.Trophy, AllianceScore = user.AllianceScore, UpdateDate = user.UpdateDate }.SerializeInShort() + "</UpdateBattleStarlog>"),
        });
    }
}
