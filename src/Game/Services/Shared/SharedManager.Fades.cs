using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The fade of a panel. Like the fades among what is only offered, it leads the opacity from where it is to a value. It
/// may start from nothing (<c>zeroAlpha</c>), and switch off what it has faded out (<c>zeroHide</c>).
/// </summary>
public partial class SharedManager
{
    /// <summary>Seconds after which a wait is noticed. Most end before.</summary>
    public const double Unnoticed = 0.25;

    /// <summary>Shows a thing that takes the taps at once, but is seen only during a longer wait.</summary>
    public static void ShowToWhoWaits(SceneObject thing)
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
        Tweens.Current.StopOf(group);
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
