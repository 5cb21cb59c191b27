using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private const string NothingYet = "There is nothing to collect yet.", Elsewhere =
        "You must first travel to this star system.", OfferGone = "This offer is no longer available.", Unmet =
        "Requirements not met.", NotAvailable = "This mission isn't available.";

    private static readonly Guard[] galaxy =
    [
        new(MarkerActions.Collect, NothingYet, static ask =>
        {
            var beaten = Marker(ask, MarkerType.NPCShip, marker => marker.CompletionDate = ask.Now);
            return new { beaten.StarSystemMarkerId };
        }),
        new(MarkerActions.Collect, Elsewhere, static ask =>
        {
            var beaten = Marker(ask, MarkerType.NPCShip,
                marker => (marker.CompletionDate, marker.NextStarSystemId) = (ask.Now, 12));
            ask.Save(Markers.OwnOrNew(ask, beaten));
            return new { beaten.StarSystemMarkerId };
        }),
        new(MarkerActions.Rush, NothingYet, static ask =>
            new { Marker(ask, MarkerType.NPCShip).StarSystemMarkerId }),
        new(MarkerActions.Buy, OfferGone, static ask => new
        {
            Marker(ask, MarkerType.MerchantShip).StarSystemMarkerId, argument = 0, purchaseItemString = "item:71x1"
        }),
        new(MarkerActions.Buy, OfferGone, static ask => new
        {
            Marker(ask, MarkerType.NPCShip, static marker => marker.CostString = "gas:1").StarSystemMarkerId,
            argument = 0, purchaseItemString = "vorazir:10"
        }),
        new(MarkerActions.Buy, Unmet, static ask =>
            Purchase(ask, static trader => trader.RequirementString = "shiplevel>=9")),
        // A Legend's Medal can't be bought.
        new(MarkerActions.Buy, "This item isn't for sale.", static ask =>
            Purchase(ask, static trader => trader.CostString = "item:563x1")),
        new(MarkerFights.Create, Gone, static ask =>
        {
            var beaten = Marker(ask, MarkerType.NPCShip, marker => marker.CompletionDate = ask.Now);
            return new { beaten.StarSystemMarkerId };
        }),
        new(MarkerFights.Create, Unmet, static ask =>
        {
            var strong = Marker(ask, MarkerType.NPCShip, static marker => marker.RequirementString = "shiplevel>=9");
            return new { strong.StarSystemMarkerId };
        }),
        new(AcceptActions.Accept, Gone, static ask =>
        {
            var beaten = Marker(ask, MarkerType.NPCShip, marker => marker.CompletionDate = ask.Now);
            (ask.Sortie.MarkerId, ask.Sortie.MarkerBattleId) =
                (beaten.StarSystemMarkerId, ask.Sortie.OfferedBattleId);
            return new { battleId = ask.Sortie.OfferedBattleId };
        }),
        new(SystemActions.Build, "This isn't yours.", static ask => Building(ask)),
        new(SystemActions.Collect, NothingYet, static ask =>
        {
            ask.Player.AllianceJoinDate = ask.Now.AddHours(-1);
            return Building(ask);
        }),
        new(SystemActions.Collect, "Your storage is full.", static ask => Building(ask)),
        new(SystemActions.Collect, "This isn't yours.", static ask =>
        {
            ask.Player.AllianceMembership = AllianceMembership.Candidate;
            return Building(ask);
        }),
        new(TravelActions.RushExploring, Elsewhere, static ask =>
        {
            var star = Voyages.Know(ask, 12);
            star.ExplorationPercentage = 0;
            ask.Save(star);
            return new { star.UserStarSystemId };
        }),
        // Only exploration has such a gift.
        new(TravelActions.Collect, NotAvailable, static _ => new { missionDesignId = 2 }),
        new(TravelActions.Collect, NotAvailable, static ask =>
        {
            ask.Ship.ShipDesignId = 1;
            return new { missionDesignId = 18002 };
        }),
        new(TravelActions.Collect, Elsewhere, static _ => new { missionDesignId = 18003 }),
        new(TravelActions.Collect, Elsewhere, static ask =>
        {
            Voyages.Go(ask, 3);
            return new { missionDesignId = 18003 };
        }),
        new(TravelActions.Collect, "This star system hasn't been explored far enough.", static ask =>
        {
            var star = Voyages.Know(ask, 2);
            star.ExplorationPercentage = 0;
            ask.Save(star);
            return new { missionDesignId = 18002 };
        }),
    ];

    /// <summary>A marker where the player is.</summary>
    private static QVSystemMarker Marker(Ask ask, MarkerType type, Action<QVSystemMarker>? change = null)
    {
        var marker = Markers.RenewAndList(ask).First(marker => marker.MarkerType == type);
        change?.Invoke(marker);
        Markers.Save(ask, marker);
        return marker;
    }

    /// <summary>Buys a trader's first offer, with Vorazir for what is missing.</summary>
    private static object Purchase(Ask ask, Action<QVSystemMarker> change)
    {
        var trader = Marker(ask, MarkerType.MerchantShip, change);
        return new
        {
            trader.StarSystemMarkerId, argument = 0,
            purchaseItemString = TraderOffer.Of(trader)[0].Reward.rewardString, vorazirConversion = true
        };
    }

    /// <summary>A building on one of the fleet's stars.</summary>
    private static object Building(Ask ask)
    {
        var star = Systems.Owned(ask, ask.Player.AllianceId)[0];
        return new { star.StarSystemId, star.StarSystemInfrastructures[0].StarSystemInfrastructureId };
    }
}
