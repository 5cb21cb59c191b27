using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// New players who do nothing for a while are shown the way: to their next achievement, or after a lost fight to the
/// next one.
/// </summary>
public sealed partial class HudNotices
{
    private const int LastGuidedLevel = 5, IdleSeconds = 6;

    private int secondsSinceLastAction;
    private Vector2 lastPointer;

    internal IEnumerator<Wait> GuideCoRoutine()
    {
        while (Ship?.ShipDesign?.ShipLevel <= LastGuidedLevel)
        {
            // A player who has selected something needs no hint about what to do.
            if (HomeScene.selectionMenuOpened && GuideController.Instance.GetCurrentGuideType() == GuideType.StartGuide)
                GuideController.Instance.EndGuide();
            var pointer = Input.Current.Pointer;
            if (IsBusy || pointer != lastPointer)
            {
                secondsSinceLastAction = 0;
                lastPointer = pointer;
            }
            else secondsSinceLastAction++;

            if (secondsSinceLastAction >= IdleSeconds)
            {
                secondsSinceLastAction = 0;
                if (HasLostFirstFight)
                    GuideController.Instance.ForceArrowTarget(
                        TutorialManager.NeedsRepair ? Hud.wrench.Object : Hud.battleButton.Object);
                else if (AchievementManager.GetNextGuidedAchievement()?.AchievementDesign
                        is { GuideType: not GuideType.PVP })
                    GuideController.Instance.StartGuide(GuideType.StartGuide);
            }
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The next lesson is waiting in the next fight, and at home nobody says so.</summary>
    private static bool HasLostFirstFight => TutorialManager.tutorialing
        && TutorialManager.currentStep == TutorialStep.MidBreak
        && HomeScene.currentMainSceneState == MainSceneState.Default;

    /// <summary>A player who does something needs no arrow, and one arrow is enough.</summary>
    private static bool IsBusy
    {
        get
        {
            var isActing = MenuPanelController.IsMenuPanelOpen || AlertController.IsAnyAlertOpen
                || QVSInputManager.Cover != null || HomeScene.selectionMenuOpened || HomeScene.mouseAttached
                || GalaxySceneView.Instance.OrNull()?.matches.IsUnderWay == true;
            var isInLesson = !TutorialManager.TutorialCompleted && !HasLostFirstFight;
            var isGuided = !TutorialManager.tutorialing
                && GuideController.Instance.GetCurrentGuideType() == GuideType.StartGuide;
            return isActing || isInLesson || isGuided
                || GuideController.Instance.GetCurrentGuideAchievementDesign(out _);
        }
    }
}
