/*
 * Checks whether the player may raid the starbase of the fleet named by allianceId, then leaves
 * the battle itself to MatchActions.Offer, which gets the starbase's user id as the opponent.
 */
using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Opponents that fleets and the galaxy map bring.</summary>
internal static class FleetMatchActions
{
    /// <summary>Begins a raid on a fleet's starbase, which defends itself.</summary>
    [Action("/BattleService/CreateRaidBattle6")]
    [Action("/BattleService/CreateRaidBattle4")]
    public static Reply CreateRaid(Ask ask)
    {
        MatchActions.Prepare(ask);
        var fleet = ask.Int("allianceId");
        // Fleet 0 passes this test, or a player whose own AllianceId is 0 would be told that it is
        // their fleet.
        if (fleet != 0 && fleet == ask.Player.AllianceId) throw new Refusal("You can't attack your own fleet.");
        var starbase = ask.World.Holder(Keys.Fleet, fleet.ToString(CultureInfo.InvariantCulture));
        if (starbase == 0 || Ships.Of(ask, starbase) is not { } ship) throw new Refusal("This fleet has no starbase.");
        if (!ask.IsInFleet) throw new Refusal("You aren't a member of a fleet.");
        if (ask.Player.UserHasDailyRewardStatus(DailyRewardStatus.StarbaseRaid))
            throw new Refusal("You have reached today's limit.");
        // If no fleet is found, the comparison with null is false, and the ship's own date
        // decides.
        if (Fleets.Find(ask.World, fleet)?.ImmunityDate > ask.Now || ship.ImmunityDate > ask.Now)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        return MatchActions.Offer(ask, starbase, BattleType.Raid, "CreateRaidBattle");
    }
}
