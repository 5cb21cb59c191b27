using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The map of the stars, for a captain who knows the neighbours of Haven.</summary>
public abstract class MapScenario : HomeOfACaptain
{
    protected const int Haven = 1, Lantern = 2, Rustbelt = 3, Greenhouse = 4, Slipway = 7;

    public override int Frames => 320;

    protected static GalaxySceneController Map => GalaxySceneController.Instance!;
    protected static QVMainShip Ship => ShipManager.Instance.PlayerShip!;

    protected override void Prepare()
    {
        base.Prepare();
        Place(Haven);
        Ship.UserStarSystems = [.. new[] { Haven, Rustbelt, Greenhouse, Slipway }.Select(static star =>
            new QVUserStarSystem { UserStarSystemId = star, StarSystemId = star, ExplorationPercentage = 100 }),
            new QVUserStarSystem { UserStarSystemId = Lantern, StarSystemId = Lantern, ExplorationPercentage = 46 }];
        var now = SharedManager.CurrentTime();
        GalaxyManager.Instance.galaxyMap.AddMarkers([
            new QVSystemMarker
            {
                StarSystemMarkerId = 1, MarkerType = MarkerType.Mining, Title = "Drifting Ore",
                DestinationStarSystemId = Greenhouse, NextStarSystemId = Greenhouse,
                MarkerFlags = (int)MarkerFlag.DisplayOnSystemInfo,
                SpriteId = Sprite("MineProbeReadyMarker"), CompletionDate = now.AddMinutes(12),
                NextStarSystemArrivalDate = now.AddMinutes(-18), ExpiryDate = now.AddDays(1),
                RewardString = "mineral:300"
            },
            new QVSystemMarker
            {
                StarSystemMarkerId = 2, MarkerType = MarkerType.MerchantShip, Title = "Spice Trader",
                MovementType = MovementType.Wander, DestinationStarSystemId = Haven, NextStarSystemId = Haven,
                MarkerFlags = (int)(MarkerFlag.Global | MarkerFlag.DisplayOnSystemInfo),
                SpriteId = Sprite("ship.glass.1.mini"), ExpiryDate = now.AddDays(1),
                TravelTimeMultiplier = 100, LastUpdateDate = now
            },
            new QVSystemMarker
            {
                StarSystemMarkerId = 3, MarkerType = MarkerType.NPCShip, Title = "Late Notice",
                MovementType = MovementType.Wander, OriginStarSystemId = Greenhouse, OriginNextStarSystemId = Haven,
                FromStarSystemId = Greenhouse, NextStarSystemId = Haven, DestinationStarSystemId = Haven,
                NextStarSystemArrivalDate = now.AddSeconds(72),
                MarkerFlags = (int)(MarkerFlag.User | MarkerFlag.DisplayOnSystemInfo),
                SpriteId = Sprite("ship.steel.3.mini"), ExpiryDate = now.AddDays(1), TravelTimeMultiplier = 100,
                LastUpdateDate = now
            },
        ]);
    }

    protected static void Place(int star)
    {
        Ship.OriginStarSystemId = star;
        Ship.OriginNextStarSystemId = star;
        Ship.FromStarSystemId = star;
        Ship.NextStarSystemId = star;
        Ship.DestinationStarSystemId = star;
    }

    /// <summary>Opens the map; the scenario goes on once it is there.</summary>
    protected sealed override void Play()
    {
        GalaxyTransitionController.Instance!.ToggleTransition();
        Motion.After(Hud, 1.5, Continue);
    }

    protected virtual void Continue() { }

    private static int Sprite(string key) => SpriteDesign.ByKey(key)?.SpriteId ?? 0;
}

public sealed class GalaxyMapFar : MapScenario
{
    protected override void Continue() => GalaxySceneView.Instance!.SystemNodeDeselected();
}

/// <summary>The map of a member of the staff, while all players work on a task together.</summary>
public sealed class GlobalTaskOnMap : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        FeatureManager.showDebugFeatures = true;
        UserManager.Instance.user.UserType = UserType.Administrator;
        var now = SharedManager.CurrentTime();
        foreach (var challenge in ChallengeManager.GetChallengeDesigns()
            .Where(static design => design.ChallengeType == ChallengeType.GalaxyMap))
        {
            challenge.RepeatDays = 0;
            challenge.StartDate = now.AddDays(-2);
            challenge.EndDate = now.AddDays(5);
        }
        if (TaskManager.GetCurrentGlobalTask()?.TaskDesign is { } together)
        {
            together.ObjectiveAmount = 100;
            together.GlobalProgress = 42;
        }
    }
}

public sealed class StarSystem : MapScenario;

/// <summary>The player looks at a mission that can't be played again today.</summary>
public sealed class MissionPlayedToday : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        Place(Greenhouse);
        UserManager.Instance.user.CompletedMissionDesignIds = [MissionDesign.First];
        // A list of mission ids, not a number of attempts.
        UserManager.Instance.user.DailyMissionsAttemptedString = "4";
    }

    protected override void Continue() => Hud.Run(OpenCard());

    private static IEnumerator<Wait> OpenCard()
    {
        yield return Wait.Until(static () => World.Current.Find<GSMissionLayerCanvas>() != null);
        World.Current.Find<GSMissionLayerCanvas>()!.Toggle();
    }
}

