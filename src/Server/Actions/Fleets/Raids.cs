using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Attacks on starbases, one a day for each player. The beaten fleet loses nothing, and is left in peace for a while.
/// </summary>
internal static class Raids
{
    /// <summary>A victory brings what the raider's ship can store, divided by this.</summary>
    private const int LootDivisor = 10;
    private const int Supplies = 200;

    private static readonly TimeSpan Peace = TimeSpan.FromHours(8);

    /// <summary>Begins a raid on a fleet's starbase, which defends itself.</summary>
    [Action("/BattleService/CreateRaidBattle6")]
    [Action("/BattleService/CreateRaidBattle4")]
    public static Reply Create(Ask ask)
    {
        MatchActions.Prepare(ask);
        var fleet = ask.Int("allianceId");
        if (fleet != 0 && fleet == ask.Player.AllianceId) throw new Refusal("You can't attack your own fleet.");
        var starbase = Starbases.IdOf(ask, fleet);
        if (starbase == 0 || Ships.Of(ask, starbase) is not { } ship) throw new Refusal("This fleet has no starbase.");
        if (!ask.IsInFleet) throw new Refusal("You aren't a member of a fleet.");
        if (ask.Player.UserHasDailyRewardStatus(DailyRewardStatus.StarbaseRaid))
            throw new Refusal("You have reached today's limit.");
        if (Fleets.Find(ask.World, fleet)?.ImmunityDate > ask.Now || ship.ImmunityDate > ask.Now)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        return MatchActions.Offer(ask, starbase, BattleType.Raid, "CreateRaidBattle");
    }

    /// <summary>
    /// A victory fills a share of the raider's own store. Supplies go to the raider's own starbase, if there is one.
    /// </summary>
    public static void SetLoot(Ask ask, QVBattle battle)
    {
        if (battle.BattleType != BattleType.Raid || ask.Ship.ShipDesign is not { } ship) return;
        var supplies = Starbases.IdOf(ask, ask.Player.AllianceId) == 0 ? "" : $"|supply:{Supplies}";
        battle.AttackerWinRewardsString =
            $"mineral:{ship.MineralCapacity / LootDivisor}|gas:{ship.GasCapacity / LootDivisor}{supplies}";
        battle.AttackerBaseWinRewardsString = battle.AttackerWinRewardsString;
    }

    public static void Begin(Ask ask, QVBattle battle)
    {
        if (battle.BattleType != BattleType.Raid) return;
        ask.Player.ServerDailyRewardStatus |= (int)DailyRewardStatus.StarbaseRaid;
        ask.Save(ask.Player);
        ask.Count(ObjectiveType.RaidStarbase);
    }

    [AfterBattle]
    private static void Share(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle is not { BattleType: BattleType.Raid, OutcomeType: OutcomeType.AttackerWon }) return;
        if (ask.World.User(battle.DefendingUserId) is { } beaten
            && Fleets.Find(ask.World, beaten.AllianceId) is { } fleet)
        {
            fleet.ImmunityDate = ask.Now + Peace;
            Fleets.Keep(ask, fleet);
        }
        var isVip = ask.Player.VipExpiryDate > battle.BattleDate;
        Spoils.Give(ask, battle, QVBattle.WithBonus(battle.AttackerWinMineralsResult, league: 0, isVip),
            QVBattle.WithBonus(battle.AttackerWinGasResult, league: 0, isVip));
        var supplies = battle.AttackerWinSupplyResult;
        if (supplies == 0 || !ask.WasInFleet(battle.BattleDate)
                || Starbases.Of(ask, ask.Player.AllianceId) is not { } own)
            return;
        Starbases.Supply(ask, own, supplies);
        StarbaseActions.Contribute(ask, supplies);
    }
}
