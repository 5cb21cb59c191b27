using System.Buffers.Binary;
using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// The file beside the world's that holds its latest changes. The database drops everything behind a damaged spot in
/// it, and soon writes over it.
/// </summary>
internal static class Companion
{
    private const int Header = 32, ChangeHeader = 24, Page = 4096;

    public static string Of(string world) => world + "-wal";

    /// <summary>Copies the companion if it holds more pages than the database has read: those would be lost.</summary>
    public static void KeepUnread(string world, int read)
    {
        var companion = Read(Of(world));
        if (!HasMore(companion, read)) return;
        var aside = Of(Aside(world));
        File.WriteAllBytes(aside, companion);
        Log.Warning(
            $"{Of(world)} is damaged: the latest changes of the world are lost. What is left of them is {aside}.");
    }

    /// <summary>The name under which a damaged world is kept.</summary>
    public static string Aside(string world) =>
        string.Create(CultureInfo.InvariantCulture, $"{world}.damaged-{DateTime.Now:yyyy-MM-dd-HHmmss}");

    /// <summary>
    /// The database has the file open for writing. Windows refuses any other reader that doesn't allow that, and no
    /// world would open again after a crash.
    /// </summary>
    private static byte[] Read(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    private static bool HasMore(ReadOnlySpan<byte> file, int read)
    {
        if (file.Length < Header + ChangeHeader + Page) return false;
        if (BinaryPrimitives.ReadUInt32BigEndian(file) is not (0x377f0682 or 0x377f0683)) return true;
        // Pages of earlier rounds, which the world's file has already, have another mark than the header.
        var mark = file.Slice(16, 8);
        for (var at = Header + (read * (ChangeHeader + Page));
            at + ChangeHeader + Page <= file.Length; at += ChangeHeader + Page)
        {
            // A change that wasn't finished has no last page, whose second number is the world's size.
            var isLast = BinaryPrimitives.ReadInt32BigEndian(file[(at + 4)..]) != 0;
            if (isLast && file.Slice(at + 8, 8).SequenceEqual(mark)) return true;
        }
        return false;
    }
}
