using Quorvane.Engine;
using Quorvane.Server;

try
{
    if (args is ["fight", .. var captains]) return Arena.Run(captains);
    var options = ServerOptions.Read(args);
    using var log = new LogFile(Path.Combine(options.Data, "server.log"));
    await using var server = await GameServer.Start(options with { Log = log.Write });
    Console.WriteLine(server.Url);
    // Whoever started this process holds its input open: when they end, however they end, so does the server. A signal ends it as well.
    var input = Task.Run(static () =>
    {
        while (Console.In.ReadLine() != null) { }
    });
    await Task.WhenAny(input, server.Stopping);
    return 0;
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException)
{
    if (Console.IsOutputRedirected) Console.WriteLine(e.Message);
    else LogListeners.ToConsole(new LogLine(LogLevel.Error, e.Message, null));
    return 1;
}
