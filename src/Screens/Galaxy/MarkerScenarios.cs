using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A larger ship that meets others on the map.</summary>
public abstract class MarkerScenario : MapScenario
{
    protected const int Trader = 2, Pirate = 3;

    protected override void Prepare()
    {
        base.Prepare();
        Ship.ShipDesignId = 3;
        var trader = GalaxyManager.Instance.galaxyMap.GetMarkerById(Trader)!;
        trader.StarSystemMarkerGeneratorId = 1;
        trader.Description = "Sells what she can't eat.";
        trader.TravelStartDate = SharedManager.CurrentTime().AddHours(1);
        trader.NextStarSystemArrivalDate = SharedManager.CurrentTime().AddHours(2);
        trader.RewardString = "item:60x5|item:62x2|item:377x2|item:376x2|item:71|item:67";
        trader.CostString = "mineral:400|mineral:720|mineral:240|gas:400|vorazir:50|mineral:3200";
        trader.OriginStarSystemId = Haven;
        trader.MetadataString = trader.StarSystemMarkerGenerator!.Metadata;
        var pirate = GalaxyManager.Instance.galaxyMap.GetMarkerById(Pirate)!;
        pirate.Description = "You owe a fee. It is for being late.";
        pirate.RewardString = "mineral:1500";
        pirate.CompletionOriginalValue = 3;
        pirate.CompletionValueRemaining = 3;
        pirate.CompletionValueType = CompletionValueType.Wins;
    }

    protected static GalaxyShipEntity Entity(int marker) => Map.map.markerShipEntitiesDictionary[marker];
}

public sealed class TraderVisited : MarkerScenario
{
    protected override void Continue() =>
        MenuPanelController.Open<GalaxyMerchantMenuPanel>(panel => panel.markerShipEntity = Entity(Trader));
}

/// <summary>All players fight its ships together until their hulls are shot away.</summary>
public sealed class FleetInspected : PirateInspected
{
    protected override void Prepare()
    {
        base.Prepare();
        var fleet = GalaxyManager.Instance.galaxyMap.GetMarkerById(Pirate)!;
        fleet.CompletionValueType = CompletionValueType.Hp;
        fleet.CompletionOriginalValue = 240;
        fleet.CompletionValueRemaining = 180;
        fleet.ShipIds = [1, 2];
        fleet.RequirementString = "shiplevel>=3";
    }
}

public class PirateInspected : MarkerScenario
{
    protected override void Continue()
    {
        GalaxySceneView.Instance!.SystemNodeDeselected();
        GalaxySceneView.Instance.markers.InspectMarker(Entity(Pirate).ShipMarker.SystemMarker);
    }
}

public sealed class EncountersListed : MarkerScenario
{
    protected override void Continue()
    {
        var view = GalaxySceneView.Instance!;
        var list = view.hud.missionListPanel;
        view.SystemNodeDeselected();
        Motion.After(list, 0.1, () => list.hideArrow.GetAbove<Button>()!.Click());
        Motion.After(list, 0.2, () =>
        {
            list.scroller.CellOf(0)?.Get<Button>()!.Click();
            view.SystemNodeDeselected();
            list.titleText.Object.GetAbove<Button>()!.Click();
        });
    }
}

/// <summary>Fleets own two of the stars that the captain knows.</summary>
public sealed class KnownStars : MarkerScenario
{
    protected override void Continue()
    {
        foreach (var (star, owner, badge) in new[]
        {
            (Rustbelt, "The Late Shift", 4), (Slipway, "Friends of the Court", 2)
        })
        {
            GalaxyManager.Instance.StoreStarSystemDetail(new StarSystemDetail
            {
                StarSystemId = star, OwnerType = StarSystemOwnerType.Alliance, OwnerId = badge, OwnerName = owner,
                OwnerIconSpriteId = SpriteDesign.ByKey($"fleet.badge.{badge}")!.SpriteId,
            });
        }
        var view = GalaxySceneView.Instance!;
        var list = view.hud.missionListPanel;
        view.SystemNodeDeselected();
        Motion.After(list, 0.1,
            () => list.selectionDropdownPanel.cellClickedDelegate!((int)MissionListType.StarSystems));
    }
}

public sealed class OpponentOnMap : MarkerScenario
{
    public override int Frames => 700;
    protected override void Continue() => GalaxySceneView.Instance!.StartPvPMatch();
}
