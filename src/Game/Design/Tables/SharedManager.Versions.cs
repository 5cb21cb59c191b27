using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>All tables are asked for anew at the next start.</summary>
    public static void ClearPlayerPrefVersionNumbers()
    {
        foreach (var table in DesignTables.All) table.StoredVersion = 0;
        Preferences.Current.Save();
    }
}
