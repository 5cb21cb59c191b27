using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fades of panels, pictures and texts. All lead the opacity from where it is to a value; they may start from nothing
/// (<c>zeroAlpha</c>) and switch off what they have faded out (<c>zeroHide</c>).
/// </summary>
public partial class SharedManager
{
    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Seconds after which a wait is noticed. Most end before.</summary>
    public const double Unnoticed = 0.25;

    /// <summary>Takes the taps at once, but is seen only during a longer wait.</summary>
    public static void ShowToWhoWaits(SceneObject thing)
    {
        if (thing.Active) return;
        thing.Active = true;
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
