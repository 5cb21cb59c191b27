using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One choice of a carousel.</summary>
public sealed class FocusedScrollElement : Component
{
    /// <summary>The object that is measured and scaled; without one, this object.</summary>
    public SceneObject? targetRectTransform;
    public OpacityGroup? targetCanvasGroup;

    /// <summary>These fade if there is no group.</summary>
    public List<Graphic> targetGraphics = [];

    public SceneObject TargetRectTransform => targetRectTransform.OrNull() ?? Object;

    public void ApplyVisualState(float scale, float alpha)
    {
        TargetRectTransform.LocalScale = new Vector3(scale, scale, 1);
        if (targetCanvasGroup.IsAlive())
        {
            targetCanvasGroup.Alpha = alpha;
            targetCanvasGroup.Interactable = alpha > 0.01f;
            targetCanvasGroup.CatchesPointer = alpha > 0.01f;
            return;
        }
        foreach (var graphic in targetGraphics)
        {
            if (graphic.IsAlive()) graphic.Alpha = alpha;
        }
    }
}
