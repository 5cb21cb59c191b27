using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    /// <summary>Stars by their numbers: where the player is, the next one, and one far away.</summary>
    private const int Here = 2, Near = 3, Far = 12;

    /// <summary>The gifts for exploring two of them.</summary>
    private const int GiftHere = 18002, GiftNear = 18003;

    private static readonly Guard[] galaxy =
    [
        // Only players who have fought there get a share.
        new(MarkerActions.Collect, "There is nothing to collect yet.", static ask => Beaten(ask)),
        new(MarkerActions.Collect, "You must first travel to this star system.", static ask =>
        {
            ask.Save(Markers.OwnOrNew(ask, Marker(ask, MarkerType.NPCShip)));
            Voyages.Rest(ask, ask.Ship, Near);
            return Beaten(ask);
        }),
        new(MarkerActions.Rush, "There is nothing to collect yet.",
            static ask => new { Marker(ask, MarkerType.NPCShip).StarSystemMarkerId }),
        new(MarkerActions.Buy, "This offer is no longer available.", static ask =>
        {
            var trader = Marker(ask, MarkerType.MerchantShip);
            return new { trader.StarSystemMarkerId, argument = 0, purchaseItemString = "vorazir:1000" };
        }),
        new(MarkerActions.Buy, "This offer is no longer available.",
            static ask => Buy(Marker(ask, MarkerType.NPCShip, static enemy => enemy.CostString = "gas:1"))),
        new(MarkerActions.Buy, "Requirements not met.", static ask =>
            Buy(Marker(ask, MarkerType.MerchantShip, static trader => trader.RequirementString = "shiplevel>=9"))),
        new(MarkerActions.Buy, "This offer is for members.", static ask =>
        {
            ask.Player.VipExpiryDate = ask.Now;
            return Buy(Marker(ask, MarkerType.MerchantShip), static offer => offer.IsVip);
        }),
        // Nobody sells what this costs.
        new(MarkerActions.Buy, "This item isn't for sale.", static ask =>
        {
            var medal = Item(ask, "Legend's Medal").ItemDesignId;
            return Buy(Marker(ask, MarkerType.MerchantShip, trader => trader.CostString = $"item:{medal}x9"));
        }),
        new(MarkerFights.Create, "This opponent is gone.", static ask => Beaten(ask)),
        new(MarkerFights.Create, "Requirements not met.", static ask =>
        {
            var enemy = Marker(ask, MarkerType.NPCShip, static enemy => enemy.RequirementString = "shiplevel>=9");
            return new { enemy.StarSystemMarkerId };
        }),
        new(AcceptActions.Accept, "This opponent is gone.", static ask =>
        {
            Beaten(ask);
            (ask.Sortie.MarkerId, ask.Sortie.MarkerBattleId) =
                (Marker(ask, MarkerType.NPCShip).StarSystemMarkerId, ask.Sortie.OfferedBattleId);
            return new { Offered(ask).BattleId };
        }),
        new(SystemActions.Attack, AlliancePermissions.PermissionObstacle,
            static ask => Attack(ask, EngagementType.Raid)),
        new(SystemActions.Build, "This isn't yours.", static ask => Building(ask)),
        new(SystemActions.Collect, "This isn't yours.", static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Candidate;
            return Building(ask);
        }),
        new(SystemActions.Collect, "There is nothing to collect yet.", static ask =>
        {
            ask.Player.AllianceJoinDate = ask.Now.AddHours(-1);
            return Building(ask);
        }),
        new(SystemActions.Collect, "Your storage is full.", static ask => Building(ask)),
        new(TravelActions.RushExploring, "You must first travel to this star system.",
            static ask => new { Unexplored(ask, Far).UserStarSystemId }),
        // Another kind of mission, one for larger ships, and one elsewhere, which the ship may have just left for.
        new(TravelActions.Collect, "This mission isn't available.",
            static _ => new { missionDesignId = SilentStation }),
        new(TravelActions.Collect, "This mission isn't available.", static ask =>
        {
            Shrink(ask);
            return new { missionDesignId = GiftHere };
        }),
        new(TravelActions.Collect, "You must first travel to this star system.",
            static _ => new { missionDesignId = GiftNear }),
        new(TravelActions.Collect, "You must first travel to this star system.", static ask =>
        {
            Voyages.Go(ask, Near);
            return new { missionDesignId = GiftNear };
        }),
        new(TravelActions.Collect, "This star system hasn't been explored far enough.", static ask =>
        {
            Unexplored(ask, Here);
            return new { missionDesignId = GiftHere };
        }),
    ];

    /// <summary>A trader or an enemy where the player is.</summary>
    private static QVSystemMarker Marker(Ask ask, MarkerType type, Action<QVSystemMarker>? change = null)
    {
        var marker = Markers.RenewAndList(ask).First(marker => marker.MarkerType == type);
        change?.Invoke(marker);
        Markers.Save(ask, marker);
        return marker;
    }

    /// <summary>Names an enemy who has already been beaten.</summary>
    private static object Beaten(Ask ask) =>
        new { Marker(ask, MarkerType.NPCShip, enemy => enemy.CompletionDate = ask.Now).StarSystemMarkerId };

    /// <summary>Buys the first of some offers, with Vorazir for what is missing.</summary>
    private static object Buy(QVSystemMarker trader, Predicate<TraderOffer>? wanted = null)
    {
        var offer = TraderOffer.Of(trader).Find(wanted ?? (static _ => true))!;
        return new
        {
            trader.StarSystemMarkerId, argument = offer.Index, purchaseItemString = offer.Reward.rewardString,
            vorazirConversion = true
        };
    }

    /// <summary>A building on one of the fleet's stars.</summary>
    private static object Building(Ask ask)
    {
        var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
        return new { star.StarSystemId, star.StarSystemInfrastructures[0].StarSystemInfrastructureId };
    }

    private static QVUserStarSystem Unexplored(Ask ask, int star)
    {
        var known = Voyages.Know(ask, star);
        known.ExplorationPercentage = 0;
        ask.Save(known);
        return known;
    }
}
