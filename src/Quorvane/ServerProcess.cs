using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Reflection.Metadata;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane;

/// <summary>
/// The game server beside the game, as a process of its own: this program, started with
/// <c>--child</c>. It ends when its input closes, which the system does for it when the game crashes.
/// When the server itself ends, another takes its place under the same address. Under a debugger or
/// "dotnet watch" it runs within the game, where its code can be followed and changed, too.
/// </summary>
internal sealed class ServerProcess : IDisposable
{
    private static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(30);

    /// <summary>
    /// In seconds. If a server ends sooner, the next one starts only after a pause of the same length.
    /// </summary>
    private const double MinUptime = 5;

    private readonly Options options;
    private readonly string data = Path.Combine(DataFolder.Path, "World");

    /// <summary>
    /// When the server's clock began: one that takes another's place goes on from the time that has passed.
    /// </summary>
    private readonly long clockBegan = Stopwatch.GetTimestamp();
    private readonly int port = FreePort.Next(isKept: true);

    /// <summary>Only this game gets into its server, and no other program on the machine.</summary>
    private readonly string password = DoorPassword.New();
    private readonly Lock turn = new();
    private readonly MainThread game = MainThread.Current;

    /// <summary>The server, if it runs within the game; null if it is a process of its own.</summary>
    private Task<GameServer>? within;

    /// <summary>Null if it couldn't even be started.</summary>
    private Process? process;

    /// <summary>When the process that runs now was started.</summary>
    private long processBegan;
    private volatile bool isOver;

    public ServerProcess(Options options)
    {
        this.options = options;
        ServerAddress.GoOnWithCopy = () =>
        {
            ServerAddress.Start = BeginWithCopy();
        };
        ServerAddress.Start = Begin();
    }

    public string Url => string.Create(CultureInfo.InvariantCulture, $"http://127.0.0.1:{port}/{password}");

    public void Dispose()
    {
        if (within != null)
        {
            if (within.IsCompletedSuccessfully) within.Result.DisposeAsync().AsTask().Wait();
            return;
        }
        lock (turn)
        {
            if (isOver) return;
            isOver = true;
            if (process == null) return;
            process.StandardInput.Close();
            if (!process.WaitForExit(StartTimeout)) process.Kill();
            process.Dispose();
        }
    }

    /// <summary>
    /// Starts the server. The task ends as soon as the server answers; the game
    /// loads in the meantime. It fails with the reason if the server can't start.
    /// </summary>
    private Task Begin()
    {
        if (MetadataUpdater.IsSupported)
        {
            within = Task.Run(async () =>
            {
                var server =
                    await GameServer.Start(ServerOptions.Read([.. Arguments()]) with { OwnPassword = password });
                if (server.Invitation is { } invitation) Console.WriteLine(invitation);
                return server;
            });
            return within;
        }
        process = null;
        try
        {
            process = Run();
        }
        catch (Win32Exception e)
        {
            // The program may have been moved or replaced since the game began.
            return Task.FromException(new IOException($"The game server didn't start. {e.Message}", e));
        }
        return FirstAnswer(process);
    }

    /// <summary>
    /// Puts the world's copy in its place and starts the server. A file
    /// that can't be moved fails the start like any other obstacle.
    /// </summary>
    private async Task BeginWithCopy()
    {
        WorldCopies.GoOn(data);
        await Begin();
    }

    private async Task FirstAnswer(Process process)
    {
        var first = process.StandardOutput.ReadLineAsync();
        var answer = await Task.WhenAny(first, Task.Delay(StartTimeout)) == first ? await first : null;
        var isAddress = answer != null && answer.StartsWith("http", StringComparison.Ordinal);
        if (!isAddress)
        {
            // A server that can't start prints the reason in place of its address, and ends.
            if (answer != null) await process.WaitForExitAsync();
            if (answer != null && process.ExitCode == DamagedWorldException.ExitCode) throw WorldCopies.Damage(data);
            throw new IOException(answer ?? "The game server didn't start.");
        }
        // The server prints the line that the host passes on to friends.
        if (options.FriendsPort != null) _ = PrintLines(process.StandardOutput);
        Watch(process);
    }

    private static async Task PrintLines(TextReader said)
    {
        while (await said.ReadLineAsync() is { } line) Console.WriteLine(line);
    }

    private void Watch(Process process)
    {
        // Outside the event, during which nobody can close the process: a game that is ending would wait for ever.
        process.Exited += (_, _) => Task.Run(Revive);
        process.EnableRaisingEvents = true;
    }

    private void Revive()
    {
        if (isOver) return;
        // A server that ends at once is started again after a pause, not over and over.
        if (Stopwatch.GetElapsedTime(processBegan).TotalSeconds < MinUptime)
            Thread.Sleep(TimeSpan.FromSeconds(MinUptime));
        lock (turn)
        {
            if (isOver) return;
            process?.Dispose();
            var start = Begin();
            game.Post(() => ServerAddress.Start = start);
            // Back at its first scene, the game says why the server can't start.
            start.ContinueWith(_ => game.Post(static () => AlertController.ForceDisconnect()),
                TaskContinuationOptions.OnlyOnFaulted);
        }
    }

    private List<string> Arguments()
    {
        var arguments =
            new List<string> { "--child", "--data", data, "--port", port.ToString(CultureInfo.InvariantCulture) };
        if (options.Now is { } now)
            arguments.AddRange([
                "--now", (now + Stopwatch.GetElapsedTime(clockBegan)).ToString("O", CultureInfo.InvariantCulture)
            ]);
        if (options.Seed is { } seed) arguments.AddRange(["--seed", seed.ToString(CultureInfo.InvariantCulture)]);
        if (options.FriendsPort is { } friends)
            arguments.AddRange(["--friends", friends.ToString(CultureInfo.InvariantCulture)]);
        if (options.IsByHand) arguments.AddRange(["--tests", "--still"]);
        return arguments;
    }

    private Process Run()
    {
        var start = ThisProgram.With(Arguments());
        start.Environment[ServerOptions.OwnPasswordVariable] = password;
        start.RedirectStandardInput = true;
        start.RedirectStandardOutput = true;
        processBegan = Stopwatch.GetTimestamp();
        return Process.Start(start)!;
    }
}
