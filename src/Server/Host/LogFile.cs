using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>What the server says of itself, for whoever runs it: refusals too, which the console leaves out.</summary>
internal sealed class LogFile : IDisposable
{
    private const long Longest = 10 * 1024 * 1024;

    private readonly Lock turn = new();
    private readonly StreamWriter file;

    public LogFile(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        if (File.Exists(path) && new FileInfo(path).Length > Longest) File.Move(path, path + ".old", overwrite: true);
        file = new StreamWriter(path, append: true) { AutoFlush = true };
    }

    public void Write(LogLine line)
    {
        LogListeners.ToConsole(line);
        lock (turn) file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:s} {line.Level}: {line.Text}{(line.Cause == null ? "" : "\n" + line.Cause)}"));
    }

    public void Dispose()
    {
        lock (turn) file.Dispose();
    }
}
