using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fades a panel from its present opacity to another. It may start from nothing (<c>zeroAlpha</c>), and switch off what
/// it has faded out (<c>zeroHide</c>).
/// </summary>
public partial class SharedManager
{
    /// <summary>Seconds after which a wait is noticed. Most end before.</summary>
    public const double Unnoticed = 0.25;

    /// <summary>Shows a thing that blocks taps immediately, but is only seen during a longer wait.</summary>
    public static void ShowOnLongWait(SceneObject thing)
    {
        if (thing.Active) return;
        thing.Active = true;
        FadeInLate(thing);
    }

    /// <summary>Hides a thing for the moment in which most waits end.</summary>
    public static void FadeInLate(SceneObject thing)
    {
        var group = thing.GetOrAdd<OpacityGroup>();
        group.Alpha = 0;
        Tweens.Current.StopFor(group);
        group.FadeTo(1, seconds: 0, delay: Unnoticed).FollowsRealTime = true;
    }

    public static void DoFadePanel(SceneObject? obj, float value, float time, bool zeroAlpha = false,
        bool zeroHide = false, Action? callbackAction = null)
    {
        if (!obj.IsAlive()) return;
        obj.Active = true;
        var group = obj.GetOrAdd<OpacityGroup>();
        if (zeroAlpha) group.Alpha = 0;
        group.FadeTo(value, time).Then(() => EndFade(obj, value, zeroHide, callbackAction));
    }

    private static void EndFade(SceneObject thing, float value, bool zeroHide, Action? then)
    {
        if (zeroHide && value <= 0) thing.Active = false;
        then?.Invoke();
    }
}
