using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Says why an order came to nothing, beside its subject and for long enough to be read. The next one takes its place.
/// </summary>
public sealed class BattleAnswer : BattlePart
{
    private const double StayTime = 2, FadeTime = 1;

    /// <summary>Free units at the window's sides, and those that the display takes above and below.</summary>
    private const float Margin = 4, Display = 62;

    public OpacityGroup group = null!;
    public Label words = null!;

    private SceneObject? subject;

    public void Show(SceneObject about, string sentence)
    {
        subject = about;
        words.Text = sentence.Translate();
        group.Alpha = 1;
        Object.Active = true;
        Follow();
        Tweens.Current.StopFor(Object);
        group.FadeTo(0, FadeTime, StayTime).Then(() => Object.Active = false);
    }

    /// <summary>The view and the ships have moved by now.</summary>
    protected override void OnLateFrame() => Follow();

    /// <summary>The answer follows its subject, but stays within the window.</summary>
    private void Follow()
    {
        if (!subject.IsAlive())
        {
            Object.Active = false;
            return;
        }
        var place =
            Scene.view.focusCamera.ToScreen(TargetCorners.MiddleOf(subject)) / Canvas.RootOf(Object)!.ScaleFactor;
        var edge = new Vector2(Object.Width / 2 + Margin, Display);
        Object.AnchoredPosition = Vector2.Clamp(place, edge, Object.Parent!.Size - edge);
    }
}
