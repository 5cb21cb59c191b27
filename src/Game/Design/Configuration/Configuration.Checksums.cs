namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The salt at the end of every text from which a request checksum is made.</summary>
    public static string OskChecksum => BuildSettings.Current.ChecksumSalt;

    /// <summary>The key after the values in most request checksums, before the salt.</summary>
    public static string ChecksumKey => BuildSettings.Current.ChecksumKey;

    /// <summary>The key in the checksum of a request to count an achievement again.</summary>
    public static string AchievementSyncKey => BuildSettings.Current.AchievementSyncKey;
}
