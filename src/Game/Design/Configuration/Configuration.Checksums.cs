namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>Ends every text that a request checksum is made of.</summary>
    public static string OskChecksum => BuildSettings.Current.ChecksumSalt;

    /// <summary>Ends the value list of most request checksums, before the salt.</summary>
    public static string ChecksumKey => BuildSettings.Current.ChecksumKey;

    /// <summary>Stands in the check value with which a game asks to count an achievement again.</summary>
    public static string AchievementSyncKey => BuildSettings.Current.AchievementSyncKey;
}
