/*
 * Builds wait sequences that fade, blink or hide scene objects. None of them does anything until
 * it is run. Most go through After, which waits and then calls a starter such as DoFadePanel, so
 * they end when the fade has begun, not when it is finished. FadeGroupCoroutine and the blinks do
 * their own work between waits and end with it. DelayAction is different: it hands its sequence to
 * the shared instance, so the wait doesn't depend on the caller's object.
 */
using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Fades and blinks as tasks: the caller runs them on an object of its own, and they end with it.</summary>
public partial class SharedManager
{
    /// <summary>
    /// The object is checked twice: here, and in DoFadePanel after the delay, during which it may
    /// be destroyed. In both cases callbackAction isn't called, so don't rely on it for cleaning
    /// up.
    /// </summary>
    public static IEnumerator<Wait> FadePanelCoroutine(SceneObject? obj, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false, Action? callbackAction = null) =>
            obj.IsAlive()
                ? After(delay, () => DoFadePanel(obj, value, time, zeroAlpha, zeroHide, callbackAction))
                : Enumerable.Empty<Wait>().GetEnumerator();

    public static IEnumerator<Wait> FadeSpriteCoroutine(SceneObject? image, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false, Queue<Action>? actionQueue = null) =>
            After(delay, () => DoFadeSprite(image, value, time, zeroAlpha, zeroHide, actionQueue));

    public static IEnumerator<Wait> FadeImageCoroutine(Image? image, float value, float time, bool zeroAlpha = false,
        float delay = 0, bool zeroHide = false, Queue<Action>? actionQueue = null) =>
            After(delay, () => DoFadeImage(image, value, time, zeroAlpha, zeroHide, actionQueue));

    public static IEnumerator<Wait> FadeTextCoroutine(Label? text, float value, float time, bool zeroAlpha = false,
        float delay = 0, Action? callbackAction = null) =>
            After(delay, () => DoFadeText(text, value, time, zeroAlpha, callbackAction));

    public static IEnumerator<Wait> FadeTextMeshCoroutine(SceneObject? text, float value, float time,
        bool zeroAlpha = false, float delay = 0, Action? callbackAction = null) =>
            After(delay, () => DoFadeTextMesh(text, value, time, zeroAlpha, callbackAction));

    public static IEnumerator<Wait> DelayDeactivateCoroutine(SceneObject? target, float delay) => After(delay, () =>
    {
        if (target.IsAlive()) target.Active = false;
    });

    public static IEnumerator<Wait> FadeMaterialCoroutine(Image? image, float value, float time, bool zeroAlpha = false)
    {
        if (image.IsAlive()) image.Object.Active = true;
        yield return Wait.Frame;
        DoFadeMaterial(image, value, time, zeroAlpha);
    }

    /// <summary>Fades everything below an object of the world. Ends only when it is done.</summary>
    public static IEnumerator<Wait> FadeGroupCoroutine(SceneObject? obj, float value, float time,
        bool zeroAlpha = false, float delay = 0, bool zeroHide = false)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        if (!obj.IsAlive()) yield break;
        obj.Active = true;
        var group = obj.GetOrAdd<OpacityGroup>();
        if (zeroAlpha) group.Alpha = 0;
        // Compared after the reset above: fading to 0 with zeroAlpha skips the block and reaches
        // the last line without waiting a frame.
        if (group.Alpha != value)
        {
            // The speed is fixed by the distance at the start: from 0.2 to 1 in 2 seconds gives
            // 0.4 per second, so a frame of 0.1 seconds moves 0.04.
            var rate = time > 0 ? Math.Abs(group.Alpha - value) / time : float.PositiveInfinity;
            while (time > 0 && group.IsAlive() && group.Alpha != value)
            {
                var step = rate * (float)Clock.Current.Delta;
                // The last step lands exactly on the value. Without that the opacity would
                // overshoot and swing around it, and the exact comparison in the loop might never
                // end it.
                group.Alpha =
                    Math.Abs(value - group.Alpha) <= step ? value : group.Alpha + Math.Sign(value - group.Alpha) * step;
                yield return Wait.Frame;
            }
            // With a time of zero the loop is skipped, and this assignment is the whole fade.
            group.Alpha = value;
            yield return Wait.Frame;
        }
        if (zeroHide && value <= 0 && obj.IsAlive()) obj.Active = false;
    }

    public static IEnumerator<Wait> BlinkSpriteCoroutine(SceneObject? target, int blinks, float time)
    {
        const double shown = 0.1;
        if (target.OrNone()?.Get<Graphic>() is not { } graphic)
        {
            yield return Wait.Frame;
            yield break;
        }
        for (var i = 0; i < blinks && graphic.IsAlive(); i++)
        {
            // Each blink gets an equal share of the time, with the grey moment at its end: 3
            // blinks in 1.5 seconds wait 0.4 and stay grey for 0.1. Shares below 0.1 are not
            // shortened further, so 10 blinks in 0.5 seconds take about 1 second.
            yield return Wait.Seconds(Math.Max(0, time / blinks - shown));
            graphic.Color = Grey;
            yield return Wait.Seconds(shown);
            graphic.Color = Color.White;
        }
    }

    public static IEnumerator<Wait> BlinkImageCoroutine(SceneObject? target, int blinks, float time) =>
        BlinkSpriteCoroutine(target, blinks, time);

    /// <summary>Lets a canvas come nearer. Moving away happens at once.</summary>
    public static void ZoomCanvas(Canvas canvas, Vector2 defaultRes, float initialScale, float targetScale, float time)
    {
        // The smaller scale is set at once. From 1 to 2 that is the start of the motion below;
        // from 2 to 1 it is already the end.
        canvas.ReferenceSize = defaultRes * Math.Min(initialScale, targetScale);
        if (initialScale < targetScale)
            Motion.Count(canvas, initialScale, targetScale, time, scale => canvas.ReferenceSize = defaultRes * scale);
    }

    /// <summary>
    /// Calls an operation of an object later, also in the next scene, unless the object is gone by then.
    /// </summary>
    public static GameTask? DelayAction(Action action, float delay) => Instance.Run(After(delay, () =>
    {
        // Looks at the delegate's own target when the delay is over. A lambda that captures local
        // variables has its closure as target, so a destroyed object inside it goes unnoticed;
        // pass a method of the object instead.
        if (action.Target is not null and not IDestroyable { IsDestroyed: true }) action();
    }));

    /// <summary>Reports success later.</summary>
    public static GameTask? DelayAction(QVSDownloadCompletionHandler handler, float delay) =>
        Instance.Run(After(delay, () => handler.Invoke("", true)));

    private static IEnumerator<Wait> After(float delay, Action action)
    {
        yield return Wait.Seconds(delay);
        action();
    }
}
