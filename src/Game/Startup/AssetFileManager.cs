using Quorvane.Engine;

namespace Quorvane.Game;

public partial class AssetFileManager
{
    /// <summary>Brings a file of the catalogue to the device and reports to the handler.</summary>
    public static void downloadAsset(QVFile file, DownloadAssetsCompletionHandler handler, int downloadSeed) => Later.Answer();

    /// <summary>The picture of a file, shared by all who ask; none while it isn't on the device.</summary>
    public static Texture? TextureOf(QVFile file, bool repeats) => Later.Answer<Texture?>();
}
