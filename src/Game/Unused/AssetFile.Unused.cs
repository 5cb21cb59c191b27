namespace Quorvane.Game;

/// <summary>A file of the framework's own asset list.</summary>
public sealed class AssetFile
{
    public int Id { get; set; }
    public string Filename { get; set; } = "";
    public DateTime DateUpdated { get; set; }
    public FileType FileType { get; set; }

    /// <summary>From the last dot on.</summary>
    public string FileExtension => Filename.LastIndexOf('.') is >= 0 and var dot ? Filename[dot..] : "";
}
