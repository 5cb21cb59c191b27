using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a tap on a marker does, and the button of its line in the star's list.</summary>
public sealed partial class MarkerActions : MapPart
{
    /// <summary>Markers that are being collected: tapping one again does nothing.</summary>
    private readonly HashSet<int> collecting = [];

    public void SystemMarkerClicked(GalaxyMarkerEntity entity)
    {
        var marker = entity.SystemMarker;
        switch (marker.MarkerType)
        {
            case MarkerType.Mining when marker.IsCompleted: CollectMarker(marker); break;
            // Ore that the ship can't reach would be paid for in vain.
            case MarkerType.Mining when Ship?.HasValidPathToStarSystem(marker.NextStarSystemId) == true:
                RushMarker(marker);
                break;
            case MarkerType.Engagement: GetEngagement(marker.EngagementId); break;
            case MarkerType.NPCShip or MarkerType.MerchantShip when !marker.IsCompleted:
                InspectMarker(marker);
                if (marker.IsWaitingForTravelCooldown || !marker.IsTraveling)
                    Choose(marker.IsWaitingForTravelCooldown ? marker.OriginStarSystemId : marker.NextStarSystemId,
                        onlyReachable: true);
                break;
            default:
                Choose(marker.NextStarSystemId);
                if (marker.MarkerType == MarkerType.MissionObjective
                        && UserManager.Instance.user.CompletedMissionDesignIds.Contains(marker.MissionDesignId))
                    UpdateEndedMission(marker);
                break;
        }
    }

    /// <summary>Shows the war that a marker is about.</summary>
    /// <param name="errorAction">Makes the caller's button work again, even after a success.</param>
    public void ViewMarker(QVSystemMarker marker, Action? errorAction = null) =>
        GetEngagement(marker.EngagementId, errorAction);

