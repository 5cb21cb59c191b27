namespace Quorvane.Game;

/// <summary>One battle: two ships, a seed and all commands. With these it can run again, to the same end.</summary>
[XmlName("Battle")]
public partial class QVBattle : QVObject
{
    public const string ReplayObstacle = "This battle is not available for replay.";

    public int BattleId { get; set; }
    public int AttackingShipId { get; set; }
    public int DefendingShipId { get; set; }
    public int AttackingUserId { get; set; }
    public int DefendingUserId { get; set; }
    public int DefendingShipDesignId { get; set; }
    public int AttackingShipDesignId { get; set; }

    /// <summary>
    /// The seed of the random numbers, from 1 to 30,000. Above that the draws of a long battle overflow.
    /// </summary>
    public int RandomSeed { get; set; }
    public DateTime BattleDate { get; set => field = XmlValues.WholeSecond(value); }
    public DateTime BattleEndDate { get; set => field = XmlValues.WholeSecond(value); }
    public string AttackingShipXml { get; set => field = Unpacked(value); } = "";
    public string DefendingShipXml { get; set => field = Unpacked(value); } = "";

    /// <summary>The log of manual commands.</summary>
    public string Commands { get; set; } = "";
    [WithoutBlanks] public OutcomeType OutcomeType { get; set; }
    public int WinTrophyResult { get; set; }
    public int LoseTrophyResult { get; set; }
    [XmlName("AttackerWinRewards")]
    public string AttackerWinRewardsString
    {
        get;
        set
        {
            field = value;
            attackerWin.Read(value);
        }
    } = "";

    [XmlName("AttackerBaseWinRewards")]
    public string AttackerBaseWinRewardsString
    {
        get;
        set
        {
            field = value;
            attackerBaseWin.Read(value);
        }
    } = "";

    [XmlName("AttackerLoseRewards")]
    public string AttackerLoseRewardsString
    {
        get;
        set
        {
            field = value;
            attackerLose.Read(value);
        }
    } = "";

    [XmlName("DefenderWinRewards")]
    public string DefenderWinRewardsString
    {
        get;
        set
        {
            field = value;
            defenderWin.Read(value);
        }
    } = "";

    [XmlName("DefenderLoseRewards")]
    public string DefenderLoseRewardsString
    {
        get;
        set
        {
            field = value;
            defenderLose.Read(value);
        }
    } = "";

    public int MissionDesignId { get; set; }
    public int MissionEventId { get; set; }
    [WithoutBlanks] public OutcomeType ClientOutcomeType { get; set; }
    public int BattleEndFrame { get; set; }
    public int ClientEndFrame { get; set; }
    public string AttackingUserXml { get; set => field = Unpacked(value); } = "";
    public string DefendingUserXml { get; set => field = Unpacked(value); } = "";
    [WithoutBlanks] public OutcomeType ServerOutcomeType { get; set; }
    public int AllianceWarId { get; set; }
    public string AttackingShipName { get; set; } = "";
    public string DefendingShipName { get; set; } = "";
    [WithoutBlanks] public BattleType BattleType { get; set; }
    public int StationShipDesignId { get; set; }
    public string? StationRoomDesignIds { get; set; }
    public int ChallengeDesignId { get; set; }
    public string AttackingAllianceName { get; set; } = "";
    public string DefendingAllianceName { get; set; } = "";
    public int AttackingAllianceSpriteId { get; set; }
    public int DefendingAllianceSpriteId { get; set; }
    public bool IsStarBattle { get; set; }
    public int BackgroundId { get; set; }
    [WithoutBlanks] public OutcomeType DefendingClientOutcomeType { get; set; }
    public int DefendingClientEndFrame { get; set; }
    public LeagueType LeagueType { get; set; }
    [WithoutBlanks] public UserType AttackingUserType { get; set; }
    [WithoutBlanks] public UserType DefendingUserType { get; set; }

    /// <summary>
    /// The time limit in frames, if the record has one; 0 otherwise.
    /// A later run of the battle doesn't know the mission's event.
    /// </summary>
    public int FrameLimit { get; set; }

    /// <summary>The battle follows its log, to be watched, judged or checked, and isn't finalised.</summary>
    [NotXml] public bool isReplay { get; set; }
    [NotXml] public int? AttackingAllianceId { get; set; }
    [NotXml] public int? DefendingAllianceId { get; set; }

    /// <summary>Unpacks a long text if the server has sent it packed.</summary>
    private static string Unpacked(string text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.AsSpan().Trim().StartsWith("<")) return text;
        var mayBePacked = SettingsManager.HasInstance
            && SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.UseBattleDataCompression);
        return mayBePacked ? PackedData.UnpackText(text) : text;
    }
}
