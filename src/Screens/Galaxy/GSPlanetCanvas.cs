using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A planet of the chosen star, with the card of its mission.</summary>
public sealed class GSPlanetCanvas : Component
{
    private static readonly Color Dark = Color.Of(106, 118, 144);

    public Image planet = null!;
    [TemplateName("backgroundLock")] public SceneObject BackgroundLock = null!;
    public GSMissionLayerCanvas missionPanel = null!;

    private MissionDesign? mission;

    public void StartWithMissionDesign(MissionDesign design)
    {
        var isSame = mission?.MissionDesignId == design.MissionDesignId;
        mission = design;
        planet.SetImageSprite(design.Metadata?.PlanetSprite ?? GalaxyManager.GetStarSystemDesignById(
            design.StarSystemId)?.IconSprite ?? SpriteDesign.ByKey("StarSystemsIcon_Proxima01"));
        // A refresh must not send a planet on its way again.
        if (isSame)
        {
            missionPanel.ShowAttempts();
            OnExplorationUpdated();
            return;
        }
        missionPanel.Object.Active = false;
        missionPanel.StartWith(design);
        OnExplorationUpdated();
        var way = Object.Get<GSPlanetRotate>()!;
        way.Pause(pause: false);
        way.InitAnimation(() =>
        {
            missionPanel.Object.Active = true;
            // A lesson points at the planet of the first mission, so that one stands still.
            way.Pause(TutorialManager.tutorialing && design.MissionDesignId == MissionDesign.First);
        });
    }

    public void OnExplorationUpdated()
    {
        missionPanel.OnExplorationUpdated();
        var isLocked = mission?.IsLocked ?? true;
        BackgroundLock.Active = isLocked;
        planet.Color = isLocked ? Dark : Color.White;
    }

    /// <summary>A tap on a locked planet does nothing: only its card says what is missing.</summary>
    private void OnPlanetClicked()
    {
        if (!BackgroundLock.Active) missionPanel.OnPanelClick();
    }
}
