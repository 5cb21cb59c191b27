using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Fetches the design tables, many in one request, and each only if its copy on the device is out of date.
/// </summary>
public partial class DataUnionManager : SingletonManager<DataUnionManager>
{
    private const int MaxFailures = 3;

    [PerSession] private static partial int FailedBulks { get; set; }

    /// <summary>Whether bulk requests have failed so often that tables are fetched one by one.</summary>
    internal static bool HasGivenUp => FailedBulks >= MaxFailures;

    private static Setting Settings => SettingsManager.Instance.settings;

    /// <summary>
    /// Loads the tables that rarely change, from the device if its copies are current, otherwise from the server.
    /// </summary>
    public void CheckLoadStaticDesigns(DownloadDelegate? done = null) => CheckLoad(isDynamic: false, done);

    /// <summary>Loads the tables that change often: items, promotions and tasks.</summary>
    public void CheckLoadDynamicDesigns(DownloadDelegate? done = null) => CheckLoad(isDynamic: true, done);

    /// <summary>Loads one table, from the device if its copy is current, otherwise by a request of its own.</summary>
    public void CheckLoad(DesignTable table, DownloadDelegate? done = null)
    {
        if (LoadCurrent(table)) done?.Invoke("", success: true);
        else Download(table, done);
    }

    public void Download(DesignTable table, DownloadDelegate? done = null)
    {
        var version = table.ServerVersion(Settings);
        var came = false;
        Call(table.Path, table.Root).LostUnnamed().With("languageKey", LocalizationManager.CurrentServerLanguage)
            .With("designVersion", version)
            .With("clientDateTime", SharedManager.CurrentTime()).Retry(times: 1)
            .Prepare(table.Element, text =>
            {
                came = true;
                return table.ReadNew(text, version);
            })
            .Send((message, success, code) => Report(done, table.Source, message, success, code, came ? [] : [table]));
    }

    private static bool IsSeparate => SettingsManager.DownloadDesignType == DownloadDesignTypeEnum.Separate;

    /// <summary>
    /// Loads the device's copy if it is current; false when the table must be fetched. Tasks may change without a new
    /// version.
    /// </summary>
    private static bool LoadCurrent(DesignTable table)
    {
        var mayHaveChanged =
            IsSeparate && FeatureManager.alwaysDownloadTaskDesigns && table == DesignTables.TaskDesigns;
        return !mayHaveChanged && table.CheckDesignFile(Settings) && (table.IsLoaded || table.LoadKept());
    }

    private void CheckLoad(bool isDynamic, DownloadDelegate? done)
    {
        var missing = new List<DesignTable>();
        foreach (var table in DesignTables.All)
        {
            if (table.IsDynamic == isDynamic && !LoadCurrent(table)) missing.Add(table);
        }
        if (missing.Count == 0)
        {
            done?.Invoke("", success: true);
            return;
        }

        var alone = missing.FindAll(static table => IsSeparate || table.ComesAlone);
        var together = missing.FindAll(static table => !IsSeparate && !table.ComesAlone);
        if (alone.Count == 0) DownloadTogether(isDynamic, together, done);
        else DownloadEach(new Queue<DesignTable>(alone), together.Count == 0 ? done : (message, success, code) =>
        {
            if (success) DownloadTogether(isDynamic, together, done);
            else done?.Invoke(message, success, code);
        });
    }

    private void DownloadEach(Queue<DesignTable> tables, DownloadDelegate? done) =>
        Download(tables.Dequeue(), (message, success, code) =>
        {
            if (success && tables.Count > 0) DownloadEach(tables, done);
            else done?.Invoke(message, success, code);
        });

    private void DownloadTogether(bool isDynamic, List<DesignTable> missing, DownloadDelegate? done)
    {
        DesignVersionsApi asked = isDynamic ? new ListAllDynamicDesignsApi() : new ListAllStaticDesignsApi();
        asked.LanguageKey = LocalizationManager.CurrentServerLanguage;
        foreach (var table in missing) asked[table.Query] = table.ServerVersion(Settings);

        var (path, source) = isDynamic
            ? ("/DesignService/ListAllDynamicDesigns", "ListAllDesigns:DownloadAllDynamicDesigns")
            : ("/DesignService/ListAllStaticDesigns2", "ListAllStaticDesigns:DownloadAllStaticDesigns");
        var call = Call(path + asked.ToQueryString()).LostUnnamed().Packed().Retry(times: 1);
        foreach (var table in missing.ToArray())
        {
            var version = table.ServerVersion(Settings);
            call.Prepare(table.Element, text =>
            {
                missing.Remove(table);
                return table.ReadNew(text, version);
            });
        }
        call.Send((message, success, code) =>
        {
            if (!success || missing.Count > 0) FailedBulks++;
            Log.Info(DesignTables.Summary(isDynamic));
            Report(done, source, message, success, code, missing);
        });
    }

    /// <summary>
    /// Reports the end of a request. A table that was asked for and is missing is a failure: without it the game would
    /// go wrong later.
    /// </summary>
    private static void Report(DownloadDelegate? done, string source, string message, bool success, ErrorCode code,
        List<DesignTable> missing)
    {
        if (success && missing.Count > 0)
        {
            Log.Warning("The server left out " + string.Join(", ", missing.Select(static t => t.Name)) + ".");
            success = false;
            message = QVServerMessage.Unknown.Translate();
        }
        done?.Invoke(success ? message : $"({source}) {message}", success, code);
    }
}
