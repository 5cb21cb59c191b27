/*
 * Names two ways to fetch something, with Download as the default.
 */
namespace Quorvane.Game;

public enum DownloadType
{
    Download, Stream,
}
