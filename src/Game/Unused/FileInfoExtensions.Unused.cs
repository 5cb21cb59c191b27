using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class FileInfoExtensions
{
    /// <summary>Whether another program has the file open.</summary>
    public static bool IsLocked(this FileInfo file)
    {
        try
        {
            using var stream = SafeFile.OpenExclusive(file.FullName, new FileStreamOptions());
            return false;
        }
        catch (IOException)
        {
            return true;
        }
    }
}
