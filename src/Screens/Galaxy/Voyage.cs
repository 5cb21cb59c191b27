using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Sends the player's ship, turns it back, hurries it, and says how long it takes.</summary>
public sealed partial class Voyage : MapPart
{
    /// <summary>The ship was under way when last looked at. Its arrival is still to be noticed.</summary>
    private bool _startTravelling;

    /// <summary>Asks to travel to the chosen star.</summary>
    public void StartRequestToTravel()
    {
        if (View.selection.Selected.OrNull() is not { } target) return;
        if (!CurrentPlayer.Instance.Meets(target.Design.RequirementString))
        {
            SystemSelection.ShowRequirements(target.Design);
            return;
        }
        Go(target.Id, "Initiating travel");
        View.SystemNodeDeselected();
    }

    /// <summary>Ends the journey at the next star, since it can't end between two.</summary>
    public void CancelTravelClicked()
    {
        if (Ship is not { IsTraveling: true } ship) return;
        DeselectSelectionMenu();
        ship.RecalculateFromStarSystemId();
        Go(ship.NextStarSystemId, "Cancelling travel");
    }

    public void RushTravelRequested()
    {
        if (Ship is not { IsTraveling: true } ship) return;
        DeselectSelectionMenu();
        Rush(TravelPrice(ship), "Rush Travel", "Speed up travel for {0} {1}?", RushTravelConfirmed);
    }

    public void RushExplorationClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Ship is not { IsTraveling: false } ship) return;
        Rush(ExplorationPrice(ship), "Rush Exploration", "Speed up exploration for {0} {1}?", RushExplorationConfirmed);
    }

    /// <summary>
    /// Players don't jump to an unknown star. A free jump is offered only where the settings allow it.
    /// </summary>
    public static bool CanShowRushTravel(QVMainShip ship) =>
        GalaxyManager.GetStarSystemExploredPercentage(ship.DestinationStarSystemId) >= 100
            && (FeatureManager.galaxyFreeRush || TravelPrice(ship).quantity > 0);

    /// <summary>A rush that costs nothing is offered only where the settings allow it.</summary>
    public static bool MayRushExploration(QVMainShip ship) =>
        FeatureManager.galaxyFreeRush || ExplorationPrice(ship).quantity > 0;

    private static QVResourceGroup TravelPrice(QVMainShip ship) =>
        SharedManager.RushPrice(ship.NextStarSystemTravelTimeRemaining, Haste.Travel).ToVorazirObject();

    private static QVResourceGroup ExplorationPrice(QVMainShip ship) => SharedManager.RushPrice(
        GalaxyManager.GetStarSystemExplorationTimeRemaining(ship.DestinationStarSystemId), Haste.Exploration)
        .ToVorazirObject();

    protected override void OnFrame()
    {
        if (_startTravelling && Ship is { IsTraveling: false }) OnShipFinishTravelling();
        // The menu may belong to a ship of the map that has vanished on its way.
        if (selectionMenu.Object.Active && !currentSelectedShipEntity.IsAlive()) DeselectSelectionMenu();
    }

    protected override void OnEnabled() => Run(ScheduleAutoCollectExplorationGift());

    private void Go(int star, string waiting)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel(waiting.Translate() + "...");
        GalaxyManager.Instance.GoToSystem(star, StartTravel);
    }

    private void StartTravel(QVServerMessage? error)
    {
        AlertController.HideWaitPanel();
        if (error != null)
        {
            Fail(error);
            return;
        }
        SoundManager.Instance.PlaySound("engine.ogg");
        View.selection.ShowTip(TutorialTip.FirstTravelStarting);
        RemindOfArrival();
        OnShipStartTravelling();
        SelectTarget();
    }

    /// <summary>The ship has left, or the map opens while it is under way.</summary>
    public void OnShipStartTravelling()
    {
        if (Map.playerShipEntity.OrNull() is not { } ship) return;
        _startTravelling = true;
        ship.RefreshPath();
        CreatePlayerTravelBeamEffect();
        View.info.RefreshSystemInfoPanel();
        View.RefreshMissionList();
    }

    private void OnShipFinishTravelling()
    {
        _startTravelling = false;
        DestroyPlayerTravelBeam();
        DeselectSelectionMenu();
        View.UpdateAllResourcePanels();
        View.RefreshMissionList();
        Map.map.Refresh();
        SelectTarget();
    }

    private static void SelectTarget()
    {
        if (Ship is { } ship && Map.map.Node(ship.DestinationStarSystemId) is { } node)
            View.selection.SystemNodeSelected(node);
    }

    private static void RemindOfArrival()
    {
        if (Ship is not { } ship || GalaxyManager.GetStarSystemDesignById(ship.DestinationStarSystemId) is not { } star)
            return;
        NotificationController.SendNotification("Destination Reached".Translate(),
            "You have arrived at {0}.".Filled(star.StarSystemTitle),
            Clock.Current.DeviceUtc.AddSeconds(ship.NextStarSystemTravelTimeRemaining), NotificationType.Travel,
            identifier: 0);
    }

    private static void Rush(QVResourceGroup price, string title, string question, Action confirmed)
    {
        if (price.quantity < 1) confirmed();
        else
        {
            AlertController.ShowOptionPanel(title.Translate(),
                question.Filled(price.Written, price.GetRewardName()),
                () =>
                {
                    if (PaymentHelper.CurrencyLackAmount(price) > 0)
                        SharedManager.ShowInsufficientVorazirDialogue(price);
                    else confirmed();
                });
        }
    }

    /// <summary>The call deducts the price itself.</summary>
    private void RushTravelConfirmed()
    {
        // The ship may have arrived while the player was being asked.
        if (Ship is not { IsTraveling: true }) return;
        GalaxyManager.Instance.SpeedUpTravelling(AlertController.ReloadOnFailure);
        Map.RushTravel();
    }

    private void RushExplorationConfirmed()
    {
        if (Ship is not { } ship
                || GalaxyManager.GetUserStarSystemByStarSystemId(ship.DestinationStarSystemId) is not { } known)
            return;
        SoundManager.Instance.PlaySound("warp_cooldown.ogg");
        GalaxyManager.Instance.SpeedUpExploring(known.UserStarSystemId, error =>
        {
            AlertController.ReloadOnFailure(error);
            View.info.UpdateProgress();
        });
    }
}
