using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The stars of the map and everything that rests or flies there. Stars and links are made once, markers and ships come
/// and go.
/// </summary>
public sealed partial class StarMap : MapPart
{
    /// <summary>Units of the map for one of a design's coordinates.</summary>
    private const float Unit = 6;

    /// <summary>
    /// The most by which stars are enlarged from afar, and the distance from which ships are too small to show their
    /// times.
    /// </summary>
    private const float MaxStarScale = 2, MaxDistanceForTimes = 1.75f;

    public SceneObject linksContainer = null!;
    public SceneObject nodesContainer = null!;
    public SceneObject objectsContainer = null!;
    public Template systemNodePrefab = null!;
    public Template systemLinkPrefab = null!;
    public Template systemMarkerPrefab = null!;
    public Template galaxyShipPrefab = null!;
    public Template beamPrefab = null!;

    public Dictionary<int, SystemNodeEntity> systemNodeEntitiesDictionary { get; } = [];
    public Dictionary<int, SystemLinkEntity> systemLinkEntitiesDictionary { get; } = [];

    /// <summary>The player's ship has the marker 0.</summary>
    public Dictionary<int, GalaxyMarkerEntity> systemMarkerEntitiesDictionary { get; } = [];
    public Dictionary<int, GalaxyShipEntity> markerShipEntitiesDictionary { get; } = [];

    /// <summary>The map is near enough for the times of ships to be read.</summary>
    [NotCopied] public bool IsNear { get; private set; }

    /// <summary>Null until the map is built.</summary>
    [NotCopied] public GalaxyShipEntity? playerShipEntity { get; private set; }

    public SystemNodeEntity? Node(int starSystemId) => systemNodeEntitiesDictionary.GetValueOrDefault(starSystemId);

    public void InitializeGalaxyMap(Action<SystemNodeEntity> starTapped)
    {
        foreach (var star in DesignTables.StarSystems.All)
        {
            if (star.HasFlags(StarSystemFlags.Disabled) || Node(star.StarSystemId) != null) continue;
            var node = systemNodePrefab.Make<SystemNodeEntity>(nodesContainer);
            node.Object.Name = $"{star.StarSystemTitle}-{star.StarSystemId}";
            node.Object.LocalPosition = new Vector3(star.X, star.Y, star.Z) * Unit;
            node.Initialise(star, starTapped);
            systemNodeEntitiesDictionary[star.StarSystemId] = node;
        }
        foreach (var link in DesignTables.StarSystemLinks.All)
        {
            if (Node(link.FromStarSystemId) is not { } from || Node(link.ToStarSystemId) is not { } to) continue;
            var way = systemLinkPrefab.Make<SystemLinkEntity>(linksContainer);
            way.SetSystemLink(link, from, to);
            systemLinkEntitiesDictionary[link.StarSystemLinkId] = way;
        }
        var places = systemNodeEntitiesDictionary.Values.Select(static node => node.Place).DefaultIfEmpty().ToList();
        Map.view.Frame(new(places.Min(static p => p.X), places.Min(static p => p.Y)),
            new(places.Max(static p => p.X), places.Max(static p => p.Y)));
    }

    /// <summary>Makes the player's own ship, with the marker that stands for it while it rests.</summary>
    public void InitializePlayerShip(Action tapped)
    {
        if (Ship is not { } ship) return;
        var marker = MakeMarker(new QVSystemMarker
        {
            DestinationStarSystemId = ship.DestinationStarSystemId, NextStarSystemId = ship.DestinationStarSystemId
        });
        marker.Initialise(ship.ShipDesign?.MiniShipSprite, DefaultFrame, destroyAction: null);
        marker.buttonClickedAction = tapped;
        playerShipEntity = galaxyShipPrefab.Make<GalaxyShipEntity>(objectsContainer);
        playerShipEntity.Init(ship, marker, priority: 0);
        playerShipEntity.buttonClickedAction = tapped;
        playerShipEntity.onSystemTravelPass = View.voyage.OnSystemTravelPassed;
        playerShipEntity.RefreshPath();
    }

    /// <summary>
    /// Names stay as large in the window as they are close up, and so do stars as long as they don't crowd the map.
    /// </summary>
    /// <param name="distance">How many times smaller everything is than close up.</param>
    public void ShowFrom(float distance)
    {
        IsNear = distance < MaxDistanceForTimes;
        foreach (var node in systemNodeEntitiesDictionary.Values)
            node.Enlarge(Math.Clamp(distance, 1, MaxStarScale), Math.Max(1, distance));
    }

    /// <summary>Shows stars and links as they are known now.</summary>
    public void Refresh()
    {
        foreach (var link in systemLinkEntitiesDictionary.Values)
        {
            link.Refresh();
            if (!link.Object.Active) continue;
            link.Node1.Explorable = true;
            link.Node2.Explorable = true;
        }
        foreach (var node in systemNodeEntitiesDictionary.Values)
            node.UpdateDisplayFromExplorationProgress(GalaxyManager.GetStarSystemExploredPercentage(node.Id));
        foreach (var ship in markerShipEntitiesDictionary.Values) ship.UpdateVisibility();
        ShowMissions();
    }

    /// <summary>Stars where missions are waiting shine in the missions' colour.</summary>
    public void ShowMissions()
    {
        var missions = MissionManager.Instance.GetAllValidMissions()
            .FindAll(static mission => mission.MissionType != MissionDesignType.Exploration)
            .ToLookup(static mission => mission.StarSystemId);
        foreach (var node in systemNodeEntitiesDictionary.Values) node.SetStarColour(missions[node.Id].LastOrDefault());
    }

    /// <summary>Makes a star explorable although no link leads to it yet: something is waiting there.</summary>
    public void Wakeup(SystemNodeEntity node)
    {
        node.Explorable = true;
        node.UpdateDisplayFromExplorationProgress(GalaxyManager.GetStarSystemExploredPercentage(node.Id));
    }

    /// <summary>Lights along a journey, the current link in another colour.</summary>
    public List<GSBeam> Beams(GalaxyPath journey, Color present, Color later)
    {
        var beams = new List<GSBeam>();
        var leg = journey.At(SharedManager.CurrentTime());
        foreach (var (from, to) in journey.Path.Zip(journey.Path.Skip(1)))
        {
            if (Node(from) is not { } start || Node(to) is not { } end) continue;
            var beam = beamPrefab.Make<GSBeam>(linksContainer);
            beam.StartFromPosToPos(start.Place, end.Place, (from, to) == (leg.From, leg.To) ? present : later);
            beams.Add(beam);
        }
        return beams;
    }
}
