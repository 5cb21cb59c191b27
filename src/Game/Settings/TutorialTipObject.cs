using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Explains itself once, as soon as its panel is in front and nothing else is being explained, with the guide's arrow at it.</summary>
public sealed class TutorialTipObject : Component
{
    private const double LookEvery = 0.5;

    public TutorialTip tutorialTip { get; set; }

    private bool IsInFront => MenuPanelController.GetVisibleMenuPanel() == Object.GetAbove<MenuPanel>() && AlertController.IsInputAvailable;

    protected override void OnEnabled() => Run(Tell());

    private IEnumerator<Wait> Tell()
    {
        do
        {
            yield return Wait.Seconds(LookEvery);
            if (TutorialManager.IsOver(tutorialTip)) yield break;
        }
        while (!IsInFront || !TutorialManager.ShowTip(tutorialTip));
        // Who is led elsewhere isn't led astray.
        if (GuideController.Instance.currentGuideEvent != GuideEvent.None) yield break;
        GuideController.Instance.ForceArrowTarget(Object);
        yield return Wait.Until(() => !GuideTip.IsShown || !IsInFront);
        GuideController.Instance.HideGuide();
    }
}
