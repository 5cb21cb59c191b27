using System.Buffers.Binary;
using System.Globalization;
using Microsoft.Win32.SafeHandles;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// The write-ahead log: the file beside the world's that holds its latest changes. The database drops everything after
/// a damaged spot in it, and soon writes over it.
/// </summary>
internal static class Companion
{
    private const int Header = 32, ChangeHeader = 24, Page = 4096;

    /// <summary>The numbers with which a companion begins, by the byte order of its checksums.</summary>
    private const uint LittleEndian = 0x377f0682, BigEndian = 0x377f0683;

    public static string Of(string world) => world + "-wal";

    /// <summary>Copies the companion if it holds more pages than the database has read: those would be lost.</summary>
    public static void KeepUnread(string world, int read)
    {
        // The database has the file open for writing. Windows refuses any other reader that doesn't allow that, and no
        // world would open again after a crash.
        using var companion = new FileStream(Of(world), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        if (!HasMore(companion.SafeFileHandle, read)) return;
        var aside = Of(Aside(world));
        using (var kept = File.Create(aside)) companion.CopyTo(kept);
        Log.Warning(
            $"{Of(world)} is damaged: the latest changes of the world are lost. What is left of them is in {aside}.");
    }

    /// <summary>The name under which a damaged world is kept.</summary>
    public static string Aside(string world) =>
        string.Create(CultureInfo.InvariantCulture, $"{world}.damaged-{DateTime.Now:yyyy-MM-dd-HHmmss}");

    /// <summary>It may be large if a crash came in the middle of a copy: only the headers are read.</summary>
    private static bool HasMore(SafeFileHandle file, int read)
    {
        var length = RandomAccess.GetLength(file);
        if (length < Header + ChangeHeader + Page) return false;
        Span<byte> header = stackalloc byte[Header], change = stackalloc byte[ChangeHeader];
        RandomAccess.Read(file, header, 0);
        if (BinaryPrimitives.ReadUInt32BigEndian(header) is not (LittleEndian or BigEndian)) return true;
        // Pages of earlier rounds, which are already in the world's file, don't have the header's mark.
        var mark = header.Slice(16, 8);
        for (var at = Header + (read * (long)(ChangeHeader + Page));
            at + ChangeHeader + Page <= length; at += ChangeHeader + Page)
        {
            RandomAccess.Read(file, change, at);
            // A change that wasn't finished has no last page, whose second number is the world's size.
            var isLast = BinaryPrimitives.ReadInt32BigEndian(change[4..]) != 0;
            if (isLast && change.Slice(8, 8).SequenceEqual(mark)) return true;
        }
        return false;
    }
}
