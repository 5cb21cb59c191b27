using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Ships and other markers of the map. They come, move on and go with the next call, as if that had been on time.
/// </summary>
internal static class Markers
{
    /// <summary>
    /// How much longer the box of a ship for all players stays. Games show it to those who have hit the ship.
    /// </summary>
    private const int DaysForHelpers = 6;

    /// <summary>
    /// The most markers of one generator at a time, whatever its table says: they stay when a world from somebody else
    /// is gone, and every player gets them all.
    /// </summary>
    private const int MaxPerGenerator = 100;

    /// <summary>Lets markers come, fly on and go. Lists everything that a player can see now.</summary>
    public static List<QVSystemMarker> RenewAndList(Ask ask)
    {
        var markers = new List<QVSystemMarker>();
        foreach (var owner in (int[])[World.Shared, ask.PlayerId])
        {
            foreach (var marker in ask.World.All<QVSystemMarker>(owner))
            {
                if (EndOf(marker) < ask.Now || IsLeftOver(ask, marker))
                    Remove(ask, owner, marker);
                else markers.Add(marker);
            }
        }
        foreach (var generator in Designs.All<StarSystemMarkerGenerator>())
            markers.AddRange(Make(ask, generator, markers));
        foreach (var marker in markers)
        {
            if (marker.IsGalaxyShipMarker) Fly(ask, marker);
            else if (marker.MarkerType == MarkerType.Mining && Beginnings.IsInFuture(ask, marker.LastUpdateDate))
                BeginNow(ask, marker);
        }
        return markers;
    }

    /// <summary>Deletes the player's progress on markers that are gone. Lists the rest.</summary>
    public static List<UserMarker> TidyOwn(Ask ask, List<QVSystemMarker> markers)
    {
        var there = markers.Select(static marker => marker.StarSystemMarkerId).ToHashSet();
        var all = ask.World.All<UserMarker>(ask.PlayerId);
        foreach (var gone in all.Where(own => !there.Contains(own.StarSystemMarkerId)))
            ask.World.Delete<UserMarker>(ask.PlayerId, gone.UserMarkerId);
        return all.FindAll(own => there.Contains(own.StarSystemMarkerId));
    }

    /// <summary>The marker whose id the call names.</summary>
    public static QVSystemMarker Named(Ask ask) =>
        RenewAndFind(ask, ask.Int("starSystemMarkerId"))
        ?? throw new Refusal("It isn't there any more.", ErrorCode.Warning);

    public static QVSystemMarker? RenewAndFind(Ask ask, int id) =>
        RenewAndList(ask).Find(marker => marker.StarSystemMarkerId == id);

    public static void Save(Ask ask, QVSystemMarker marker) =>
        ask.World.Save(marker.IsGlobalMarker ? World.Shared : ask.PlayerId, marker);

    /// <summary>Saves a marker that a player has changed; all players see it at once if it is theirs, too.</summary>
    public static void SaveAndTell(Ask ask, QVSystemMarker marker)
    {
        Save(ask, marker);
        if (marker.IsGlobalMarker) ask.TellChange(ChannelNames.All, "StarSystemMarkers", marker);
    }

    public static UserMarker? FindOwn(Ask ask, QVSystemMarker marker) =>
        ask.World.All<UserMarker>(ask.PlayerId).Find(own => own.StarSystemMarkerId == marker.StarSystemMarkerId);

    /// <summary>The player's record of a marker, made at the first purchase or hit.</summary>
    public static UserMarker OwnOrNew(Ask ask, QVSystemMarker marker) =>
        FindOwn(ask, marker) ?? new UserMarker
        {
            UserId = ask.PlayerId, StarSystemMarkerId = marker.StarSystemMarkerId, LastUpdateDate = ask.Now
        };

    /// <summary>
    /// A ship that was beaten leaves a box for a day, where it was met: during the fight both ships may have set out.
    /// </summary>
    public static void Complete(Ask ask, QVSystemMarker marker, int here)
    {
        marker.CompletionDate = ask.Now;
        marker.ExpiryDate = ask.Now.AddDays(1);
        marker.OriginStarSystemId = here;
        marker.OriginNextStarSystemId = here;
        marker.FromStarSystemId = here;
        marker.NextStarSystemId = here;
        marker.DestinationStarSystemId = here;
        marker.TravelStartDate = ask.Now;
        marker.NextStarSystemArrivalDate = ask.Now;
    }

