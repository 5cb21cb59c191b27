/*
 * Registers its object with GuideController under one step while enabled, and reports a press
 * there as that step's event. The controller keeps one object per step, so the registration must
 * follow each change of step.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Something to press that a guide may point at.</summary>
public sealed class GuideObject : Component
{
    /// <summary>The step that it stands for.</summary>
    public GuideEvent GuideEvent
    {
        get;
        set
        {
            // Must come before the assignment: the controller looks the entry up by the current
            // step, so afterwards the old entry would stay behind.
            if (IsRunning && field != value) GuideController.Instance.DeRegisterGuideObject(this);
            field = value;
            if (IsRunning && value != GuideEvent.None) GuideController.Instance.RegisterGuideObject(this);
        }
    }

    /// <summary>Lets an object stand for a step, or no longer for any.</summary>
    public static void Mark(SceneObject? thing, GuideEvent guideEvent, bool isMeant = true)
    {
        if (!thing.IsAlive()) return;
        if (isMeant) thing.GetOrAdd<GuideObject>().GuideEvent = guideEvent;
        else thing.Get<GuideObject>()?.GuideEvent = GuideEvent.None;
    }

    public void GuideObjectActioned() => GuideController.Instance.ToggleGuideEvent(GuideEvent, forceToggle: false);

    protected override void OnEnabled()
    {
        if (Get<Button>() is { } button) button.Clicked.Add(this, GuideObjectActioned);
        else Get<PointerEvents>()?.On(PointerKind.Click).Add(this, _ => GuideObjectActioned());
        // A step set before the component ran was only stored, so it is registered here.
        if (GuideEvent != GuideEvent.None) GuideController.Instance.RegisterGuideObject(this);
    }

    protected override void OnDisabled()
    {
        Get<Button>()?.Clicked.RemoveFor(this);
        // Both sources are cleared, whichever one OnEnabled chose.
        Get<PointerEvents>()?.On(PointerKind.Click).RemoveFor(this);
        GuideController.Instance.DeRegisterGuideObject(this);
    }
}