/// <summary>The player has drawn the map aside.</summary>
public sealed class ShipOutOfSight : MapScenario
{
    protected override void Continue()
    {
        GalaxySceneView.Instance!.SystemNodeDeselected();
        Map.view.LookAt(new(900, -300));
    }
}

/// <summary>A member at Slipway, whose gift is waiting for a tap.</summary>
public sealed class GiftAtStar : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        Place(Slipway);
        FeatureManager.enableAutoCollectExplorationGift = false;
        UserManager.Instance.user.VipExpiryDate = SharedManager.CurrentTime().AddDays(9);
        UserManager.Instance.user.CompletedMissionDesignIds = [MissionDesign.First];
    }
}

public sealed class OnTheWay : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        Ship.OriginStarSystemId = Rustbelt;
        Ship.OriginNextStarSystemId = Haven;
        Ship.FromStarSystemId = Rustbelt;
        Ship.NextStarSystemId = Haven;
        Ship.DestinationStarSystemId = Greenhouse;
        Ship.NextStarSystemArrivalDate = SharedManager.CurrentTime().AddSeconds(174);
    }

    protected override void Continue()
    {
        GalaxySceneView.Instance!.SystemNodeDeselected();
        Map.PanToShip();
        GalaxySceneView.Instance.voyage.PlayerShipSelected();
    }
}

public sealed class Exploring : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        Place(Lantern);
        Ship.NextStarSystemArrivalDate = SharedManager.CurrentTime();
    }
}

/// <summary>The star is known by now: what it brings is shown over the map.</summary>
public class StarExplored : MapScenario
{
    protected virtual int Star => Slipway;

    protected override void Continue() =>
        GalaxySceneView.Instance!.voyage.explorationGiftDetailUI.Make<GSGiftBoxDetailPanel>(Hud.foreLayer)
            .UpdateRewardInfo(GalaxyManager.GetStarSystemDesignById(Star),
                [.. SharedManager.ParseRewardStrings("mineral:500|vorazir:5")]);
}

public sealed class StarHalfExplored : StarExplored
{
    protected override int Star => Lantern;
}

/// <summary>The situations in the world now, and more about one of them.</summary>
public sealed class SituationsNow : MapScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        var now = SharedManager.CurrentTime();
        SituationManager.Instance.ClearSituationData();
        foreach (var (id, design) in ((int, int)[])[(1, 1), (2, 2), (3, 21001)])
            SituationManager.Instance.ParseSituation(new Situation
            {
                SituationId = id, SituationDesignId = design, FromDate = now, EndDate = now.AddHours(id * 4),
                RemainingCount = 1
            }.Serialize());
    }

    protected override void Continue()
    {
        GalaxySceneView.Instance!.SystemNodeDeselected();
        World.Current.FindAll<SituationTimerButton>()[1].ShowInfoButtonClicked();
    }
}

/// <summary>The most that there can be: every star, 60 markers, 20 of them ships.</summary>
public class GalaxyMapFull : MapScenario
{
    private const int Markers = 60, Ships = 20;

    protected override void Prepare()
    {
        base.Prepare();
        var stars = DesignTables.StarSystems.All;
        Ship.UserStarSystems = [.. stars.Select(static star => new QVUserStarSystem
        {
            UserStarSystemId = star.StarSystemId, StarSystemId = star.StarSystemId, ExplorationPercentage = 100
        })];
        var (links, now) = (DesignTables.StarSystemLinks.All, SharedManager.CurrentTime());
        var map = GalaxyManager.Instance.galaxyMap;
        map.ClearAllGalaxyMarkers();
        for (var i = 0; i < Markers; i++)
        {
            var isShip = i < Ships;
            var link = links[i % links.Count];
            var star = stars[i % stars.Count].StarSystemId;
            map.AddMarker(new QVSystemMarker
            {
                StarSystemMarkerId = i + 1, MarkerType = isShip ? MarkerType.NPCShip : MarkerType.Mining,
                Title = $"Marker {i}", MarkerFlags = (int)MarkerFlag.DisplayOnSystemInfo, TravelTimeMultiplier = 100,
                OriginStarSystemId = link.FromStarSystemId, OriginNextStarSystemId = link.ToStarSystemId,
                FromStarSystemId = link.FromStarSystemId,
                NextStarSystemId = isShip ? link.ToStarSystemId : star,
                DestinationStarSystemId = isShip ? link.ToStarSystemId : star,
                NextStarSystemArrivalDate = isShip ? now.AddSeconds(link.TravelTime / 2.0) : now,
                ExpiryDate = now.AddDays(1), LastUpdateDate = now,
                SpriteId = SpriteDesign.ByKey(isShip ? "ship.steel.3.mini" : "MineProbeReadyMarker")?.SpriteId ?? 0,
            });
        }
    }

    protected override void Continue() => GalaxySceneView.Instance!.SystemNodeDeselected();
}
