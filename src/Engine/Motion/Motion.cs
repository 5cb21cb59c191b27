/*
 * Turns one-line calls into tweens by handing the session's `Tweens` a getter, a setter, an end
 * value and a name for the driven value. Nothing is read when the call is made: the start is read
 * in the first step after the delay. That step also stops an older tween with the same name on the
 * same target, so the names here decide which tweens replace each other.
 */
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The tweens that everybody needs: <c>thing.MoveTo(place, 0.3).With(Ease.QuadOut).Then(Close);</c></summary>
public static class Motion
{
    /// <summary>
    /// Shares the name "place" with the local and anchored moves, because all of them set where the
    /// thing is: the one that begins later stops the one before it.
    /// </summary>
    public static Tween MoveTo(this SceneObject thing, Vector3 place, double seconds, double delay = 0) =>
        Tweens.Current.Animate(thing, "place", () => thing.Position, v => thing.Position = v, place, seconds, delay);

    public static Tween MoveLocalTo(this SceneObject thing, Vector3 place, double seconds, double delay = 0) =>
        Tweens.Current.Animate(thing, "place", () => thing.LocalPosition, v => thing.LocalPosition = v, place, seconds,
            delay);

    public static Tween MoveAnchoredTo(this SceneObject thing, Vector2 place, double seconds, double delay = 0) =>
        Tweens.Current.Animate(thing, "place", () => thing.AnchoredPosition, v => thing.AnchoredPosition = v, place,
            seconds, delay);

    public static Tween ScaleTo(this SceneObject thing, Vector3 scale, double seconds, double delay = 0) =>
        Tweens.Current.Animate(thing, "scale", () => thing.LocalScale, v => thing.LocalScale = v, scale, seconds,
            delay);

    /// <summary>The long way round too: 1080 degrees are three turns.</summary>
    public static Tween TurnTo(this SceneObject thing, float degrees, double seconds, double delay = 0) =>
        Tweens.Current.Animate(thing, "turn", () => thing.LocalRotation, v => thing.LocalRotation = v, degrees, seconds,
            delay);

    /// <summary>
    /// "color" and "alpha" are different names, so this can run beside a fade of the same graphic
    /// without stopping it.
    /// </summary>
    public static Tween ColorTo(this Graphic graphic, Color color, double seconds, double delay = 0) =>
        Tweens.Current.Animate(graphic, "color", () => graphic.Color, v => graphic.Color = v, color, seconds, delay);

    public static Tween FadeTo(this Graphic graphic, float alpha, double seconds, double delay = 0) =>
        Tweens.Current.Animate(graphic, "alpha", () => graphic.Alpha, v => graphic.Alpha = v, alpha, seconds, delay);

    public static Tween FadeTo(this OpacityGroup group, float alpha, double seconds, double delay = 0) =>
        Tweens.Current.Animate(group, "alpha", () => group.Alpha, v => group.Alpha = v, alpha, seconds, delay);

    /// <summary>Lets a hidden graphic appear gradually.</summary>
    public static Tween FadeIn(this Graphic graphic, double seconds)
    {
        // Both values are set before the tween first steps: it then reads 0 as its start, whatever
        // the alpha was before.
        graphic.Object.Active = true;
        graphic.Alpha = 0;
        return graphic.FadeTo(alpha: 1, seconds);
    }

    /// <summary>Drives a number from start to end for its owner, and passes each value on.</summary>
    public static Tween Count(object owner, float start, float end, double seconds, Action<float> step,
        double delay = 0) =>
            Tweens.Current.Animate(owner, valueName: null, () => start, step, end, seconds, delay);

    /// <summary>Calls once, unless the owner is gone by then.</summary>
    public static Tween After(object owner, double seconds, Action action) =>
        Tweens.Current
            .Animate(owner, valueName: null, static () => 0f, static _ => { }, end: 1f, length: 0, delay: seconds)
            .Then(action);

    /// <summary>Shakes only what is drawn: positions that code reads stay the same.</summary>
    public static Tween Shake(this SceneObject thing, Vector2 strength, double seconds, double delay = 0)
    {
        // Seeded with the thing's id, so one thing repeats the same sequence of jolts in every
        // shake.
        var random = new Random(thing.Id);
        return Tweens.Current.Animate(thing, "shake", static () => 1f, Draw, end: 0f, seconds, delay);

        void Draw(float left)
        {
            // The tween runs from 1 down to 0, so the jolts shrink. With a strength of (8, 4) and
            // 0.5 left, the offset stays within 4 and 2 either way. The last write passes exactly
            // 0 and puts the drawing back in place.
            thing.DrawOffset.Place = left == 0
                ? default
                : strength * left * new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1);
        }
    }
}
