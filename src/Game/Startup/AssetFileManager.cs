using Quorvane.Engine;

namespace Quorvane.Game;

public partial class AssetFileManager
{
    /// <summary>Brings a file of the catalogue to the device and reports to the handler.</summary>
    public static void downloadAsset(QVFile file, DownloadAssetsCompletionHandler handler, int downloadSeed) => Later.Answer();
}