    private static DateTime EndOf(QVSystemMarker marker) => marker.ExpiryDate.AddDays(
        marker is { IsGlobalMarker: true, IsCompleted: true, MarkerType: MarkerType.NPCShip } ? DaysForHelpers : 0);

    /// <summary>
    /// Whether a marker comes from a clock that was ahead, and would block the places of later ones, or from somebody
    /// else's world, which may have made it for years to come.
    /// </summary>
    private static bool IsLeftOver(Ask ask, QVSystemMarker marker)
    {
        // Players' own markers, such as wars, have no generator.
        if (marker.StarSystemMarkerGeneratorId == 0) return false;
        var duration = marker.StarSystemMarkerGenerator?.MarkerDuration ?? 0;
        return ask.IsAhead(marker.LastUpdateDate) || ask.IsAhead(marker.ExpiryDate.AddSeconds(-duration));
    }

    private static void Remove(Ask ask, int owner, QVSystemMarker marker) =>
        ask.World.Delete<QVSystemMarker>(owner, marker.StarSystemMarkerId);

    /// <summary>
    /// Makes the markers for the generator's last date, if there was no call since. Earlier ones are lost.
    /// </summary>
    private static List<QVSystemMarker> Make(Ask ask, StarSystemMarkerGenerator generator, List<QVSystemMarker> there)
    {
        if (generator.GenerationInterval < 1 || ask.Now < generator.StartDate || ask.Now >= generator.EndDate)
            return [];
        var isGlobal = (generator.MarkerFlags & (int)MarkerFlag.Global) != 0;
        var owner = isGlobal ? World.Shared : ask.PlayerId;
        // Games ask right after the date, by clocks that may be a little ahead.
        var date = generator.StartDate.AddSeconds(Math.Floor(((ask.Now - generator.StartDate).TotalSeconds + Due.Grace)
            / generator.GenerationInterval) * generator.GenerationInterval);
        if (ask.World.Find<MarkerRound>(owner, generator.StarSystemMarkerGeneratorId)?.Date is { } last && last >= date
                && last <= ask.Now.AddSeconds(Due.Grace))
            return [];
        // The date isn't noted for players who don't meet the requirement: they get a marker as soon as they do.
        if (!isGlobal && (ask.IsStarbase || ask.ShipOrNull == null
                || !CurrentPlayer.Instance.Meets(generator.RequirementString)))
            return [];
        ask.World.Save(owner, new MarkerRound { MarkerRoundId = generator.StarSystemMarkerGeneratorId, Date = date });
        var alive = there.Count(marker => marker.StarSystemMarkerGeneratorId == generator.StarSystemMarkerGeneratorId
            && !marker.IsCollectedLocal && marker.ExpiryDate > date);
        var made = new List<QVSystemMarker>();
        var max = Math.Min(generator.MaxActiveMarkers, MaxPerGenerator);
        for (var i = 0; i < generator.NumberOfMarkers && alive + i < max; i++)
        {
            // A marker for all players ends for all at once. One for a single player lasts from the moment it is first
            // seen.
            var marker = New(ask, generator, (isGlobal ? date : ask.Now).AddSeconds(generator.MarkerDuration));
            if (marker.ExpiryDate <= ask.Now) break;
            Save(ask, marker);
            made.Add(marker);
        }
        return made;
    }

