using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The log of a server or a game, for its operator, including refusals, which the console leaves out. A line is a line,
/// whatever strangers sent, and holds no secrets; a full file makes way for a new one, and on a full disk the game goes
/// on.
/// </summary>
public sealed class LogFile(string path) : IDisposable
{
    private const long MaxSize = 10 * 1024 * 1024;
    private const int MaxLineLength = 2000;

    private readonly Lock turn = new();
    private StreamWriter? file;
    private bool hasFailed;

    public void Write(LogLine line)
    {
        LogListeners.ToConsole(line);
        Keep(line);
    }

    /// <summary>Writes to the file alone.</summary>
    public void Keep(LogLine line)
    {
        lock (turn)
        {
            try
            {
                if (file?.BaseStream.Length > MaxSize) TurnOver();
                file ??= Open();
                // The end may have moved: a second server that finds the world in use says so in the same file.
                file.BaseStream.Seek(0, SeekOrigin.End);
                file.WriteLine(Secrets.Mask(string.Create(CultureInfo.InvariantCulture,
                    $"{DateTime.UtcNow:s} {line.Level}: {InOneLine(line.Text)}{Indented(line.Cause)}")));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                if (!hasFailed)
                    LogListeners.ToConsole(new LogLine(LogLevel.Warning, $"The log can't be written: {e.Message}",
                        Cause: null));
                hasFailed = true;
            }
        }
    }

    /// <summary>Writes an error that ends the program into the file as well.</summary>
    public void KeepCrash(string text) =>
        AppDomain.CurrentDomain.UnhandledException += (_, crash) =>
            Keep(new LogLine(LogLevel.Error, text, crash.ExceptionObject as Exception));

    public void Dispose()
    {
        lock (turn)
        {
            file?.Dispose();
            // Other threads may still log while the server ends: the next line opens the file again.
            file = null;
        }
    }

    private StreamWriter Open()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return new StreamWriter(new FileStream(path, FileMode.Append, FileAccess.Write,
            FileShare.ReadWrite | FileShare.Delete, bufferSize: 0))
        { AutoFlush = true };
    }

    private void TurnOver()
    {
        file!.Dispose();
        file = null;
        try
        {
            File.Move(path, path + ".old", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another program has one of the two files open: the log goes on in the full one.
        }
    }

    /// <summary>
    /// An exception takes several lines. Its message may hold a stranger's text, which could pass for lines of the log
    /// if they weren't indented.
    /// </summary>
    private static string Indented(Exception? cause) => string.Concat(
        cause?.ToString().ReplaceLineEndings("\n").Split('\n').Select(static line => "\n    " + InOneLine(line)) ?? []);

    private static string InOneLine(string text) =>
        string.Concat((text.Length > MaxLineLength ? text[..MaxLineLength] + "..." : text).Select(static letter =>
            char.IsControl(letter) ? ' ' : letter));
}
