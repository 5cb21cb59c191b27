using System.Net;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class DataTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private sealed class Host(int failures) : HttpMessageHandler
    {
        public int Requests;
        public string Address = "";

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request,
            CancellationToken cancellationToken)
        {
            Address = request.RequestUri!.ToString();
            var status =
                Interlocked.Increment(ref Requests) > failures ? HttpStatusCode.OK : HttpStatusCode.InternalServerError;
            return Task.FromResult(new HttpResponseMessage(status) { Content = new StringContent("data") });
        }
    }

    [Theory]
    [InlineData("a.png", 3, true, 4)]
    [InlineData("a.png", 9, false, 4)]
    [InlineData("../a.png", 0, false, 0)]
    public void Downloads_are_tried_again_and_always_reported(string name, int failures, bool expected, int requests)
    {
        BuildSettings.Current = BuildSettings.Current with { FrameworkAssetUrl = "http://assets.test/" };
        var host = new Host(failures);
        using var assets = new AssetController(host);
        var file = new AssetFile { Id = 5, Filename = name, DateUpdated = new DateTime(2026, 1, 1, 0, 0, 7, 45) };
        var reports = new List<(int Id, bool Success)>();
        assets.DownloadAssets(new Stack<AssetFile>([file]), (_, _, id, success, _, _) => reports.Add((id, success)), 0,
            2);

        Assert.True(SpinWait.SpinUntil(() =>
        {
            MainThread.Current.Drain();
            return reports.Count > 0;
        }, 60_000));
        Assert.Equal([(5, expected)], reports);
        Assert.Equal(requests, host.Requests);
        Assert.Equal(expected ? "data" : null, DataHandler.LoadText(Path.Combine(OEConfig.AssetStoragePath, "a.png")));
        if (expected) Assert.Equal("http://assets.test/a.png?p=745", host.Address);
    }

    [Theory]
    [InlineData("archive.tar.gz", ".gz")]
    [InlineData("archive", "")]
    public void A_files_extension_begins_at_its_last_dot(string name, string expected) =>
        Assert.Equal(expected, new AssetFile { Filename = name }.FileExtension);

    [Theory]
    [InlineData("image/png", "")]
    [InlineData("Image/png", ".png")]
    public void A_content_type_has_an_extension_only_if_it_matches_exactly(string type, string expected) =>
        Assert.Equal(expected, AssetController.GetContentType(type));

    [Fact]
    public void A_saved_text_can_be_found_and_read_until_its_folder_is_deleted()
    {
        var folder = Path.Combine(DataFolder.Path, "Data");
        DataHandler.SaveText(folder, "a.txt.txt", "<List><Other /><Point X=\"3\" /></List>");
        var file = Assert.Single(DataHandler.GetFileInfoInDirectory(DataFolder.Path, "*.txt"));
        Assert.Equal("a", DataHandler.FileNameExcludeExtension(file));
        var text = DataHandler.LoadText(file.FullName)!;
        Assert.Equal(3, XMLHandler.DeserializeXML<Point>(text, "Point")!.X);
        Assert.Null(XMLHandler.DeserializeXML<Point>(text, "Line"));
        Assert.True(DataHandler.DeleteDirectory(folder));
        Assert.False(DataHandler.DeleteDirectory(folder));
        Assert.Null(DataHandler.LoadText(file.FullName));
    }

    private sealed class Purse : IReserveObject, IClientReserveObjectDelegate
    {
        public int Updates;
        public string ObjectId => "purse";
        public bool HasExisted => true;
        public void OnReserveObjectUpdate() => Updates++;
        public void OnClientReserveObjectsUpdate(IReserveObject? reserveObject) => Updates += 100;
    }

    [Fact]
    public void Reserved_amounts_add_up_until_they_are_released()
    {
        var purse = new Purse();
        var reserved = new ClientReserveObjectsHandlerBase();
        reserved.RegisterClientReserveObjectDelegate(purse);
        reserved.ReserveOutgoingObjectValue(purse, "shop", 50, false);
        reserved.ReserveOutgoingObjectValue(purse, "shop", 20, false);
        reserved.ReserveIncomingObjectValue(purse, "gift", 5, false);
        Assert.Equal(-65, reserved.GetReservedObjectValue(purse));
        reserved.ReserveOutgoingObjectValue(purse, "shop", 20, true);
        Assert.Equal(-15, reserved.GetReservedObjectValue(purse));
        Assert.Equal(404, purse.Updates);
        reserved.ReleaseClientReserveObject("shop");
        reserved.ReleaseClientReserveObject("shop");
        Assert.Equal(5, reserved.GetReservedObjectValue(purse));
        Assert.Equal(505, purse.Updates);
    }
}
