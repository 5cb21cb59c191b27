/*
 * Holds fixed template folders, and works out the asset address and storage paths at each access
 * from the current build settings and data folder.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where the framework's templates and files are.</summary>
public static class OEConfig
{
    /// <summary>
    /// These folders end in a slash, so a template's name can be appended directly.
    /// </summary>
    public const string MenuPanelTemplateLocation = "MenuPanelPrefabs/";
    public const string AlertTemplateLocation = "AlertPrefabs/";
    public const string AlertElementLocation = "AlertPrefabs/AlertElement/";
    public const string AlertActionElementLocation = "AlertPrefabs/AlertActionElement/";

    public static string AssetURL => BuildSettings.Current.FrameworkAssetUrl;
    public static string StoragePath => DataFolder.Path;
    /// <summary>
    /// With a StoragePath of "/home/game" this is "/home/game/AssetFiles/".
    /// </summary>
    public static string AssetStoragePath => StoragePath + "/AssetFiles/";
    public static string DataStoragePath => StoragePath + "/Data/";
}
