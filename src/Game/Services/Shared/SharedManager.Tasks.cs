using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Actions that take a while, or come later.</summary>
public partial class SharedManager
{
    private static readonly Color Gray = new(0.5f, 0.5f, 0.5f);

    public static IEnumerator<Wait> BlinkSpriteCoroutine(SceneObject? target, int blinks, float time)
    {
        const double shown = 0.1;
        if (target.OrNull()?.Get<Graphic>() is not { } graphic)
        {
            yield return Wait.Frame;
            yield break;
        }
        for (var i = 0; i < blinks && graphic.IsAlive(); i++)
        {
            yield return Wait.Seconds(Math.Max(0, time / blinks - shown));
            graphic.Color = Gray;
            yield return Wait.Seconds(shown);
            graphic.Color = Color.White;
        }
    }

    /// <summary>
    /// Calls an operation of an object later, even in the next scene, unless the object is gone by then. A static
    /// method has no object and is never called.
    /// </summary>
    public static GameTask? DelayAction(Action action, float delay) => Instance.Run(After(delay, () =>
    {
        if (action.Target is not null and not IDestroyable { IsDestroyed: true }) action();
    }));

    private static IEnumerator<Wait> After(float delay, Action action)
    {
        yield return Wait.Seconds(delay);
        action();
    }
}
