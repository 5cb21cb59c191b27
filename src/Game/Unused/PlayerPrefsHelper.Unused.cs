using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class PlayerPrefsHelper
{
    /// <summary>Writes changed preferences to the device at once.</summary>
    public static void Save()
    {
        Preferences.Current.Save();
        Preferences.Credentials.Save();
    }
}
