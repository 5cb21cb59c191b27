using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's captains attack players who are away, so that players who are alone in a world have something to defend
/// against, too. Such an attack is fought when the player comes back, and dated to an hour of the absence.
/// </summary>
internal static class Visits
{
    /// <summary>The level from which the log of attacks opens by itself.</summary>
    private const int FirstShipLevel = 3;

    private const int MaxPerAbsence = 3, TrophiesBehind = 50, Remembered = 6;

    /// <summary>All attacks of one absence together cost at most what the ship can store, divided by this.</summary>
    private const int LootDivisor = 10;

    /// <summary>The time from the player's last sign of life to the first attack.</summary>
    private static readonly TimeSpan First = TimeSpan.FromHours(7);

    /// <summary>The time until a player who was attacked is found again.</summary>
    public static readonly TimeSpan Pause = TimeSpan.FromHours(8);

    /// <summary>Fights all attacks since the player was last heard of.</summary>
    public static void Receive(Ask ask)
    {
        if (ask.ShipOrNull is not { ShipDesign.ShipLevel: >= FirstShipLevel } ship) return;
        var when = ask.Player.LastHeartBeatDate + First;
        for (var count = 0; count < MaxPerAbsence; count++, when += Pause)
        {
            var defenses = ask.World.All<QVBattle>(ask.PlayerId)
                .FindAll(battle => battle.DefendingUserId == ask.PlayerId && battle.IsRanked);
            foreach (var date in defenses.Select(static battle => battle.BattleDate).Order())
            {
                if (date <= when && when < date + Pause) when = date + Pause;
            }
            if (when > ask.Now) return;
            // A visit that immunity or an update prevents is not made up for. The log leaves out battles before an
            // update, so the player would never learn who took the goods.
            if (ship.ImmunityDate <= when && ask.World.Designs.Settings.ReplayAvailableDate <= when)
                Attack(ask, Choose(ask, defenses), when);
        }
    }

    /// <summary>The next attacker: a little weaker than the player, and not one of the last.</summary>
    private static int Choose(Ask ask, List<QVBattle> defenses) =>
        ask.World.Captains.Near(ask.Player, ask.Player.Trophy - TrophiesBehind,
            [.. defenses.TakeLast(Remembered).Select(static battle => battle.AttackingUserId)]);

    private static void Attack(Ask ask, int captain, DateTime when)
    {
        var made = Fights.Make(ask.Of(captain), ask.PlayerId, BattleType.PVP);
        made.BattleDate = when;
        made.OutcomeType = OutcomeType.Playing;
        made.DefenderLoseRewardsString = Stakes.Text(
            Math.Min(made.DefenderLoseMineralsResult, ask.Ship.MineralCapacity / LootDivisor / MaxPerAbsence),
            Math.Min(made.DefenderLoseGasResult, ask.Ship.GasCapacity / LootDivisor / MaxPerAbsence));
        var (text, judge) = (made.Serialize(), ask.World.Judge);
        // Once the judge has answered, the login runs a second time and
        // would draw another battle. The one that was fought counts.
        var (fought, verdict) = ask.Beforehand($"visit {when.Ticks}", () => (text, judge.Judge(text)), Desk.Battles);
        var battle = QVObject.Deserialize<QVBattle>(fought);
        battle.BattleId = made.BattleId;
        Judgement.End(battle, verdict, when.AddSeconds((double)verdict.EndFrame / BattleFrameController.FRAME_SIZE));
        // No game has seen it. The log has a replay only where game and server agree on the end.
        battle.ClientOutcomeType = battle.OutcomeType;
        Spoils.BookDefense(ask, battle);
        Fights.Keep(ask, battle);
        Fights.Log(ask, battle, battle.WinTrophyResult);
    }
}
