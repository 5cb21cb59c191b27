using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>An entry of the asset catalogue.</summary>
[XmlName("File")]
public partial class QVFile : QVObject
{
    public DateTime DateUpdated { get; set; } = XmlValues.OriginDate;
    public int Id { get; set; }
    public string Filename { get; set; } = "";
    public FileType FileType { get; set; }
    public FileDownloadCategory FileDownloadCategory { get; set; }

    /// <summary>The file's name on the device and in the download's address.</summary>
    public string AwsFilename { get; set; } = "";
    public double Size { get; set; }
    public bool IsLanguageSpecific { get; set; }

    /// <summary>The picture stays in memory when scenes change.</summary>
    [NotXml] public bool ShouldPersistTextureData { get; set; }

    /// <summary>It is one of the game's pictures: "Textures/" and its id. The game itself never sets this.</summary>
    [NotXml] public bool UseLocalFile { get; set; }

    /// <summary>It is in <see cref="ByteData"/> until the file has come. The game itself never sets this.</summary>
    [NotXml] public bool InMemory { get; set; }
    [NotXml] public byte[]? ByteData { get; set; }

    /// <summary>The extension with its dot; empty if the name has none.</summary>
    public string FileExtension => Path.GetExtension(Filename);

    /// <summary>Null for a name that leads out of the asset folder.</summary>
    public string? PathOnDevice => SafeFile.Inside(AssetFileManager.GetAssetRootPath, AwsFilename);

    /// <summary>Sounds that ship with the game needn't be downloaded.</summary>
    private bool IsBuiltIn => FileType == FileType.Sound
        && File.Exists(SafeFile.Inside(Path.Combine(AppFiles.Folder("content"), "builtin", "sounds"), Filename));

    /// <summary>
    /// The file is here, whole, and no older than the catalogue says. Any other is deleted, so that it is downloaded
    /// again.
    /// </summary>
    public bool DoesFileExist(bool ignoreModifiedDate = false)
    {
        if (IsBuiltIn) return true;
        if (PathOnDevice is not { } path || !File.Exists(path)) return false;
        var length = new FileInfo(path).Length;
        var isWhole = length > 0 && (Size <= 0 || length == (long)Size);
        // A file is never stamped with a future date, even if the catalogue has one.
        var isNewest = ignoreModifiedDate || DateUpdated > SharedManager.CurrentTime()
            || AssetFileManager.GetLastModifiedDateOfFile(path) >= DateUpdated;
        if (isWhole && isNewest) return true;
        File.Delete(path);
        return false;
    }
}
