using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The boxes of a star, for worlds where its gifts aren't collected automatically.</summary>
public sealed class GSExplorationGiftController : Component
{
    /// <summary>Boxes that are free.</summary>
    public List<SceneObject> gifts = [];

    private readonly List<MissionDesign> _currentExplorationMissions = [];
    private readonly HashSet<int> _activeExplorationMissions = [];

    public void StartWithStarSystemId(int starId)
    {
        _currentExplorationMissions.Clear();
        _currentExplorationMissions.AddRange(Voyage.Gifts(starId));
        OnExplorationUpdated(GalaxyManager.GetStarSystemExploredPercentage(starId));
    }

    /// <summary>Each gift gets one box, if there is one left.</summary>
    public void OnExplorationUpdated(double explorationProgress)
    {
        foreach (var mission in _currentExplorationMissions)
        {
            if (mission.ExplorationPercentage > explorationProgress) continue;
            var isNew = _activeExplorationMissions.Add(mission.MissionDesignId);
            if (!isNew || gifts.FirstOrDefault() is not { } box) continue;
            gifts.RemoveAt(0);
            box.Active = true;
            box.Get<Button>()!.Interactable = true;
            box.Get<GSExplorationGift>()!.currentMissionDesign = mission;
            box.Get<GSPlanetRotate>()!.InitAnimation(settled: null);
        }
    }

    protected override void OnCreated()
    {
        foreach (var box in gifts) box.Get<GSExplorationGift>()!.clickCallback = GiftSelect;
    }

    /// <summary>Asks for a gift. Its box stays in sight until the server has answered.</summary>
    private void GiftSelect(SceneObject box)
    {
        box.Get<Button>()!.Interactable = false;
        gifts.Add(box);
        GalaxySceneView.Instance!.voyage.ExplorationGiftClicked(box);
    }
}
