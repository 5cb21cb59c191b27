/*
 * Answers the requests for raids on a fleet's starbase, for tournament battles and for opponents
 * from map markers. Each handler calls MatchActions.Prepare first; after that a raid is checked
 * and handed to MatchActions.Offer, while the other two end in a refusal.
 */
using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Opponents that fleets and the galaxy map bring.</summary>
internal static class FleetMatchActions
{
    /// <summary>The fleet's starbase defends itself.</summary>
    [Action("/BattleService/CreateRaidBattle6")]
    [Action("/BattleService/CreateRaidBattle4")]
    public static Reply CreateRaid(Ask ask)
    {
        MatchActions.Prepare(ask);
        var fleet = ask.Int("allianceId");
        if (fleet != 0 && fleet == ask.Player.AllianceId) throw new Refusal("You can't attack your own fleet.");
        // The holder is filed under the fleet's number as text, so the culture must not change its
        // form. A holder of 0 means that there is none.
        var starbase = ask.World.Holder(Keys.Fleet, fleet.ToString(CultureInfo.InvariantCulture));
        if (starbase == 0 || Ships.Of(ask, starbase) is not { } ship) throw new Refusal("This fleet has no starbase.");
        if (ship.ImmunityDate > ask.Now) throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        return MatchActions.Offer(ask, starbase, BattleType.Raid, "CreateRaidBattle");
    }

    [Action("/BattleService/CreateStarBattle5")]
    public static Reply CreateStar(Ask ask)
    {
        MatchActions.Prepare(ask);
        // Both cases refuse; membership decides just which message the player reads.
        throw new Refusal(ask.Player.AllianceId == 0 ? "You aren't a member of a fleet." : "There is no tournament at the moment.");
    }

    [Action("/BattleService/CreateBattleFromMarker2")]
    [Action("/BattleService/CreateBattleFromMarker")]
    public static Reply CreateFromMarker(Ask ask)
    {
        MatchActions.Prepare(ask);
        throw new Refusal("This opponent is gone.", ErrorCode.Warning);
    }
}
