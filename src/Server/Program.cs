using System.Runtime.InteropServices;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Server;

if (ServerOptions.Answer(args, ServerOptions.Known) is { } answer)
{
    Console.WriteLine(answer);
    return 0;
}
LogFile? log = null;
try
{
    if (args is ["fight", .. var captains]) return Arena.Run(captains);
    var options = ServerOptions.Read(args);
    if (options.Command.Length > 0)
    {
        Console.WriteLine(await GameServer.Say(options));
        return 0;
    }
    log = new LogFile(Path.Combine(options.Data, "server.log"));
    log.KeepCrash("The server crashed.");
    log.Keep(new LogLine(LogLevel.Info, BuildInfo.Whole, Cause: null));
    // A game that starts it as its child holds its input open:
    // when that game ends, however it ends, so does the server.
    Task[] ends = options.IsChild ? [Task.Run(static () =>
    {
        while (Console.In.ReadLine() != null) { }
    })] : [];
    await using var server = await GameServer.Start(options with { Log = log.Write });
    Console.WriteLine(server.Url);
    if (server.Invitation is { } invitation) Console.WriteLine(invitation);
    var asked = new TaskCompletionSource();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    // The second wait throws the reason, if a damaged world has ended the server.
    await await Task.WhenAny([asked.Task, server.Damage, .. ends]);
    return 0;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        asked.TrySetResult();
    }
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
{
    if (Console.IsOutputRedirected) Console.WriteLine(e.Message);
    else LogListeners.ToConsole(new LogLine(LogLevel.Error, e.Message, Cause: null));
    log?.Keep(new LogLine(LogLevel.Error, e.Message, Cause: null));
    return e is DamagedWorldException ? DamagedWorldException.ExitCode : 1;
}
finally
{
    log?.Dispose();
}
