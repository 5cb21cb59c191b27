using System.Text;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Replies that are kept on the device. Each server has a folder, so that two of them never mix.</summary>
public static class DataFiles
{
    public static string Folder => Path.Combine(DataFolder.Path, "Data", Configuration.Cache);

    public static bool Has(string name) => File.Exists(PathOf(name));

    public static string? Read(string name) => Has(name) ? File.ReadAllText(PathOf(name)) : null;

    /// <summary>
    /// Writes a file, so that it is always either the old or the new one. Callers hide credentials first.
    /// </summary>
    public static void Write(string name, string text) => WriteTo(PathOf(name), Encoding.UTF8.GetBytes(text));

    /// <summary>Writes a reply that can be asked for again, so a full disk doesn't end the game.</summary>
    public static bool SaveXml(string name, string text)
    {
        try
        {
            Write(name, text);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be saved and will be requested again next time: {e.Message}");
            return false;
        }
    }

    public static void Delete(string name)
    {
        if (Has(name)) File.Delete(PathOf(name));
    }

    public static void DeleteAll()
    {
        if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Writes a file that isn't text. Its extension differs, so the other methods don't find it.</summary>
    public static void Write(string name, byte[] bytes) => WriteTo(PathOf(name, ".bin"), bytes);

    private static void WriteTo(string path, byte[] bytes)
    {
        Device.EnsureDiskSpace(bytes.Length);
        SafeFile.Write(path, bytes);
    }

    private static string PathOf(string name, string ending = ".txt") =>
        SafeFile.Inside(Folder, name + ending)
        ?? throw new ArgumentException($"\"{name}\" isn't the name of a data file.");
}
