using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Explains itself once, as soon as it is seen and nothing else is being explained.</summary>
public sealed class TutorialTipObject : Component
{
    private const double LookEvery = 0.5;

    public TutorialTip tutorialTip { get; set; }

    protected override void OnEnabled() => Run(Tell());

    private IEnumerator<Wait> Tell()
    {
        do yield return Wait.Seconds(LookEvery);
        while (!TutorialManager.ShowTip(tutorialTip) && !TutorialManager.IsOver(tutorialTip));
    }
}
