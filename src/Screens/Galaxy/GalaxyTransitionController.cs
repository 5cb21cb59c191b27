using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads from the ship to the map of the stars and back.</summary>
public sealed class GalaxyTransitionController : TempSingleton<GalaxyTransitionController>
{
    private const float FlyTime = 0.2f, CoverTime = 0.1f, CoverDelay = 0.05f;

    /// <summary>
    /// How much nearer things are at the far end of the flight. On the way to the map both the ship and the map shrink,
    /// on the way back both grow.
    /// </summary>
    private const float ShipAway = 1 / 3f, MapAway = 3;

    /// <summary>Covers the window while the views change.</summary>
    public Image transitionBlocker = null!;

    private bool isToggeling;

    /// <summary>The map is shown, or will be in a moment.</summary>
    public bool IsGalaxyMapVisible { get; set; }

    private static MainSceneController Home => MainSceneController.Instance!;

    /// <summary>Changes between the ship and the map.</summary>
    public void ToggleTransition()
    {
        if (isToggeling) return;
        isToggeling = true;
        GuideController.guideDisabled = true;
        GuideController.Instance.EndGuide();
        IsGalaxyMapVisible = !IsGalaxyMapVisible;
        if (IsGalaxyMapVisible) TutorialManager.HideTutorialElements();
        Run(Change());
    }

    /// <summary>Does something that needs the ship in sight: from the map the view first goes there.</summary>
    public static void AtTheShip(Action act)
    {
        if (Instance.OrNull() is not { IsGalaxyMapVisible: true } map)
        {
            act();
            return;
        }
        map.ToggleTransition();
        map.Run(map.ActOnceThere(act));
    }

    /// <summary>Hides everything that belongs to the map while an opponent is looked at, and brings it back.</summary>
    public static void SetUILayerVisibility(bool isVisible)
    {
        foreach (var layer in (OpacityGroup[])
        [
            MainSceneUIManager.Instance!.uiLayer.GetOrAdd<OpacityGroup>(), GalaxySceneView.Instance!.uiLayer
        ])
        {
            layer.Interactable = isVisible;
            layer.CatchesPointer = isVisible;
            layer.FadeTo(isVisible ? 1 : 0, isVisible ? 0.5 : 0.15);
        }
    }

    private IEnumerator<Wait> ActOnceThere(Action act)
    {
        yield return Wait.Until(() => !isToggeling);
        act();
    }

    private IEnumerator<Wait> Change()
    {
        transitionBlocker.Object.Active = true;
        transitionBlocker.Alpha = 0;
        if (IsGalaxyMapVisible) Home.view.Fly(isIn: false, ShipAway, FlyTime);
        else GalaxySceneController.Instance!.view.Fly(isIn: false, MapAway, FlyTime);
        transitionBlocker.FadeTo(1, CoverTime, CoverDelay);
        yield return Wait.Seconds(FlyTime);
        if (IsGalaxyMapVisible)
        {
            Home.TransitionedToGalaxyScene();
            // The map's components start in the next frame, and must have done so before they are used.
            yield return Wait.Frame;
            GalaxySceneController.Instance!.TransitionedFromMainScene();
            GalaxySceneController.Instance!.view.Fly(isIn: true, MapAway, FlyTime);
        }
        else
        {
            Home.TransitionedFromGalaxyScene();
            Home.view.Fly(isIn: true, ShipAway, FlyTime);
        }
        isToggeling = false;
        transitionBlocker.FadeTo(0, CoverTime);
        yield return Wait.Seconds(CoverTime);
        transitionBlocker.Object.Active = false;
        GuideController.guideDisabled = false;
    }
}
