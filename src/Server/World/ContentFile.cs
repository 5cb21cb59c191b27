using System.Text.Json;
using System.Xml;

namespace Quorvane.Server;

/// <summary>Reads the world's files, and names the one that can't be read.</summary>
internal static class ContentFile
{
    public static T Read<T>(string file, Func<string, T> read)
    {
        try
        {
            return read(File.ReadAllText(file));
        }
        catch (Exception e) when (e is XmlException or JsonException or FormatException or ArgumentException
            or InvalidOperationException)
        {
            throw new IOException($"{file} can't be read: {e.Message}", e);
        }
    }

    /// <summary>Reads a file that may be missing; if it is, another value takes its place.</summary>
    public static T Read<T>(string file, Func<string, T> read, T otherwise) =>
        File.Exists(file) ? Read(file, read) : otherwise;
}
