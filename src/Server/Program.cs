using Quorvane.Engine;
using Quorvane.Server;

LogFile? log = null;
try
{
    if (args is ["fight", .. var captains]) return Arena.Run(captains);
    var options = ServerOptions.Read(args);
    log = new LogFile(Path.Combine(options.Data, "server.log"));
    // Whoever starts this process holds its input open: when they end, however they end, so does the server. A signal ends it as well.
    var input = Task.Run(static () =>
    {
        while (Console.In.ReadLine() != null) { }
    });
    await using var server = await GameServer.Start(options with { Log = log.Write });
    if (input.IsCompleted) throw new IOException("The server runs until its input ends, and it had none from the start. docs/operating.md shows how to run it as a service.");
    Console.WriteLine(server.Url);
    await Task.WhenAny(input, server.Stopping);
    return 0;
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
{
    if (Console.IsOutputRedirected) Console.WriteLine(e.Message);
    else LogListeners.ToConsole(new LogLine(LogLevel.Error, e.Message, null));
    log?.Keep(new LogLine(LogLevel.Error, e.Message, null));
    return 1;
}
finally
{
    log?.Dispose();
}