    public void InspectMarker(QVSystemMarker marker, Action? errorAction = null)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (!marker.IsGalaxyShipMarker
                || !Map.map.markerShipEntitiesDictionary.TryGetValue(marker.StarSystemMarkerId, out var ship))
            return;
        MenuPanelController.Open<MarkerInfoMenuPanel>(panel =>
        {
            panel.markerShipEntity = ship;
            panel.closeAction = errorAction;
            panel.interactAction = () =>
            {
                errorAction?.Invoke();
                InterceptMarker(ship.ShipMarker.SystemMarker);
            };
        });
    }

    /// <summary>
    /// Trades or fights. If the ship isn't there, it shows the star, so that the player can fly there.
    /// </summary>
    public void InterceptMarker(QVSystemMarker marker)
    {
        if (Ship == null) return;
        if (!IsAt(marker)) View.selection.SystemTextLinkClicked(marker.NextStarSystemId);
        else if (marker.MarkerType == MarkerType.NPCShip) View.matches.StartInterception(marker);
        else if (marker.MarkerType == MarkerType.MerchantShip
            && Map.map.markerShipEntitiesDictionary.TryGetValue(marker.StarSystemMarkerId, out var trader))
            MenuPanelController.Open<GalaxyMerchantMenuPanel>(panel => panel.markerShipEntity = trader);
    }

    public void CollectMarker(QVSystemMarker marker, Action? errorAction = null)
    {
        if (!IsAt(marker))
        {
            errorAction?.Invoke();
            InterceptMarker(marker);
            return;
        }
        RewardHelper.ProcessResourceGroup(marker.Rewards, acceptPartialLosses: true, out var lost, out var full);
        if (full == 0) Collect();
        else if (full < marker.Rewards.Count)
        {
            AlertController.ShowOptionPanel("Not enough storage".Translate(),
                "You don't have enough storage to collect all rewards. You will lose some of the rewards permanently. Are you sure you want to continue?".Translate(),
                yes =>
                {
                    if (yes) Collect();
                    else errorAction?.Invoke();
                });
        }
        else
        {
            AlertController.ShowAlert("Storage Full".Translate(), lost);
            errorAction?.Invoke();
        }

        void Collect()
        {
            var id = marker.StarSystemMarkerId;
            if (!collecting.Add(id)) return;
            var got = new List<int>();
            GalaxyManager.Instance.CollectMarker(id, (returned, error) =>
            {
                collecting.Remove(id);
                MarkerCollected(returned, got, error);
            }, got.AddRange);
        }
    }

    public void RushMarker(QVSystemMarker marker, Action? cancelAction = null)
    {
        var cost = SharedManager.RushPrice(Math.Max(0, marker.CompletionTimeRemaining), Haste.Mining)
            .ToVorazirObject();
        if (cost.quantity < 1)
        {
            RushMarkerConfirmed(marker, cost, cancelAction);
            return;
        }
        var title = marker.Title.Translate();
        AlertController.ShowOptionPanel("Rush {0}".Filled(title),
            "Speed up {0} for {1} {2}?".Filled(title, cost.Written, cost.GetRewardName()), yes =>
            {
                if (yes) RushMarkerConfirmed(marker, cost, cancelAction);
                else cancelAction?.Invoke();
            });
    }

    /// <summary>Shows markers as the server reports them, on the map and beside their star.</summary>
    public void MarkersUpdated(QVServerMessage? error, List<QVSystemMarker> returned)
    {
        if (error != null)
        {
            Fail(error);
            return;
        }
        // The player may have left the map for another scene.
        if (IsDestroyed) return;
        Map.CreateAndUpdateMarkers(returned);
        View.info.RefreshSystemInfoPanel();
    }

    private void RushMarkerConfirmed(QVSystemMarker marker, QVResourceGroup cost, Action? cancelAction)
    {
        if (PaymentHelper.CurrencyLackAmount(cost) > 0)
        {
            SharedManager.ShowInsufficientVorazirDialogue(cost);
            cancelAction?.Invoke();
            return;
        }
        View.voyage.DeselectSelectionMenu();
        GalaxyManager.Instance.SpeedUpMining(marker.StarSystemMarkerId, MarkersUpdated);
    }

    /// <param name="got">How much of each reward arrived. Those beyond the end of the list arrived in full.</param>
    private void MarkerCollected(List<QVSystemMarker> returned, List<int> got, QVServerMessage? error)
    {
        if (error != null)
        {
            Fail(error);
            return;
        }
        var rewards = returned.Where(static marker => marker.IsCollected).SelectMany(static marker => marker.Rewards)
            .Select((reward, i) => (Reward: reward, Got: i < got.Count ? got[i] : reward.quantity)).ToList();
        var came = Lines(rewards.Select(static entry => (entry.Reward, entry.Got)));
        var lost = Lines(rewards.Select(static entry => (entry.Reward, entry.Reward.quantity - entry.Got)));
        if (lost.Length > 0) came += $"\n\n{"There was no room for:".Translate()}\n{lost}";
        if (rewards.Count > 0) AlertController.ShowAlert("You have received:".Translate(), came);
        HomeScene.characterInventoryUpdated = true;
        HomeScene.roomInventoryUpdated = true;
        HomeScene.itemInventoryUpdated = true;
        if (IsDestroyed) return;
        Map.CreateAndUpdateMarkers(returned);
        View.UpdateAllResourcePanels();
        View.RefreshMissionList();
        View.RefreshMissionPanel();
    }

    private static string Lines(IEnumerable<(QVResourceGroup Reward, int Count)> goods) =>
        string.Join('\n', goods.Where(static entry => entry.Count > 0)
            .Select(static entry => string.Create(CultureInfo.InvariantCulture,
                $"<color=lime>{entry.Reward.GetRewardName()}</color> x<color=yellow>{entry.Count}</color>")));

    /// <summary>
    /// The game's own marker, whose id is negative, is gone with its mission; the server is asked about others.
    /// </summary>
    private void UpdateEndedMission(QVSystemMarker marker)
    {
        if (marker.StarSystemMarkerId > 0)
        {
            GalaxyManager.Instance.CheckMarker(marker.StarSystemMarkerId, MarkersUpdated);
            return;
        }
        GalaxyManager.Instance.galaxyMap.RemoveMarker(marker.StarSystemMarkerId);
        Map.map.Remove(marker.StarSystemMarkerId);
    }

    private static bool IsAt(QVSystemMarker marker) =>
        Ship is { IsTraveling: false } own && own.DestinationStarSystemId == marker.NextStarSystemId;

    private static void Choose(int star, bool onlyReachable = false)
    {
        if (Map.map.Node(star) is { } node && (!onlyReachable || Ship?.HasValidPathToStarSystem(star) == true))
            View.SystemNodeClicked(node);
    }
}