    private static QVSystemMarker New(Ask ask, StarSystemMarkerGenerator generator, DateTime end)
    {
        var here = (generator.MovementType == MovementType.OneWay ? generator.OriginStarSystemId : null)
            ?? generator.StarSystemId ?? QVShip.FirstStar;
        var marker = new QVSystemMarker
        {
            StarSystemMarkerGeneratorId = generator.StarSystemMarkerGeneratorId,
            MarkerDesignId = generator.MarkerDesignId, MarkerType = generator.MarkerType,
            MovementType = generator.MovementType,
            MarkerFlags = generator.MarkerFlags, Title = generator.Title, Description = generator.Description,
            SpriteId = generator.SpriteId ?? 0, MetadataString = generator.Metadata,
            RewardString = generator.RewardString, CostString = generator.CostString,
            RequirementString = generator.MarkerRequirementString,
            TravelTimeMultiplier = generator.TravelTimeMultiplier,
            CompletionOriginalValue = generator.CompletionOriginalValue,
            CompletionValueRemaining = generator.CompletionOriginalValue,
            CompletionValueType = generator.CompletionValueType,
            DestinationStarSystemId = here, FromStarSystemId = here, NextStarSystemId = here, OriginStarSystemId = here,
            OriginNextStarSystemId = here,
            NextStarSystemArrivalDate = ask.Now, TravelStartDate = ask.Now, LastUpdateDate = ask.Now, ExpiryDate = end,
        };
        if (generator.MarkerType == MarkerType.Mining)
            marker.CompletionDate = ask.Now.AddSeconds(generator.CompletionOriginalValue);
        if (generator.ShipTags.Length > 0) marker.ShipIds = MarkerFights.ShipsOf(ask, generator);
        return marker;
    }

    /// <summary>Makes digging begin now if it began while the server's clock was hours ahead.</summary>
    private static void BeginNow(Ask ask, QVSystemMarker marker)
    {
        marker.CompletionDate -= marker.LastUpdateDate - ask.Now;
        marker.LastUpdateDate = ask.Now;
        Save(ask, marker);
    }

    /// <summary>
    /// Lets a ship fly on. One that has arrived waits a while and then sets out again, but makes a single trip however
    /// long there was no call. One under way passes the stars between.
    /// </summary>
    private static void Fly(Ask ask, QVSystemMarker marker)
    {
        if (marker.IsCompleted || marker.MovementType == MovementType.None) return;
        var before = (marker.NextStarSystemId, marker.NextStarSystemArrivalDate, marker.LastUpdateDate);
        if (marker.NextStarSystemArrivalDate <= ask.Now)
        {
            // Games ask again until the arrival is noted, even at the journey's end.
            if (marker.LastUpdateDate < marker.NextStarSystemArrivalDate) marker.LastUpdateDate = ask.Now;
            if (marker.StarSystemMarkerGenerator is { } generator) Leave(ask, marker, generator);
        }
        else if (!marker.IsWaitingForTravelCooldown) marker.RecalculateFromStarSystemId();
        if (before != (marker.NextStarSystemId, marker.NextStarSystemArrivalDate, marker.LastUpdateDate))
            Save(ask, marker);
    }

    private static void Leave(Ask ask, QVSystemMarker marker, StarSystemMarkerGenerator generator)
    {
        var here = marker.DestinationStarSystemId;
        // The marker stays at this star until it leaves.
        marker.FromStarSystemId = here;
        marker.NextStarSystemId = here;
        var next = marker.MovementType switch
        {
            MovementType.OneWay => generator.StarSystemId,
            MovementType.TwoWay =>
                here == generator.StarSystemId ? generator.OriginStarSystemId : generator.StarSystemId,
            _ => Neighbor(ask, marker, here),
        } ?? here;
        var way = GalaxyManager.FindOpenPath(here, next);
        if (way.Count < 2) return;
        marker.OriginStarSystemId = here;
        marker.OriginNextStarSystemId = way[1].StarSystemId;
        marker.DestinationStarSystemId = next;
        marker.TravelStartDate = ask.Now.AddSeconds(generator.TravelCoolDownTime);
        marker.NextStarSystemArrivalDate =
            marker.TravelStartDate.AddSeconds(way[^1].Seconds * marker.TravelTimeMultiplier / 100.0);
        marker.LastUpdateDate = ask.Now;
    }

    /// <summary>
    /// A neighbouring star to which the marker can fly. One player's own marker never flies where that player can't
    /// follow.
    /// </summary>
    private static int Neighbor(Ask ask, QVSystemMarker marker, int here)
    {
        var near = Designs.All<StarSystemLinkDesign>()
            .Where(link => link.FromStarSystemId == here || (link.IsTwoWay && link.ToStarSystemId == here))
            .Select(link => link.FromStarSystemId == here ? link.ToStarSystemId : link.FromStarSystemId)
            .Where(star => marker.IsGlobalMarker
                || CurrentPlayer.Instance.Meets(GalaxyManager.GetStarSystemDesignById(star)?.RequirementString ?? ""))
                    .ToList();
        return near.Count == 0 ? here : near[ask.Random.Next(near.Count)];
    }
}
