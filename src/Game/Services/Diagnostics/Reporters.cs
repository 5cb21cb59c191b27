using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The outside services of this session; none out of the box.</summary>
public static partial class Reporters
{
    [PerSession] public static partial IAnalytics? Analytics { get; set; }
    [PerSession] public static partial ICrashReporter? Crashes { get; set; }

    public static bool IsAnyPresent => Analytics != null || Crashes != null;

    /// <summary>Lets reporters hear the game if the player has agreed, or if the features ask for no consent.</summary>
    public static void Open() => Configuration.firebaseAvailable = IsAnyPresent
        && (!FeatureManager.checkConsent || Preferences.Current.GetInt("ConsentAllowed") == 1);

    /// <summary>A reporter that fails must never fail the game.</summary>
    internal static void Try<T>(T? reporter, string failure, Action<T> use) where T : class
    {
        if (reporter == null || !Configuration.firebaseAvailable) return;
        try
        {
            use(reporter);
        }
        catch (Exception e)
        {
            Log.Warning(failure + e.Message);
        }
    }
}
