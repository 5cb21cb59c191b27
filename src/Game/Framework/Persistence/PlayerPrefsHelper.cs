using Quorvane.Engine;

namespace Quorvane.Game;

public static class PlayerPrefsHelper
{
    /// <summary>Writes changed preferences to the device at once.</summary>
    public static void Save()
    {
        Preferences.Current.Save();
        Preferences.Credentials.Save();
    }
}
