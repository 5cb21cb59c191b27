using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Replies kept on the device, one folder for each server, so that two servers never mix.</summary>
public static class DataFiles
{
    public static string Folder => Path.Combine(DataFolder.Path, "Data", Configuration.Cache);

    public static bool Has(string name) => File.Exists(PathOf(name));

    public static string? Read(string name) => Has(name) ? File.ReadAllText(PathOf(name)) : null;

    /// <summary>Old or new, never half. What holds credentials isn't kept.</summary>
    public static void Write(string name, string text) => SafeFile.Write(PathOf(name), text);

    /// <summary>Writes what can be asked for again: a full disk doesn't end the game.</summary>
    public static bool Keep(string name, string text)
    {
        try
        {
            Write(name, text);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be kept and is asked for again next time: {e.Message}");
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

    /// <summary>For what is no text.</summary>
    public static void Write(string name, byte[] bytes) => SafeFile.Write(PathOf(name, ".bin"), bytes);

    private static string PathOf(string name, string ending = ".txt") =>
        SafeFile.Inside(Folder, name + ending) ?? throw new ArgumentException($"\"{name}\" is no name of a data file.");
}
