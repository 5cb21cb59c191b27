using System.Runtime.InteropServices;

namespace Quorvane.Engine;

/// <summary>
/// Files that are either old or new, never half-written: the new one gets a temporary name in the same folder, and is
/// then moved.
/// </summary>
public static partial class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> data, bool onlyForOwner = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // Two games may write the same file at once. With the same temporary name, they would mix their texts.
        var temporaryPath = $"{path}.{Path.GetRandomFileName()}";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (onlyForOwner) RestrictToOwner(options);
        try
        {
            using (var file = new FileStream(temporaryPath, options))
            {
                file.Write(data);
                file.Flush(flushToDisk: true);
            }
            File.Move(temporaryPath, path, overwrite: true);
        }
        catch
        {
            // Otherwise, each attempt on a full disk would leave a temporary file behind.
            File.Delete(temporaryPath);
            throw;
        }
    }

    public static void Write(string path, string text, bool onlyForOwner = false) =>
        Write(path, System.Text.Encoding.UTF8.GetBytes(text), onlyForOwner);

    /// <summary>A file that is made with these options is closed to other users of the machine.</summary>
    internal static void RestrictToOwner(FileStreamOptions options)
    {
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
    }

    /// <summary>
    /// Opens a file that no other program may have open. Only Windows sees to that by itself: see
    /// Directory.Build.targets.
    /// </summary>
    public static FileStream OpenExclusive(string path, FileStreamOptions options)
    {
        const int exclusive = 2, nonBlocking = 4;
        options.Share = FileShare.None;
        var file = new FileStream(path, options);
        // Some disks don't support locks. Linux and Macs have different error numbers for a held one.
        if (OperatingSystem.IsWindows() || flock(file.SafeFileHandle, exclusive | nonBlocking) == 0
                || Marshal.GetLastPInvokeError() is not (11 or 35))
            return file;
        file.Dispose();
        throw new IOException($"Another program is using {path}.");
    }

    /// <summary>The path of a file whose name came from outside; null if it would leave the folder.</summary>
    public static string? Inside(string folder, string? name)
    {
        if (string.IsNullOrWhiteSpace(name) || name.IndexOfAny(Path.GetInvalidPathChars()) >= 0
                || name.Contains(':', StringComparison.Ordinal))
            return null;
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var full = Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/')));
        return full.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? full : null;
    }

    [LibraryImport("libc", SetLastError = true)]
    private static partial int flock(SafeHandle file, int how);
}
