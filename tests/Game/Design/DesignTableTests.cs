using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class DesignTableTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly WebStub server;
    private string items =
        """<ItemDesigns version="2"><ItemDesign ItemDesignId="1"/><ItemDesign ItemDesignId="2"/></ItemDesigns>""";
    private int version = 2;
    private SettingFlags flags = SettingFlags.DownloadAllDesigns;

    public DesignTableTests()
    {
        server = new WebStub(call => call.Path switch
        {
            "/SettingService/GetLatestVersion4" =>
                $"<GetLatestSetting><Setting Flags=\"{(long)flags}\" {string.Join(" ", DesignTables.All.Select(t => $"{t.VersionKey}=\"{version}\""))}/></GetLatestSetting>",
            "/DesignService/ListAllDynamicDesigns" =>
                GZipHelper.CompressToBase64String($"<ListAllDynamicDesigns>{Asked(call, items, "<PromotionDesigns/>", "<TaskDesigns/>")}</ListAllDynamicDesigns>"),
            "/DesignService/ListAllStaticDesigns2" =>
                $"<ListAllStaticDesigns>{Asked(call, DesignTables.All.Where(static t => !t.IsDynamic).Select(static t => $"<{t.Element}/>").ToArray())}</ListAllStaticDesigns>",
            "/ItemService/ListItemDesigns2" => $"<ListItemDesigns>{items}</ListItemDesigns>",
            "/TaskService/ListAllTaskDesigns2" => "<ListAllTaskDesigns><TaskDesigns/></ListAllTaskDesigns>",
            "/PromotionService/ListAllPromotionDesigns2" =>
                "<ListAllPromotionDesigns><PromotionDesigns/></ListAllPromotionDesigns>",
            _ => new WebAnswer("", 404),
        });
        ServerAddress.Current = server.Url;
        DesignTables.RegisterAll();
        GetSettings();
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Every_table_has_the_same_name_in_game_and_server()
    {
        var settings = new Setting();
        foreach (var table in DesignTables.All)
        {
            Assert.Equal(0, table.ServerVersion(settings));
            if (!table.ComesAlone)
                (table.IsDynamic ? (DesignVersionsApi)new ListAllDynamicDesignsApi() : new ListAllStaticDesignsApi())[
                    table.Query] = 1;
        }
        Assert.Empty(typeof(DesignTables).GetFields().Select(static field => field.GetValue(null)).OfType<DesignTable>()
            .Except(DesignTables.All));
        var summed = DesignTables.All.Where(static table => table is { IsDynamic: false, IsSummed: true });
        Assert.Equal(summed.Count() * version, SettingsManager.Instance.StaticDesignVersion());
    }

    [Fact]
    public void Tables_are_downloaded_once_and_then_read_from_the_device()
    {
        Assert.Equal(("", true), Load());
        Assert.Equal(2, DesignTables.ItemDesigns.All.Count);
        Assert.Equal(2, Designs.Find<ItemDesign>(2)!.ItemDesignId);
        var calls = server.Calls.Count;
        Assert.Equal(("", true), Load());
        Assert.Equal(calls, server.Calls.Count);

        // The file is gone: only that table is asked for.
        DataFiles.Delete("ItemDesigns");
        Load();
        Assert.Contains("ListItemDesignVersion=2&ListAllPromotionDesignVersion=0&ListAllTaskDesignVersion=0",
            server.Calls[^1].Query);
    }

    [Theory]
    [InlineData("""<ItemDesigns version="3"><ItemDesign ItemDesignId="9"/>""")]
    [InlineData("""<Other errorMessage="Busy."/>""")]
    [InlineData("")]
    public void A_refused_broken_or_missing_table_leaves_the_old_one(string broken)
    {
        Load();
        version = 3;
        GetSettings();
        var good = items.Replace("version=\"2\"", "version=\"3\"", StringComparison.Ordinal);
        items = broken;
        Assert.False(Load().Success);
        Assert.Equal(2, DesignTables.ItemDesigns.All.Count);
        Assert.Equal(2, DesignTables.ItemDesigns.StoredVersion);

        items = good;
        Assert.True(Load().Success);
        Assert.Equal(3, DesignTables.ItemDesigns.StoredVersion);
    }

    [Fact]
    public void A_table_can_be_loaded_alone()
    {
        var results = new List<bool>();
        DataUnionManager.Instance.CheckLoad(DesignTables.ItemDesigns, (_, success, _) => results.Add(success));
        game.Until(() => results.Count == 1);
        Assert.True(results[0]);
        Assert.Equal(2, DesignTables.ItemDesigns.All.Count);

        DataUnionManager.Instance.CheckLoad(DesignTables.SkinSets, (_, success, _) => results.Add(success));
        game.Until(() => results.Count == 2);
        Assert.False(results[1]);
    }

    [Theory]
    [InlineData(true)] // the server has no bulk requests
    [InlineData(false)] // they fail again and again
    public void Tables_are_loaded_one_by_one_if_bulk_requests_dont_help(bool isOff)
    {
        if (isOff)
        {
            flags = SettingFlags.None;
            GetSettings();
        }
        else
        {
            var good = items;
            items = "<ItemDesigns><";
            for (var i = 0; i < 3; i++) Assert.False(Load().Success);
            items = good;
        }
        Assert.Equal(("", true), Load());
        Assert.Equal(2, DesignTables.ItemDesigns.All.Count);
        Assert.Equal([
            "/ItemService/ListItemDesigns2", "/PromotionService/ListAllPromotionDesigns2",
            "/TaskService/ListAllTaskDesigns2"
        ], server.Calls.TakeLast(3).Select(static call => call.Path));
    }

    private void GetSettings()
    {
        var done = false;
        SettingsManager.Instance.DownloadSettings((message, success, _) =>
            done = success ? true : throw new InvalidOperationException(message));
        game.Until(() => done);
    }

    private (string Message, bool Success) Load()
    {
        (string, bool)? results = null;
        DataUnionManager.Instance.CheckLoadDynamicDesigns((message, success, _) => results = (message, success));
        game.Until(() => results != null);
        return results!.Value;
    }

    private static string Asked(WebCall call, params string[] tables) => string.Concat(tables.Where(table =>
        DesignTables.All.FirstOrDefault(t => table.StartsWith($"<{t.Element}", StringComparison.Ordinal))
                is not { } known
        || !call.Query.Contains($"{known.Query}=0", StringComparison.Ordinal)));
}
