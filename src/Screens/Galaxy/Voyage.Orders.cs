/*
 * Opens and closes the small menu over a ship that is under way, and lays and removes the beams
 * along its route. A tap comes in through PlayerShipSelected or NPCShipSelected, and both call
 * Toggle, which closes whatever was open before it opens the menu for the tapped ship.
 * currentSelectedShipEntity holds the ship whose menu is open and is null once it is closed. The
 * player's beams belong to the journey and outlast the menu, while those of another ship go with
 * it.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The orders below a ship that is under way, and the lights along its route.</summary>
public sealed partial class Voyage
{
    private static readonly Color Present = new(0, 1, 0), Beyond = new(0, 1, 1),
        Others = Color.Of(232, 106, 160);

    /// <summary>Follows the ship whose orders are open.</summary>
    public FollowTargetUI selectionMenu = null!;
    public SceneObject selectionMenuTravelPanel = null!;
    public CostButton selectionMenuTravelRushButton = null!;
    public Button selectionMenuTravelCancelButton = null!;
    public SceneObject selectionMenuNPCPanel = null!;

    /// <summary>
    /// Kept apart because they end at different times: closing the menu clears the second list and
    /// leaves the first.
    /// </summary>
    private readonly List<GSBeam> playerTravelBeams = [], markerTravelBeams = [];
    private GalaxyShipEntity? currentSelectedShipEntity;

    /// <summary>Whether a ship's orders are open: they take the place of its time.</summary>
    public bool HasOpenOrders(GalaxyShipEntity ship) => currentSelectedShipEntity == ship;

    public void PlayerShipSelected()
    {
        if (Ship is not { } ship || Map.playerShipEntity.OrNull() is not { } entity) return;
        // A ship at rest has no orders, so the tap counts as one on the star it is at.
        if (!ship.IsTraveling)
        {
            if (Map.map.Node(ship.DestinationStarSystemId) is { } node) View.SystemNodeClicked(node);
            return;
        }
        if (!Toggle(entity, selectionMenuTravelPanel)) return;
        ship.RecalculateFromStarSystemId();
        // Cancelling ends the journey at the next star. On the last leg that is the destination
        // already, so the button would change nothing and is hidden.
        selectionMenuTravelCancelButton.Object.Active = ship.DestinationStarSystemId != ship.NextStarSystemId;
        selectionMenuTravelRushButton.Object.Active = CanShowRushTravel(ship);
        if (!selectionMenuTravelRushButton.Object.Active) return;
        var price = TravelPrice(ship);
        // A price of 0 gets past CanShowRushTravel only with galaxyFreeRush on.
        if (price.quantity > 0)
            selectionMenuTravelRushButton.ShowCost(price, PaymentHelper.CurrencyLackAmount(price) == 0,
                "Rush".Translate());
        else selectionMenuTravelRushButton.ShowText("Free Rush".Translate());
    }

    public void NPCShipSelected(GalaxyShipEntity ship)
    {
        if (!ship.IsTravelling)
        {
            View.markers.SystemMarkerClicked(ship.ShipMarker);
            return;
        }
        // Toggle has just emptied the list, so the beams of two ships never mix. On a closing tap
        // it returns false and none are laid.
        if (Toggle(ship, selectionMenuNPCPanel))
            markerTravelBeams.AddRange(Map.map.Beams(ship.currentPath, Others, Others));
    }

    public void NPCShipArrivedAtDestination(GalaxyShipEntity ship)
    {
        if (ship == currentSelectedShipEntity) DeselectSelectionMenu();
        View.info.ShipCame(ship.Traveler);
    }

    /// <summary>A ship has passed a star, which changes the list of the nearest missions.</summary>
    public void OnSystemTravelPassed(GalaxyShipEntity ship)
    {
        if (ship == Map.playerShipEntity) CreatePlayerTravelBeamEffect();
        View.info.ShipCame(ship.Traveler);
        View.RefreshMissionList();
    }

    public void DeselectSelectionMenu()
    {
        selectionMenu.Object.Active = false;
        currentSelectedShipEntity = null;
        Clear(markerTravelBeams);
    }

    public void CreatePlayerTravelBeamEffect()
    {
        // The old beams go first, so repeated calls don't pile up, and a ship at rest ends up with
        // none.
        DestroyPlayerTravelBeam();
        if (Map.playerShipEntity.OrNull() is { IsTravelling: true } ship)
            playerTravelBeams.AddRange(Map.map.Beams(ship.currentPath, Present, Beyond));
    }

    public void DestroyPlayerTravelBeam() => Clear(playerTravelBeams);

    private void InspectGalaxyMarkerClicked()
    {
        if (currentSelectedShipEntity.OrNull() is { } ship)
            View.markers.InspectMarker(ship.ShipMarker.SystemMarker);
    }

    /// <summary>Opens a ship's orders; a second tap closes them. True when they are open now.</summary>
    private bool Toggle(GalaxyShipEntity ship, SceneObject orders)
    {
        // Read before DeselectSelectionMenu sets the field to null. After that a second tap would
        // look like a first.
        var isOpen = ship == currentSelectedShipEntity;
        View.SystemNodeDeselected();
        DeselectSelectionMenu();
        if (isOpen) return false;
        SoundManager.Instance.PlaySound("Click.ogg");
        currentSelectedShipEntity = ship;
        selectionMenu.target = ship.Object;
        selectionMenu.Object.Active = true;
        selectionMenuTravelPanel.Active = orders == selectionMenuTravelPanel;
        selectionMenuNPCPanel.Active = orders == selectionMenuNPCPanel;
        // The default is a zero vector, so the menu grows from nothing to full size.
        selectionMenu.Object.LocalScale = default;
        selectionMenu.Object.ScaleTo(Vector3.One, seconds: 0.1);
        return true;
    }

    private static void Clear(List<GSBeam> beams)
    {
        // Emptying the list alone would leave the beams on the map with nothing to remove them by.
        beams.ForEach(static beam => beam.Object.Destroy());
        beams.Clear();
    }
}
