/*
 * Passes file calls on to DataFiles, converts text to binary digits and back, and reads the
 * version of a table on disk. The two conversions undo each other for ASCII text only, since any
 * other character becomes a question mark on the way in.
 */
using System.Globalization;
using System.Text;
using System.Xml;

namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class SimpleManager
{
    private const int Digits = 8;

    public static string GetDataRootPath => Path.GetDirectoryName(DataFiles.Folder)!;
    public static string GetDataServerPath => DataFiles.Folder;

    /// <summary>Changes nothing: the folders follow the chosen server at once.</summary>
    public static void ResetDirectoryPaths(bool delete = false) { }

    public static bool HasFile(string filename) => DataFiles.Has(filename);
    public static void SaveBytes(string filename, byte[] bytes) => DataFiles.Write(filename, bytes);

    /// <summary>Eight binary digits for each character.</summary>
    public static string StringToBinary(string data) => string.Concat(
        Encoding.ASCII.GetBytes(data).Select(static letter => letter.ToString("b8", CultureInfo.InvariantCulture)));

    /// <summary>
    /// Cuts the text into groups of eight: "0100000101000010" gives the bytes 65 and 66, so "AB".
    /// Characters other than 0 and 1 make Parse throw.
    /// </summary>
    public static string BinaryToString(string data) =>
        Encoding.ASCII.GetString([.. data.Chunk(Digits).Select(
            static digits => byte.Parse(digits, NumberStyles.AllowBinarySpecifier, CultureInfo.InvariantCulture))]);

    /// <summary>The version that a kept table names; 0 for none.</summary>
    public static void GetDesignTableVersionOnDisk(string XMLDesignTableFileName, string XMLDesignTableName,
        XMLVersionDelegate del)
    {
        // Remains 0 when the file or the element is missing, or when reading fails with one of the
        // exceptions caught below.
        var version = 0;
        try
        {
            if (DataFiles.Read(XMLDesignTableFileName) is { } text)
            {
                using var reader = XmlReading.Open(text);
                if (reader.ReadToFollowing(XMLDesignTableName))
                    version = reader.GetAttribute("version").ToNullableInt() ?? 0;
            }
        }
        catch (Exception e) when (e is XmlException or IOException or UnauthorizedAccessException)
        {
            CrashlyticsHelper.LogException(e);
        }
        // Stands outside the try, so an exception thrown by the delegate isn't logged as a failed
        // read.
        del(version);
    }
}
