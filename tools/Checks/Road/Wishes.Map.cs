/*
 * Decides what to do at the current star and when to leave it. Map yields offers in order:
 * exploration finds, the exploration itself, war, missions, markers, traders and at last the
 * flight that Course chooses. While the ship travels, a quicker arrival is all it can offer.
 * MarkersAt and MissionsAt serve both Map, for the star at hand, and HasErrand, for judging other
 * stars, so a change to their filters also changes where the ship flies. The set of avoided
 * markers lasts as long as this object and keeps a ship from being intercepted twice.
 */
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Checks;

/// <summary>Flies from star to star for missions and finds, and explores whatever opens.</summary>
internal sealed partial class Wishes
{
    /// <summary>Ships of the map that were too strong.</summary>
    private readonly HashSet<int> avoided = [];

    /// <summary>
    /// During a flight this is already the star ahead; Map returns early then, so its later steps
    /// do not act on a star before arrival.
    /// </summary>
    private static int Here => Ship.DestinationStarSystemId;

    private IEnumerable<Offer> Map()
    {
        if (Ship.IsTraveling)
        {
            if (Voyage.CanShowRushTravel(Ship) && IsFree(Ship.NextStarSystemTravelTimeRemaining, Haste.Travel))
                yield return new("arrives at once",
                    () => game.Call((Action<QVServerMessage?> done) => GalaxyManager.Instance.SpeedUpTravelling(done)));
            yield break;
        }
        var explored = GalaxyManager.GetStarSystemExploredPercentage(Here);
        var gifts = MissionManager.GetAllMissionDesigns().FindAll(static mission =>
            mission.MissionType == MissionDesignType.Exploration && mission.StarSystemId == Here);
        // A find is due once its percentage is reached: at 40 explored, finds at 25 and 40 are
        // offered and one at 50 waits.
        foreach (var gift in MissionManager.Instance.GetValidMissionsFromList(gifts, false)
            .Where(gift => gift.ExplorationPercentage <= explored))
            yield return new($"finds {gift.MissionTitle}",
                () => game.Ask(done => GalaxyManager.Instance.CollectExplorationReward(gift.MissionDesignId,
                    (_, failure) => done(failure?.Message))))
            { Purse = Purse.Gifts };
        if (explored < 100 && IsFree(GalaxyManager.GetStarSystemExplorationTimeRemaining(Here), Haste.Exploration)
            && GalaxyManager.GetUserStarSystemByStarSystemId(Here) is { } star)
            yield return new($"has explored {NameOf(Here)}", () => game.Call((Action<QVServerMessage?> done) =>
                GalaxyManager.Instance.SpeedUpExploring(star.UserStarSystemId, done)));
        if (WarAt(Here) is { } war) yield return Join(war);
        // Missions that check the ship's HP wait until IsReady; the others can be played at once.
        foreach (var mission in MissionsAt(Here).Where(static mission => IsReady || !mission.RequireHPCheck))
            yield return Mission(mission);
        // MarkersAt lets through just Mining and NPCShip markers, so the last branch deals with
        // ships. A mine that is not completed gets here only if IsFree accepts its remaining time.
        foreach (var marker in MarkersAt(Here))
        {
            if (marker.IsCompleted)
                yield return new($"collects {marker.Title}",
                    () => game.Ask(done => GalaxyManager.Instance.CollectMarker(marker.StarSystemMarkerId,
                        (_, failure) => done(failure?.Message))))
                { Purse = Purse.Gifts };
            else if (marker.MarkerType == MarkerType.Mining)
                yield return new($"digs in {marker.Title}", () => game.Ask(done => GalaxyManager.Instance.SpeedUpMining(
                    marker.StarSystemMarkerId, (failure, _) => done(failure?.Message))));
            else if (IsReady) yield return Battle($"intercepts {marker.Title}", () => Intercept(marker));
        }
        // What was bought from a trader is kept as bits: the offer with Index 3 is tested with 1
        // << 3 = 8. A price must pass both IsSpare and IsSmallChange.
        foreach (var offer in Traders()) yield return offer;
        if (Course() is { } next)
            yield return new($"sets out for {NameOf(next)}",
                () => game.Call((Action<QVServerMessage?> done) => GalaxyManager.Instance.GoToSystem(next, done)));
    }

