using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>A server with a world of its own. Errors that it logs fail the test.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private static readonly DateTime Start0 = new(2026, 3, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly HttpClient http = new();
    private readonly List<string> errors = [];
    private GameServer server = null!;

    public string Folder { get; } = Path.Combine(Path.GetTempPath(), "quorvane-server-" + Guid.NewGuid().ToString("N"));
    public List<string> Lines { get; } = [];
    public string Url => server.Url;

    public static async Task<TestServer> Start()
    {
        var test = new TestServer();
        await test.Open();
        return test;
    }

    public async Task<string> Get(string address) => await http.GetStringAsync(Url + address);

    /// <summary>Ends the server and starts it on the same world.</summary>
    public async Task Restart()
    {
        await server.DisposeAsync();
        await Open();
    }

    public async ValueTask DisposeAsync()
    {
        http.Dispose();
        await server.DisposeAsync();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(errors);
    }

    private async Task Open() => server = await GameServer.Start(new ServerOptions
    {
        Data = Folder, Now = Start0, Seed = 1, Tests = true,
        Log = line =>
        {
            lock (errors)
            {
                Lines.Add(line.Text);
                if (line.Level == LogLevel.Error) errors.Add(line.Text + line.Cause);
            }
        },
    });
}
