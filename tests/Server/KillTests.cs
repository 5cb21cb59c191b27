using System.Diagnostics;
using System.Runtime.InteropServices;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>The server as a process of its own, as the game runs it.</summary>
public sealed class KillTests : IDisposable
{
    private readonly string folder = Path.Combine(Path.GetTempPath(), "quorvane-kill-" + Guid.NewGuid().ToString("N"));
    private readonly int port = FreePort.Next();
    private Process? process;

    public void Dispose()
    {
        if (process is { HasExited: false }) process.Kill();
        process?.WaitForExit();
        process?.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Each gift leaves the player and reaches the fleet, or neither.</summary>
    [Fact]
    public void Answered_calls_survive_a_kill_and_nothing_is_left_half_done()
    {
        const int Much = 1_000_000;
        var url = Run();
        using var player = new TestPlayer(url, "device-of-one").LoggedIn();
        player.Ask("/TestService/Give", ("rewards", $"vorazir:{Much}"));
        var before = player.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.Credits;
        var last = 0;
        while (player.Ask("/AllianceService/DonateVorazir", static call => call.With("quantity", 1)
            .Checked(ServerCall.Time, Configuration.ChecksumKey).Post().Token()).Message.Length == 0)
        {
            // It is killed from outside, in the middle of a call.
            if (++last == 50) _ = Task.Run(process!.Kill);
        }

        process!.WaitForExit();
        Run();
        // The answer to the last one may have been lost on its way.
        var after = player.Ask("/UserService/GetCurrentUser").User;
        Assert.InRange(after.Alliance!.Credits, last, last + 1);
        Assert.Equal(before, after.Credits + after.Alliance.Credits);
    }

    [Fact]
    public void The_server_ends_with_the_program_that_started_it()
    {
        Run();
        process!.StandardInput.Close();
        Assert.True(process.WaitForExit(TimeSpan.FromMinutes(1)));
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>A service has no input.</summary>
    [Fact]
    public void The_server_ends_when_the_system_asks_it_to()
    {
        Run(isChild: false);
        process!.StandardInput.Close();
        AskToEnd(process.Id);
        Assert.True(process.WaitForExit(TimeSpan.FromMinutes(1)));
        Run();
    }

    /// <summary>Outside of Windows any user of the machine who can read a file can also lock it.</summary>
    [Fact]
    public void A_locked_log_file_doesnt_stop_the_server()
    {
        if (OperatingSystem.IsWindows()) return;
        var log = Path.Combine(Directory.CreateDirectory(folder).FullName, "server.log");
        using var held = new FileStream(log, FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        Run();
        Assert.NotEqual(0, new FileInfo(log).Length);
    }

    /// <summary>"dotnet watch" asks a game that has its server within to close, and then starts the next one.</summary>
    [Fact]
    public async Task Inside_another_program_the_server_leaves_a_request_to_end_to_that_program()
    {
        var isTaken = new TaskCompletionSource<bool>();
        // The last to register is asked first.
        using var program = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            isTaken.TrySetResult(signal.Cancel);
            signal.Cancel = true;
        });
        await using var server = await GameServer.Start(new ServerOptions { Data = folder });
        AskToEnd(Environment.ProcessId);
        Assert.False(await isTaken.Task.WaitAsync(TimeSpan.FromMinutes(1)));
    }

    // Every shell has a "kill" of its own; the program is missing on a bare system.
    private static void AskToEnd(int id)
    {
        using var kill = Process.Start("sh", ["-c", $"kill -TERM {id}"]);
        kill.WaitForExit();
    }

    private string Run(bool isChild = true)
    {
        process?.Dispose();
        var program = Path.ChangeExtension(typeof(GameServer).Assembly.Location, ".dll");
        process = Process.Start(new ProcessStartInfo("dotnet", [
            program, .. isChild ? ["--child"] : Array.Empty<string>(), "--tests", "--data", folder, "--port",
            port.ToString(System.Globalization.CultureInfo.InvariantCulture)
        ])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true,
        })!;
        return process.StandardOutput.ReadLine() ?? throw new IOException("The server didn't start.");
    }
}