    private QVBattle? Intercept(QVSystemMarker marker)
    {
        // Noted before the battle is created, so a ship is not tried again even if the battle
        // fails to start or is lost. A completed marker is still collected, because MarkersAt
        // looks at this set only for those not completed.
        avoided.Add(marker.StarSystemMarkerId);
        return Find(done => BattleManager.Instance.CreateBattleFromMarker(done, marker.StarSystemMarkerId,
            (int)Ship.ConvertedHp));
    }

    /// <summary>Errands first, the nearest before others; then the star that is explored soonest.</summary>
    private int? Course()
    {
        // Null means that the ship stays, here because there is still something to do.
        if (HasErrand(Here)) return null;
        var open = DesignTables.StarSystems.All.Where(static star => star.StarSystemId != Here
            && Ship.HasValidPathToStarSystem(star.StarSystemId)).ToList();
        var errand = open.Where(star => HasErrand(star.StarSystemId))
            .MinBy(static star => GalaxyManager.GetEstimateTravelTime(star.StarSystemId));
        // An errand elsewhere wins even over a star that is half explored. Without one the ship
        // stays until this star reaches 100.
        if (errand != null || GalaxyManager.GetStarSystemExploredPercentage(Here) < 100) return errand?.StarSystemId;
        return open.Where(static star => GalaxyManager.GetStarSystemExploredPercentage(star.StarSystemId) < 100)
            .MinBy(static star => star.ExplorationDuration)?.StarSystemId;
    }

    /// <summary>
    /// IsReady plays no part here, so the ship also waits at a star, or flies to one, for a mission
    /// or marker that Map holds back until the ship is ready. Finds and traders do not count as
    /// errands.
    /// </summary>
    private bool HasErrand(int star) => WarAt(star) != null || MissionsAt(star).Any() || MarkersAt(star).Any();

    /// <summary>
    /// Rewards must fit before a completed marker counts; otherwise it would hold the ship at the
    /// star with nothing it could collect. A completed global NPCShip marker must be collectable
    /// too.
    /// </summary>
    private IEnumerable<QVSystemMarker> MarkersAt(int star) =>
        GalaxyManager.Instance.GetAllSystemMarkersForStarSystem(star).Where(marker =>
            marker.IsStillThere && IsAt(marker, star) && CurrentPlayer.Instance.Meets(marker.RequirementString)
            && marker.MarkerType switch
            {
                MarkerType.Mining => marker.IsCompleted
                    ? HasSpaceFor(marker.Rewards)
                    : IsFree(marker.CompletionTimeRemaining, Haste.Mining),
                MarkerType.NPCShip => marker.IsCompleted
                    ? (!marker.IsGlobalMarker || marker.IsCollectable) && HasSpaceFor(marker.Rewards)
                    : !avoided.Contains(marker.StarSystemMarkerId),
                _ => false,
            });

    /// <summary>Buys from traders in passing, for small change.</summary>
    private IEnumerable<Offer> Traders() =>
        from marker in GalaxyManager.Instance.GetAllSystemMarkersForStarSystem(Here)
        where marker is { MarkerType: MarkerType.MerchantShip, IsExpired: false } && IsAt(marker, Here)
        from offer in TraderOffer.Of(marker)
        where !offer.IsVip && !marker.IsMerchantSaleIndexPurchased(1 << offer.Index) && IsSpare(offer.Cost)
            && IsSmallChange(offer.Cost) && HasSpaceFor([offer.Reward])
        select new Offer($"buys {offer.Reward.quantity} {offer.Reward.GetRewardName()} from {marker.Title}",
            () => game.Ask(done =>
                GalaxyManager.Instance.PurchaseFromMarker(marker.StarSystemMarkerId, offer.Index,
                    offer.Reward.rewardString, false, (failure, _) => done(failure?.Message))), 15, offer.Cost);

    /// <summary>Whether a ship is at the star. One that waits for the next trip is still there.</summary>
    private static bool IsAt(QVSystemMarker marker, int star) =>
        marker.NextStarSystemId == star && (marker.IsWaitingForTravelCooldown || !marker.IsTraveling);

    /// <summary>
    /// The star must have a design, since a missing one would throw here.
    /// </summary>
    private static string NameOf(int star) => GalaxyManager.GetStarSystemDesignById(star)!.StarSystemTitle;
}
