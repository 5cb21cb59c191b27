using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Battles against ships on the map. They are fought for what the ship leaves: no trophies are won or lost.
/// </summary>
internal static class MarkerFights
{
    /// <summary>
    /// A generator names the captains who fly for it: one of them, or a fleet whose hulls are shot away together.
    /// </summary>
    public static List<int> ShipsOf(Ask ask, StarSystemMarkerGenerator generator)
    {
        var names = generator.ShipTags.Split(',', StringSplitOptions.TrimEntries);
        if (generator.CompletionValueType != CompletionValueType.Hp) names = [names[ask.Random.Next(names.Length)]];
        return [.. names.Select(name => Ships.Of(ask, ask.World.Captains.Named(name))!.ShipId)];
    }

    [Action("/BattleService/CreateBattleFromMarker2")]
    [Action("/BattleService/CreateBattleFromMarker")]
    public static Reply Create(Ask ask)
    {
        MatchActions.Prepare(ask);
        if (Markers.RenewAndFind(ask, ask.Int("starSystemMarkerId"))
                    is not { MarkerType: MarkerType.NPCShip, ShipIds: { Count: > 0 } ships } marker
                || marker.IsCompleted
                || ask.World.Find<QVMainShip>(ships[ask.Random.Next(ships.Count)]) is not { } opponent)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        Voyages.CheckShipIsAt(ask, marker.NextStarSystemId);
        ask.Meet(marker.RequirementString);
        return MatchActions.Offer(ask, opponent.UserId, BattleType.PVE, "CreateBattleFromMarker",
            marker: marker.StarSystemMarkerId);
    }

    /// <summary>The ship stays for the whole fight, however short its time is.</summary>
    public static void Begin(Ask ask, QVBattle battle, Sortie sortie)
    {
        if (sortie.MarkerBattleId != battle.BattleId) return;
        if (Markers.RenewAndFind(ask, sortie.MarkerId) is not { } marker || marker.IsCompleted)
            throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        var end = ask.Now + Fights.ReportTimeout;
        if (marker.ExpiryDate >= end) return;
        marker.ExpiryDate = end;
        Markers.SaveAndTell(ask, marker);
    }

    /// <summary>
    /// Records a battle's result. Wins count, or the damage done, even without a win, and even if another player has
    /// finished off the ship in the meantime.
    /// </summary>
    [AfterBattle]
    internal static void Book(Ask ask, QVBattle battle, Verdict verdict)
    {
        var sortie = ask.Sortie;
        if (sortie.MarkerBattleId != battle.BattleId || Markers.RenewAndFind(ask, sortie.MarkerId) is not { } marker)
            return;
        var win = battle.OutcomeType == OutcomeType.AttackerWon ? 1 : 0;
        var done = marker.CompletionValueType == CompletionValueType.Hp ? DamageDone(battle, verdict) : win;
        if (done < 1) return;
        var own = Markers.OwnOrNew(ask, marker);
        own.MarkerProgressValue += done;
        own.LastUpdateDate = ask.Now;
        ask.Save(own);
        if (marker.IsCompleted) return;
        marker.CompletionValueRemaining = Math.Max(0, marker.CompletionValueRemaining - done);
        if (marker.CompletionValueRemaining == 0)
            Markers.Complete(ask, marker,
                sortie.MarkerStarId != 0 ? sortie.MarkerStarId : ask.Ship.DestinationStarSystemId);
        Markers.SaveAndTell(ask, marker);
    }

    /// <summary>What has become of the ship that the player fought.</summary>
    public static Reply AddTo(Ask ask, QVBattle battle, Reply reply)
    {
        var sortie = ask.Sortie;
        if (sortie.MarkerBattleId != battle.BattleId || Markers.RenewAndFind(ask, sortie.MarkerId) is not { } marker)
            return reply;
        reply.Add("StarSystemMarkers", [marker]);
        reply.Add(Markers.FindOwn(ask, marker));
        return reply;
    }

    private static int DamageDone(QVBattle battle, Verdict verdict)
    {
        var ship = QVObject.Deserialize<QVMainShip>(battle.DefendingShipXml);
        // MaxHp is in hundredths of a point.
        return (int)Math.Round(ship.Hp - verdict.EnemyHull * ship.MaxHp / 100);
    }
}
