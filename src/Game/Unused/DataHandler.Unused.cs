using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public class DataHandler
{
    public static void SaveText(string filePath, string fileName, string text) =>
        SaveText(Path.Combine(filePath, fileName), text);

    public static void SaveText(string fullPath, string text) => SafeFile.Write(fullPath, text);

    public static string? LoadText(string filePath) => File.Exists(filePath) ? File.ReadAllText(filePath) : null;

    /// <summary>Whether there was a folder to delete.</summary>
    public static bool DeleteDirectory(string fullPath)
    {
        if (!Directory.Exists(fullPath)) return false;
        Directory.Delete(fullPath, recursive: true);
        return true;
    }

    public static string FileNameExcludeExtension(FileInfo file) =>
        file.Extension.Length == 0 ? file.Name : file.Name.Replace(file.Extension, "", StringComparison.Ordinal);

    /// <summary>The matching files of the folder and of those in it, the last used first.</summary>
    public static List<FileInfo> GetFileInfoInDirectory(string path, string searchPattern) =>
        new DirectoryInfo(path).GetFiles(searchPattern, SearchOption.AllDirectories)
            .OrderByDescending(file => file.LastAccessTimeUtc).ThenByDescending(file => file.LastWriteTimeUtc).ToList();

    public static string GetRelativeProjectPathFromFullPath(string fullPath) =>
        fullPath[fullPath.IndexOf("Assets", StringComparison.Ordinal)..];
}
