using System.IO.Compression;
using System.Text;

namespace Quorvane.Game;

/// <summary>Texts that travel compressed and as Base64.</summary>
public static class GZipHelper
{
    /// <summary>More than the largest reply, less than what a small malicious one could expand to.</summary>
    private const int MaxTextLength = 256 * 1024 * 1024;

    public static string CompressToBase64String(string stringToCompress)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest))
            zip.Write(Encoding.UTF8.GetBytes(stringToCompress));
        return Convert.ToBase64String(packed.ToArray());
    }

    /// <summary>A text that is already XML or JSON is returned as it is, with success set to false.</summary>
    public static string DecompressToStringFromBase64String(string? base64String, out bool success)
    {
        success = false;
        if (string.IsNullOrEmpty(base64String)) return "";
        if (base64String[0] is '<' or '{') return base64String;
        using var zip =
            new GZipStream(new MemoryStream(Convert.FromBase64String(base64String)), CompressionMode.Decompress);
        using var unpacked = new MemoryStream();
        var part = new byte[81920];
        while (true)
        {
            var read = zip.Read(part);
            if (read == 0) break;
            if (unpacked.Length + read > MaxTextLength)
                throw new InvalidDataException("The unpacked text is far too long.");
            unpacked.Write(part, 0, read);
        }
        unpacked.Position = 0;
        using var reader = new StreamReader(unpacked, Encoding.UTF8);
        var text = reader.ReadToEnd();
        success = true;
        return text;
    }
}
