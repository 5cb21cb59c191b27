using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Builds the map, shows it, and shows what moves the whole of it: the ship's jump, the alarm.</summary>
public sealed class MapViews : MapPart
{
    private const float PanTime = 0.5f;

    /// <summary>How far to the right of the middle the ship is, as a fraction of the window.</summary>
    private const float Aside = 1 / 7f;

    /// <summary>Taps that hit nothing else fall on it, and every drag pans.</summary>
    public PointerEvents behindAll = null!;

    public void TransitionedFromMainScene()
    {
        View.SetUILayerState(isUsable: true);
        HomeViews.PlayMusic();
        Map.map.Refresh();
        Map.map.CreateAndUpdateMarkers(GalaxyManager.Instance.galaxyMap.GetAllSystemMarkers());
        View.UpdateAllResourcePanels();
        View.RefreshMissionList();
        // The map sleeps while it isn't seen, and may have missed that the ship left or arrived.
        if (Ship is { IsTraveling: true }) View.voyage.OnShipStartTravelling();
        else View.voyage.DestroyPlayerTravelBeam();
        if (GalaxySceneController.returnEngagement is not { } war) return;
        GalaxySceneController.returnEngagement = null;
        View.markers.GetEngagement(war.EngagementId);
    }

    /// <param name="endAction">Called at once, while the view is still on its way.</param>
    public void PanToShip(Action? endAction)
    {
        if (Map.playerShipEntity.OrNull() is { } ship)
        {
            var aside = new Vector2(Screen.Current.Width * Aside, 0);
            Map.view.PanTo(ship.Place - Map.view.ToWorld(aside) + Map.view.ToWorld(Vector2.Zero), PanTime);
        }
        endAction?.Invoke();
    }

    /// <summary>The ship jumps to its star at once; the caller tells the server.</summary>
    public void RushTravel()
    {
        if (Map.playerShipEntity.OrNull() is not { } ship || Ship is not { } record) return;
        record.NextStarSystemArrivalDate = SharedManager.CurrentTime();
        record.RecalculateFromStarSystemId();
        NotificationController.CancelNotification(NotificationType.Travel, identifier: 0);
        ship.Warp();
    }

    public void TriggerAlarm()
    {
        View.SetUILayerState(isUsable: false);
        QuizSceneController.SummonPlayer(this);
    }

    protected override void OnCreated()
    {
        // A drag of the map may begin on a star. Where no object takes it, it would end as a tap on that star.
        Object.Parent!.GetOrAdd<PointerEvents>().On(PointerKind.Drag).Add(this, static _ => { });
        behindAll.On(PointerKind.Click).Add(this, static _ => View.selection.OnFakeSpaceClicked());
    }

    protected override void OnStart()
    {
        Map.map.InitializeGalaxyMap(View.SystemNodeClicked);
        GalaxyManager.Instance.CreateFakeMissionMarkers();
        Map.map.InitializePlayerShip(static () => View.voyage.PlayerShipSelected());
        Map.map.Refresh();
        if (Map.playerShipEntity.OrNull() is not { } ship) return;
        Map.view.LookAt(ship.Place);
        View.hud.PointAtShip(ship);
    }
}
