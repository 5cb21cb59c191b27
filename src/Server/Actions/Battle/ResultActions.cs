using System.Text.RegularExpressions;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Reports of games about battles that they fight or watch.</summary>
internal static partial class ResultActions
{
    private const int MaxReportSize = 4 * 1024 * 1024;

    /// <summary>
    /// The most characters of a battle's log, which is dropped whole if it is longer, and the most orders: nobody gives
    /// so many in three minutes, and the log has room for them all.
    /// </summary>
    private const int MaxOrdersLength = 300_000, MaxOrders = 2000;

    /// <summary>An order as games write it.</summary>
    [GeneratedRegex("""<Command(?:\s\w+="[\w-]*")+\s?/>""")]
    private static partial Regex Order { get; }

    /// <summary>An order has the id of a room or a crew member; escapes and items are the ship's own.</summary>
    [GeneratedRegex("""\s(?:(?:RoomId|CharacterId)="[1-9]|CommandType="(?:Escape|UseItem)")""")]
    private static partial Regex Actor { get; }

    /// <summary>
    /// The log of orders so far, should the battle be cut off. A late one doesn't replace a longer one.
    /// </summary>
    [Action("/BattleService/UpdateManualCommands", MaxRequestSize = MaxReportSize)]
    public static Reply KeepOrders(Ask ask)
    {
        var (orders, battle) = (Sent(ask), Fights.Own(ask, ask.Int("battleId")));
        if (Adventures.StepOf(battle) != null) Adventures.Begin(ask, battle, orders);
        else if (battle is { OutcomeType: OutcomeType.Playing, TakesOrders: true }
            && orders.Length > battle.Commands.Length && Extends(orders, battle.Commands))
        {
            battle.Commands = orders;
            Fights.Keep(ask, battle);
        }
        return [];
    }

    [Action("/BattleService/FinaliseBattle15", MaxRequestSize = MaxReportSize)]
    [Action("/BattleService/FinaliseBattle14", MaxRequestSize = MaxReportSize)]
    public static Reply Finalise(Ask ask)
    {
        var (orders, battle) = (Sent(ask), Fights.Own(ask, ask.Int("battleId")));
        if (Adventures.StepOf(battle) is { } adventure) Adventures.End(ask, battle, adventure, orders);
        if (battle.OutcomeType == OutcomeType.Waiting) throw new Refusal("This battle hasn't begun.");
        if (battle.OutcomeType == OutcomeType.Playing)
        {
            KeepView(ask, battle, "client");
            if (battle.TakesOrders && orders.Length > 0 && orders != battle.Commands
                && Extends(orders, battle.Commands))
            {
                battle.Commands = orders;
                Fights.Keep(ask, battle);
                // These orders decide the battle, whatever happens before it is judged.
                ask.Commit();
            }
            Judgement.Finish(ask, battle);
        }
        // In a live battle the other side may have sent the result first.
        else if (battle.IsLive) AddView(ask, battle, "client", battle.AttackingUserId, battle.DefendingUserId);
        return Missions.Close(ask, battle, MarkerFights.AddTo(ask, battle, new Reply { ask.Ship, ask.Player }));
    }

    /// <summary>Keeps how the defender's game saw the battle, once.</summary>
    [Action("/BattleService/VerifyReplayBattle")]
    public static Reply VerifyReplay(Ask ask)
    {
        ask.CheckByTime();
        var battle = Fights.Find(ask, ask.Int("battleId"));
        if (battle.DefendingUserId != ask.PlayerId) throw new Refusal("This isn't yours.");
        if (battle.DefendingClientEndFrame == 0) AddView(ask, battle, "defendingClient", ask.PlayerId);
        return [];
    }

    /// <summary>
    /// Adds a game's view to a battle that is over and already in the logs. In the other side's log it would reveal
    /// when a replay was watched.
    /// </summary>
    /// <param name="readers">Whose logs it is added to.</param>
    private static void AddView(Ask ask, QVBattle battle, string sender, params ReadOnlySpan<int> readers)
    {
        KeepView(ask, battle, sender);
        Fights.Keep(ask, battle);
        foreach (var player in readers)
        {
            if (ask.World.Find<QVBattle>(player, battle.BattleId) is not { } line) continue;
            KeepView(ask, line, sender);
            ask.World.Save(player, line);
        }
    }

    /// <summary>Keeps the result that a side claims to have seen. It isn't believed.</summary>
    private static void KeepView(Ask ask, QVBattle battle, string sender)
    {
        var outcome = ask.Enum<OutcomeType>(sender + "OutcomeType");
        // A replay's bar is as long as the longer view.
        var frame = Math.Clamp(ask.Int(sender + "EndFrame"), 0, battle.TimeLimit);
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

    /// <summary>
    /// The orders in a report. Those to no room or crew member are left out: each would be processed in every battle
    /// step. So is anything that isn't an order: it would be stored for nothing.
    /// </summary>
    private static string Sent(Ask ask) => ask.Report(static (SentReport report) =>
        report.manualCommands is { Length: > 0 and < MaxOrdersLength } log
            ? Orders.Log(Order.Matches(log).Select(static order => order.Value)
                .Where(static order => Actor.IsMatch(order)).Take(MaxOrders))
            : "");

    /// <summary>
    /// Whether new orders only add to the stored ones: an order, such as an escape, can't be taken back.
    /// </summary>
    private static bool Extends(string orders, string kept) =>
        orders.StartsWith(kept.Split("</Commands>")[0], StringComparison.Ordinal);

    /// <summary>
    /// The part of a <see cref="BattleReportRequestApi"/> that counts: the server calculates the rest itself.
    /// </summary>
    private sealed class SentReport
    {
        public string? manualCommands { get; set; }
    }
}
