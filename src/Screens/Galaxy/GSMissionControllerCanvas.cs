using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The chosen star close up: its missions circle it, and below it is the one thing to do.</summary>
public sealed class GSMissionControllerCanvas : Component
{
    private const int maxDisplayingMission = 4;
    private const double FadeTime = 0.15, LeaveTime = 0.35, OpenTime = 0.3;
    private const float HalfTurn = 180;

    public Image shade = null!;

    /// <summary>Everything but the shade. It stays over its star when the map is dragged aside.</summary>
    public SceneObject system = null!;
    public Image light = null!;
    public Image missionPanelBackground = null!;
    public Image star = null!;
    public Image flag = null!;
    [TemplateName("planetContainer")] public OpacityGroup PlanetContainer = null!;
    public List<GSPlanetCanvas> planets = [];
    [TemplateName("explorationGiftController")] public GSExplorationGiftController ExplorationGiftController = null!;
    public GSMissionPanelCanvas panel = null!;

    private SystemNodeEntity node = null!;

    /// <summary>It has begun to close.</summary>
    private bool _close;

    /// <summary>
    /// The pointer is at a planet or its card, or a card is open: then all
    /// planets stand still, or the words would move away from the hand.
    /// </summary>
    public bool IsBeingRead => PointerRouter.Current.Over.OrNull()?.IsBelow(PlanetContainer.Object) == true
        || planets.Exists(static planet => planet is { Object.Active: true, missionPanel.IsOpen: true });

    /// <summary>How far the ring of planets has turned.</summary>
    public float Turned { get; private set; }

    protected override void OnFrame()
    {
        if (!IsBeingRead) Turned += GSPlanetRotate.Turn;
        flag.Object.Active = node.ownerIcon.Object.Active;
        flag.Color = node.ownerIcon.Color;
    }

    public void StartWithStarsystem(SystemNodeEntity chosen)
    {
        if (node != chosen)
        {
            node = chosen;
            star.SetImageSprite(chosen.LargePicture ?? chosen.Design.IconSprite);
            light.SetImageSprite(chosen.Cloud);
            missionPanelBackground.SetImageSprite(SpriteDesign.ByKey("StarSystemPanel"));
            light.Object.LocalScale = Vector3.One;
            light.Object.ScaleTo(new Vector3(2, 2, 1), OpenTime).With(Ease.QuadOut);
        }
        MissionManager.Instance.GetValidMissionsForSystem(chosen.Id,
            new(Object, (missions, _, _, _) => ShowInOrder(chosen.Id, missions ?? [])), revert: false);
        if (!FeatureManager.enableAutoCollectExplorationGift)
            ExplorationGiftController.StartWithStarSystemId(chosen.Id);
        panel.OnSystemNodeSelected(chosen);
    }

    public void OnExplorationUpdated()
    {
        if (_close) return;
        foreach (var planet in planets)
        {
            if (planet.Object.Active) planet.OnExplorationUpdated();
        }
        ExplorationGiftController.OnExplorationUpdated(GalaxyManager.GetStarSystemExploredPercentage(node.Id));
        panel.Refresh();
    }

    public void CloseCards()
    {
        foreach (var planet in planets)
        {
            if (planet.missionPanel.IsOpen) planet.missionPanel.Toggle();
        }
    }

    /// <param name="scale">The farther the map was dragged away, the smaller.</param>
    public void Follow(float scale)
    {
        if (_close || Canvas.RootOf(Object) is not { } canvas) return;
        var place = canvas.FromWorld(GalaxySceneController.Instance!.gameCamera, node.Object.Position);
        system.LocalPosition = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), 0);
        system.LocalScale = new Vector3(scale, scale, 1);
    }

    public void Close()
    {
        if (_close) return;
        _close = true;
        shade.CatchesPointer = false;
        Object.GetOrAdd<OpacityGroup>().CatchesPointer = false;
        shade.FadeTo(0, LeaveTime);
        PlanetContainer.FadeTo(0, FadeTime).Then(() =>
        {
            system.TurnTo(HalfTurn, LeaveTime);
            system.ScaleTo(Vector3.Zero, LeaveTime).Then(Object.Destroy);
        });
    }

    /// <summary>
    /// Missions that can be played now come first, then those that wait until more of the star is explored. Where these
    /// leave planets free, missions for which the ship is still too small follow.
    /// </summary>
    private void ShowInOrder(int starSystemId, List<MissionDesign> missions)
    {
        var explored = GalaxyManager.GetStarSystemExploredPercentage(starSystemId);
        List<MissionDesign> ordered = [.. missions.OrderBy(mission => mission.ExplorationPercentage > explored)];
        if (ordered.Count >= maxDisplayingMission) SetActivePlanet(ordered);
        else
        {
            MissionManager.Instance.GetValidMissionsForSystem(starSystemId, new(Object, (later, _, _, _) =>
                SetActivePlanet([.. ordered, .. later ?? []])), revert: true);
        }
    }

    private void SetActivePlanet(List<MissionDesign> ordered)
    {
        for (var i = 0; i < planets.Count; i++)
        {
            planets[i].Object.Active = i < ordered.Count;
            if (i < ordered.Count) planets[i].StartWithMissionDesign(ordered[i]);
        }
    }
}
