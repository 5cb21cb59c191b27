using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public static class PlayerPrefsHelper
{
    /// <summary>Writes changed preferences to the device at once.</summary>
    public static void Save()
    {
        Preferences.Current.Save();
        Preferences.Credentials.Save();
    }
}
