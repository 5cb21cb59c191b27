using System.Diagnostics;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// A server as players have it: a process of its own, with its own settings. One that never answers again can be ended.
/// </summary>
internal sealed class ShippedServer : IAsyncDisposable
{
    private readonly Process process;

    private ShippedServer(Process process, string url) => (this.process, Url) = (process, url);

    public string Url { get; }

    /// <summary>The processor time that it has taken so far.</summary>
    public TimeSpan Worked
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    /// <param name="data">The folder of its world.</param>
    public static async Task<ShippedServer> Start(string data, params string[] options)
    {
        var process = Process.Start(new ProcessStartInfo("dotnet", [
            typeof(GameServer).Assembly.Location, "--child", "--data", data, "--port", $"{FreePort.Next()}", .. options
        ])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        return new(process,
            await process.StandardOutput.ReadLineAsync() ?? throw new IOException("The server didn't start."));
    }

    public async ValueTask DisposeAsync()
    {
        process.Kill();
        await process.WaitForExitAsync();
        process.Dispose();
    }
}
