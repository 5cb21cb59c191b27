using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Deletes what the device keeps of a server, and notes which tables it has.</summary>
public partial class SharedManager
{
    /// <summary>Versions that don't belong to any table.</summary>
    private static readonly string[] OtherVersions =
    [
        "ServerSettingVersion", "ListAllDesignVersion", "StaticDesignVersion", "DynamicDesignVersion"
    ];

    public static void SaveDesignVersionPlayerPref(string versionName, int version)
    {
        var key = Configuration.Cache + versionName;
        Preferences.Current.SetInt(key, version);
        Preferences.Current.Save();
        Log.Info($"Saved {key}: {version}");
    }

    /// <summary>Has all tables of this server fetched again at the next start.</summary>
    public static void ClearPlayerPrefVersionNumbers()
    {
        foreach (var name in DesignTables.All.Select(static table => table.VersionKey).Concat(OtherVersions))
            Preferences.Current.SetInt(Configuration.Cache + name, 0);
        Preferences.Current.Save();
    }

    /// <summary>Deletes the files with this server's tables and settings. False if something stays.</summary>
    public static bool DeleteDataFiles() => Delete("Temp Data Files deleted", DataFiles.DeleteAll);

    /// <summary>Deletes this server's pictures and sounds, or only those that belong to a language.</summary>
    public static bool DeleteAssetFiles(bool deleteLanguageOnly) => deleteLanguageOnly
        ? Delete("Temp Asset Language Files deleted", static () =>
        {
            foreach (var file in DesignTables.Files.All.Where(static file => file.IsLanguageSpecific))
            {
                if (file.PathOnDevice is { } path && File.Exists(path)) File.Delete(path);
            }
        })
        : Delete("Temp Asset Files deleted", static () =>
        {
            if (Directory.Exists(AssetFileManager.GetAssetRootPath))
                Directory.Delete(AssetFileManager.GetAssetRootPath, recursive: true);
        });

    private static bool Delete(string success, Action delete)
    {
        try
        {
            delete();
            Log.Info(success);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message, e);
            return false;
        }
    }
}
