namespace Quorvane.Game;

/// <summary>What client and server must agree on. The server doesn't rely on any of it.</summary>
public partial class Configuration
{
    /// <summary>Ends every text that a request checksum is made of.</summary>
    public static string OskChecksum => BuildSettings.Get("ChecksumSalt");

    /// <summary>Ends the value list of most request checksums, before the salt.</summary>
    public static string ChecksumKey => BuildSettings.Get("ChecksumKey");
}
