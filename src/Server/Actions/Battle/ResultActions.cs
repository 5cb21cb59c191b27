using System.Text.RegularExpressions;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>What games tell of battles that they fight or watch.</summary>
internal static partial class ResultActions
{
    private const int LongestReport = 4 * 1024 * 1024;

    /// <summary>Nobody gives so many in three minutes. What is longer is dropped whole, so all of them have room.</summary>
    private const int LongestOrders = 300_000, MostOrders = 2000;

    /// <summary>As games write it.</summary>
    [GeneratedRegex("""<Command(?:\s\w+="[\w-]*")+\s?/>""")]
    private static partial Regex Order { get; }

    /// <summary>Whoever acts has an id; escapes and items are the ship's own.</summary>
    [GeneratedRegex("""\s(?:(?:RoomId|CharacterId)="[1-9]|CommandType="(?:Escape|UseItem)")""")]
    private static partial Regex Actor { get; }

    /// <summary>The log of orders so far, should the battle be cut off. A late one doesn't replace a longer one.</summary>
    [Action("/BattleService/UpdateManualCommands", LongestRequest = LongestReport)]
    public static Reply KeepOrders(Ask ask)
    {
        var (orders, battle) = (Sent(ask), Fights.Own(ask, ask.Int("battleId")));
        if (Adventures.StepOf(battle) != null) Adventures.Begin(ask, battle, orders);
        else if (battle is { OutcomeType: OutcomeType.Playing, TakesOrders: true } && orders.Length > battle.Commands.Length && GoesOn(orders, battle.Commands))
        {
            battle.Commands = orders;
            Fights.Keep(ask, battle);
        }
        return [];
    }

    [Action("/BattleService/FinaliseBattle15", LongestRequest = LongestReport)]
    [Action("/BattleService/FinaliseBattle14", LongestRequest = LongestReport)]
    public static Reply Finalise(Ask ask)
    {
        var (orders, battle) = (Sent(ask), Fights.Own(ask, ask.Int("battleId")));
        if (Adventures.StepOf(battle) is { } adventure) Adventures.End(ask, battle, adventure, orders);
        if (battle.OutcomeType == OutcomeType.Waiting) throw new Refusal("This battle hasn't begun.");
        if (battle.OutcomeType == OutcomeType.Playing)
        {
            KeepView(ask, battle, "client");
            if (battle.TakesOrders && orders.Length > 0 && orders != battle.Commands && GoesOn(orders, battle.Commands))
            {
                battle.Commands = orders;
                Fights.Keep(ask, battle);
                // These orders decide the battle, whatever happens before it is judged.
                ask.Commit();
            }
            Judgement.Finish(ask, battle);
        }
        // In a live battle the other side may have sent the result first.
        else if (battle.IsLive) AddView(ask, battle, "client");
        return Missions.Close(ask, battle, MarkerFights.Tell(ask, battle, new Reply { ask.Ship, ask.Player }));
    }

    /// <summary>How the defender's game saw the battle, once.</summary>
    [Action("/BattleService/VerifyReplayBattle")]
    public static Reply VerifyReplay(Ask ask)
    {
        ask.CheckedByTime();
        var battle = Fights.Find(ask, ask.Int("battleId"));
        if (battle.DefendingUserId != ask.PlayerId) throw new Refusal("This isn't yours.");
        if (battle.DefendingClientEndFrame == 0) AddView(ask, battle, "defendingClient");
        return [];
    }

    /// <summary>The battle is over and stands in the logs already.</summary>
    private static void AddView(Ask ask, QVBattle battle, string sender)
    {
        KeepView(ask, battle, sender);
        Fights.Keep(ask, battle);
        foreach (var player in new[] { battle.AttackingUserId, battle.DefendingUserId })
        {
            if (ask.World.Find<QVBattle>(player, battle.BattleId) is not { } line) continue;
            KeepView(ask, line, sender);
            ask.World.Save(player, line);
        }
    }

    /// <summary>What a side claims to have seen is kept and not believed.</summary>
    private static void KeepView(Ask ask, QVBattle battle, string sender)
    {
        var outcome = ask.Enum<OutcomeType>(sender + "OutcomeType");
        var frame = ask.Int(sender + "EndFrame");
        if (battle.DefendingUserId == ask.PlayerId)
        {
            battle.DefendingClientOutcomeType = outcome;
            battle.DefendingClientEndFrame = frame;
        }
        else
        {
            battle.ClientOutcomeType = outcome;
            battle.ClientEndFrame = frame;
        }
    }

    /// <summary>Orders to nobody are left out: each would be reckoned with in every battle step. And so is all that is none: it would be kept for nothing.</summary>
    private static string Sent(Ask ask) => ask.Report(static (Told told) =>
        told.manualCommands is { Length: > 0 and < LongestOrders } log ? Orders.Log(Order.Matches(log).Select(static order => order.Value).Where(static order => Actor.IsMatch(order)).Take(MostOrders)) : "");

    /// <summary>What was ordered once can't be taken back, such as a flight.</summary>
    private static bool GoesOn(string orders, string kept) => orders.StartsWith(kept.Split("</Commands>")[0], StringComparison.Ordinal);

    /// <summary>What counts of a <see cref="BattleReportRequestApi"/>: the server reckons the rest itself.</summary>
    private sealed class Told
    {
        public string? manualCommands { get; set; }
    }
}
