using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Markers and the ships of those that fly.</summary>
public sealed partial class StarMap
{
    /// <summary>Players with smaller ships see no others on the map.</summary>
    private const int MinLevelForShips = 3;

    private static readonly Color DefaultFrame = Color.Of(0, 183, 255), MiningFrame = Color.Of(58, 255, 139);

    private double sinceCheck;

    public static bool Shows(QVSystemMarker marker) =>
        !marker.IsGalaxyShipMarker || CurrentPlayer.Instance.ShipLevel >= MinLevelForShips;

    /// <summary>Loads the pictures of the markers first, if the device doesn't have them yet.</summary>
    public void CreateAndUpdateMarkers(IReadOnlyCollection<QVSystemMarker> markers)
    {
        var files = new HashSet<int>();
        foreach (var marker in markers) AssetDownloadHelper.ExtractFileIds(files, marker);
        AlertController.StartAssetDownload(files, endAction: _ =>
        {
            if (!this.IsAlive()) return;
            foreach (var marker in markers)
            {
                if (marker.IsStillThere) CreateGalaxyMarker(marker);
                else Remove(marker.StarSystemMarkerId);
            }
            ShowInLists();
        });
    }

    /// <summary>The star's display and the list beside the map also show what is here.</summary>
    private static void ShowInLists()
    {
        View.info.RefreshStar();
        View.RefreshMissionList();
    }

    public void CreateGalaxyMarker(QVSystemMarker marker)
    {
        if (!Shows(marker)) return;
        SpriteDesign? icon = null;
        var frame = marker.MarkerType is MarkerType.MissionObjective or MarkerType.Engagement
            ? Color.White
            : DefaultFrame;
        if (marker is { MarkerType: MarkerType.Mining, IsCompleted: true })
        {
            icon = marker.Rewards.FirstOrDefault()?.GetSpriteForReward();
            frame = MiningFrame;
        }
        if (systemMarkerEntitiesDictionary.TryGetValue(marker.StarSystemMarkerId, out var entity))
            entity.SetQVMarker(marker);
        else entity = MakeMarker(marker);
        entity.buttonClickedAction = () => View.markers.SystemMarkerClicked(entity);
        entity.Initialise(icon, frame, () => Remove(marker.StarSystemMarkerId));
        if (marker.IsGalaxyShipMarker) ShowShip(entity);
        else if (Node(marker.DestinationStarSystemId) is { } node)
        {
            node.AttachObject(entity);
            if (!node.Explorable) Wakeup(node);
        }
    }

    /// <summary>Removes a marker and its ship.</summary>
    public void Remove(int markerId)
    {
        if (markerShipEntitiesDictionary.Remove(markerId, out var ship)) ship.Object.Destroy();
        if (!systemMarkerEntitiesDictionary.Remove(markerId, out var entity)) return;
        foreach (var node in systemNodeEntitiesDictionary.Values) node.UnattachObject(entity);
        QVSDebug.LogWarning($"{entity.Object.Name} is being destroyed");
        entity.Object.Destroy();
    }

    protected override void OnFrame()
    {
        sinceCheck += Clock.Current.Delta;
        if (sinceCheck < 1) return;
        sinceCheck = 0;
        // The dictionary can't change in the loop, and one of each kind a second is enough.
        GalaxyMarkerEntity? ended = null, done = null;
        foreach (var entity in systemMarkerEntitiesDictionary.Values)
        {
            // An expired marker stays while its reward waits to be collected.
            if (entity.SystemMarker is { IsExpired: true } marker
                    && (!marker.IsCompleted || marker.IsCollected || marker.MarkerType == MarkerType.Engagement))
                ended = entity;
            else if (entity.IsOutdated) done = entity;
        }
        ended?.MarkerExpired();
        if (done != null) CreateGalaxyMarker(done.SystemMarker);
        if (ended != null || done != null) ShowInLists();
    }

    private GalaxyMarkerEntity MakeMarker(QVSystemMarker marker)
    {
        var entity = systemMarkerPrefab.Make<GalaxyMarkerEntity>(objectsContainer);
        entity.Object.Name = marker.Title;
        entity.SetQVMarker(marker);
        systemMarkerEntitiesDictionary[marker.StarSystemMarkerId] = entity;
        return entity;
    }

    /// <summary>Shows the ship that a marker stands for, and makes it first if it is new.</summary>
    private void ShowShip(GalaxyMarkerEntity entity)
    {
        var id = entity.SystemMarker.StarSystemMarkerId;
        if (!markerShipEntitiesDictionary.TryGetValue(id, out var ship))
        {
            ship = galaxyShipPrefab.Make<GalaxyShipEntity>(objectsContainer);
            markerShipEntitiesDictionary[id] = ship;
            ship.Init(ship: null, entity, priority: 2);
            ship.buttonClickedAction = () => View.voyage.NPCShipSelected(ship);
            ship.arriveAction = () => View.voyage.NPCShipArrivedAtDestination(ship);
            ship.onSystemTravelPass = View.voyage.OnSystemTravelPassed;
        }
        ship.UpdateUI();
        ship.RefreshPath();
    }
}
