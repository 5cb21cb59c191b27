using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Remembers when to fetch data again that changes once a day, after the server's reset.</summary>
public static partial class RefreshDateHelper
{
    public const int SERVER_RESET_HOUR = 0;
    public const int SERVER_RESET_MINUTE = 0;

    private static readonly Lock refreshLock = new();

    [PerSession(From = nameof(Empty))] private static partial Dictionary<string, DateTime> refreshDict { get; }

    /// <summary>
    /// True once after each daily reset: the caller refreshes now. A callback that decides against it is asked again.
    /// </summary>
    public static bool ShouldRefresh(string key, int resetHour, int resetMinute, Func<bool>? onRefreshCallback = null)
    {
        lock (refreshLock)
        {
            var due = Clock.Current.Utc > GetRefresh(key);
            if (due && onRefreshCallback != null) due = onRefreshCallback();
            if (due) SetRefresh(key, resetHour, resetMinute);
            return due;
        }
    }

    public static void SetRefresh(string key, int resetHour, int resetMinute)
    {
        lock (refreshLock)
        {
            var now = Clock.Current.Utc;
            var next = now.Date.AddHours(resetHour).AddMinutes(resetMinute);
            refreshDict[key] = next < now ? next.AddDays(1) : next;
        }
    }

    public static DateTime GetRefresh(string key)
    {
        lock (refreshLock) return refreshDict.GetValueOrDefault(key, DateTime.MinValue);
    }

    public static bool IsExists(string key)
    {
        lock (refreshLock) return refreshDict.ContainsKey(key);
    }

    private static Dictionary<string, DateTime> Empty() => [];
}
