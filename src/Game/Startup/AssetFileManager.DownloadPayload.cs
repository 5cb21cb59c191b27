namespace Quorvane.Game;

public partial class AssetFileManager
{
    /// <summary>The files of one download, and how it goes.</summary>
    public sealed partial class DownloadPayload;
}
