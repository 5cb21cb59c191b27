namespace Quorvane.Game;

/// <summary>An entry of the asset catalogue.</summary>
[XmlName("File")]
public partial class QVFile : QVObject
{
    public DateTime DateUpdated { get; set; }
    public int Id { get; set; }
    public string Filename { get; set; } = "";
    public FileType FileType { get; set; }
    public FileDownloadCategory FileDownloadCategory { get; set; }

    /// <summary>Its name on the device and in the download's address.</summary>
    public string AwsFilename { get; set; } = "";
    public double Size { get; set; }
    public bool IsLanguageSpecific { get; set; }

    /// <summary>The picture stays in memory when scenes change.</summary>
    [NotXml] public bool ShouldPersistTextureData { get; set; }
}
