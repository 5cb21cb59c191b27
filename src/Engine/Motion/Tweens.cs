using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The session's running tweens.</summary>
public sealed class Tweens
{
    private static readonly SessionValue<Tweens> Shared = new(() => new Tweens());

    private readonly List<Tween> running = [];

    public static Tweens Current => Shared.Value;

    public Tween Animate(object target, string? valueName, Func<float> read, Action<float> write, float end,
        double length, double delay = 0) =>
            Add(new Tween<float>(read, write, end, static (a, b, t) => a + (b - a) * t), target, valueName, length,
                delay);

    public Tween Animate(object target, string? valueName, Func<Vector3> read, Action<Vector3> write, Vector3 end,
        double length, double delay = 0) =>
            Add(new Tween<Vector3>(read, write, end, Vector3.Lerp), target, valueName, length, delay);

    public Tween Animate(object target, string? valueName, Func<Vector2> read, Action<Vector2> write, Vector2 end,
        double length, double delay = 0) =>
            Add(new Tween<Vector2>(read, write, end, Vector2.Lerp), target, valueName, length, delay);

    public Tween Animate(object target, string? valueName, Func<Color> read, Action<Color> write, Color end,
        double length, double delay = 0) =>
            Add(new Tween<Color>(read, write, end, Color.Lerp), target, valueName, length, delay);

    /// <summary>Stops the tweens of an object and its components; with a name, only the tweens of that value.</summary>
    public void StopFor(object target, string? valueName = null)
    {
        foreach (var tween in running)
        {
            var own = ReferenceEquals(tween.Target, target)
                || tween.Target is Component component && ReferenceEquals(component.Object, target);
            if (own && (valueName == null || tween.ValueName == valueName)) tween.Stop();
        }
    }

    internal void TakeOver(Tween newer)
    {
        if (newer.ValueName == null) return;
        foreach (var older in running)
        {
            if (older.DrivesValueOf(newer)) older.Stop();
        }
    }

    internal void Step(Clock clock)
    {
        // A new tween takes its value over from an older one, which must no longer reach its end in this step.
        foreach (var tween in running)
        {
            if (tween.BeginsNow(clock)) TakeOver(tween);
        }
        // Tweens started by another's end are added last and begin in this step, too: chains lose no frame.
        for (var i = 0; i < running.Count; i++)
        {
            try
            {
                running[i].Step(clock, this);
            }
            catch (Exception e)
            {
                running[i].Stop();
                Log.Error($"A tween of {running[i].Target}: {e.Message}", e);
            }
        }
        running.RemoveAll(static t => t.HasEnded);
    }

    private Tween Add(Tween tween, object target, string? valueName, double length, double delay)
    {
        tween.Begin(Clock.Current, target, valueName, length, delay);
        running.Add(tween);
        return tween;
    }
}
