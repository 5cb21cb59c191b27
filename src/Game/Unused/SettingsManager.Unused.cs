/*
 * Passes news designs to and from their table, replaces settings and live operations with parsed
 * XML, stops two downloads and sums the versions of design tables. The sums read the settings
 * field, so ParseSettings can change their result.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class SettingsManager
{
    public List<NewsDesign> NewsDesigns => [.. DesignTables.NewsDesigns.All];

    /// <summary>Reads the news that this device has kept.</summary>
    public static bool LoadNewsDesigns() => DesignTables.NewsDesigns.LoadKept();
    public static void UpdateNewsDesign(NewsDesign design) => DesignTables.NewsDesigns.Update(design);
    public static void ParseNewsDesign(string xml) => UpdateNewsDesign(QVObject.Deserialize<NewsDesign>(xml));
    public static void ParseNewsDesigns(string xml) => DesignTables.NewsDesigns.Read(xml).Invoke();
    public void ParseSettings(string xml) => settings = QVObject.Deserialize<Setting>(xml);
    public void ParseLiveOps(string xml) => liveOps = QVObject.Deserialize<LiveOps>(xml);

    public void StopDownloadLiveOps() => Stop(ref liveOpsDownloadCoroutine);

    public void StopLimitedCatalogQuantity() => Stop(ref limitedCatalogQuantityCoroutine);

    public void DownloadNewsDesigns(DownloadDelegate? done = null) =>
        DataUnionManager.Instance.Download(DesignTables.NewsDesigns, done);

    public int StaticDesignVersion() => Sum(static table => !table.IsDynamic);
    public int DynamicDesignVersion() => Sum(static table => table.IsDynamic);
    public int UnionDesignVersion() => StaticDesignVersion() + DynamicDesignVersion();

    /// <summary>
    /// Adds up the server versions of tables that are marked as summed and pass the filter. The two
    /// filters are opposites, so the union counts each summed table once.
    /// </summary>
    private int Sum(Func<DesignTable, bool> counts) =>
        DesignTables.All.Where(t => t.IsSummed && counts(t)).Sum(t => t.ServerVersion(settings));

    /// <summary>
    /// Clears the caller's field through the reference, so a second call finds null and does
    /// nothing.
    /// </summary>
    private static void Stop(ref GameTask? task)
    {
        task?.Stop();
        task = null;
    }
}
