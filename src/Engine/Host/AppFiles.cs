using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>The folders that come with the program: beside it, or above it in a checkout.</summary>
public static class AppFiles
{
    /// <summary>The folder with this name; if there is none, the place for it beside the program.</summary>
    public static string Folder(string name)
    {
        var first = name.Split(Path.DirectorySeparatorChar)[0];
        for (var up = new DirectoryInfo(AppContext.BaseDirectory); up != null; up = up.Parent)
        {
            var folder = Path.Combine(up.FullName, name);
            // Windows and Macs also find "Settings" when asked for "settings", which may be another program's folder.
            if (Directory.Exists(folder) && up.EnumerateDirectories(first).Any(found => found.Name == first))
                return folder;
        }
        return Path.Combine(AppContext.BaseDirectory, name);
    }

    /// <summary>
    /// Reads a file whatever its folder is called: given a path, the reader takes it for an address, and reads "1%205"
    /// as "1 5".
    /// </summary>
    public static XDocument ReadXml(string path)
    {
        using var file = File.OpenRead(path);
        return XDocument.Load(file, LoadOptions.SetLineInfo);
    }
}
