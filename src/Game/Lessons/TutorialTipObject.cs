using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Explains its object once, as soon as its panel is in front and nothing else is being explained.</summary>
public sealed class TutorialTipObject : Component
{
    private const double CheckInterval = 0.5;

    public TutorialTip tutorialTip;

    protected override void OnEnabled() => Run(RunCallTutorialTip());

    private IEnumerator<Wait> RunCallTutorialTip()
    {
        while (!TutorialTips.IsOver(tutorialTip))
        {
            yield return Wait.Seconds(CheckInterval);
            if (MenuPanelController.GetVisibleMenuPanel() == Object.GetAbove<MenuPanel>())
                TutorialTips.RunTutorialTip(tutorialTip, Object);
        }
    }
}
