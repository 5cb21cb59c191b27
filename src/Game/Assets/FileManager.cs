namespace Quorvane.Game;

/// <summary>The catalogue of the files that the game downloads.</summary>
public partial class FileManager : SingletonManager<FileManager>
{
    public static List<QVFile> GetAllFiles() => [.. DesignTables.Files.All];
    public static List<QVFile> GetFilesByCategory(FileDownloadCategory category) =>
        [.. DesignTables.Files.All.Where(f => f.FileDownloadCategory == category)];
    public static bool FileIsCategory(int id, FileDownloadCategory category) =>
        GetFileById(id)?.FileDownloadCategory == category;
    public static QVFile? GetFileById(int id) => DesignTables.Files.Find(id);
    public static QVFile? GetFileByName(string name) => DesignTables.Files.All.LastOrDefault(f => f.Filename == name);
}
