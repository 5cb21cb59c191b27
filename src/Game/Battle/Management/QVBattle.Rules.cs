using System.Globalization;

namespace Quorvane.Game;

/// <summary>
/// What follows from the kind of battle: its end, orders, song, and whether it counts. Rules of rooms and crew are in
/// <c>Battle/Rules</c>.
/// </summary>
public partial class QVBattle
{
    private const int DefaultTimeLimit = 7200, DefaultBackground = 4, LastStepOfFirstFight = 18;

    private List<RoomDesign>? stationRooms;
    private ChallengeDesign? challenge;
    private QVBackground? background;

    /// <summary>The mission's event, set by the story to which the battle belongs.</summary>
    [NotXml] public QVMissionEvent? MissionEvent { get; set; }

    public ChallengeDesign? ChallengeDesign => challenge ??= Designs.Find<ChallengeDesign>(ChallengeDesignId);
    public bool IsAIBattle => ChallengeDesign?.ChallengeType == ChallengeType.AI;

    /// <summary>
    /// Whether two players fight the battle at the same time, each
    /// in their own game. They can talk, and nothing is used up.
    /// </summary>
    public bool IsLive => BattleType == BattleType.Friendly && ChallengeDesign is { IsRealTime: true };

    /// <summary>
    /// Whether the player can give orders. Some challenges allow none, and neither do live battles: an order reaches
    /// only the game in which it is given, so the two games would end differently.
    /// </summary>
    public bool TakesOrders => ChallengeDesign == null || ChallengeDesign.IsManualCommandEnabled && !IsLive;

    /// <summary>
    /// The player's first fight. It teaches how to fight, and no room has power until the player gives it.
    /// </summary>
    public bool IsLesson =>
        MissionDesignId == MissionDesign.First && AttackingQvUser is { TutorialStatus: < LastStepOfFirstFight };

    /// <summary>Whether the log lists the battle among the missions, not among fights between players.</summary>
    public bool IsOfMissions => BattleType is BattleType.Mission or BattleType.PVE || IsLive;

    /// <summary>
    /// Whether the player is the defender. A shared battle is shown from the side of the player who shared it.
    /// </summary>
    public bool IsDefense
    {
        get
        {
            var sharer = BattleManager.replayViewerUserId;
            if (isReplay && sharer != 0) return sharer == DefendingUserId;
            return CurrentPlayer.Instance.Ship?.ShipId == DefendingShipId;
        }
    }

    /// <summary>The song that plays during the battle. A stronger enemy has one of its own.</summary>
    public string Song
    {
        get
        {
            if (IsOfMissions) return "BattleMission";
            var (own, enemy) = (AttackingShipDesign?.ShipLevel, DefendingShipDesign?.ShipLevel);
            if (IsDefense) (own, enemy) = (enemy, own);
            return enemy > own ? "BattleDanger" : "Battle";
        }
    }

    /// <summary>
    /// Whether the battle changes trophies, loot, wins and immunity. The rewards of other battles are decided by what
    /// they belong to. A lost defence that was avenged still counts.
    /// </summary>
    public bool IsRanked =>
        ChallengeDesignId == 0 && BattleType is BattleType.PVP or BattleType.PVPRevenge or BattleType.PVPLocked;

    /// <summary>
    /// The trophies that the defender has won or, below 0, lost. In the legendary league trophies also
    /// move without a victory.
    /// </summary>
    public int DefenderTrophies
    {
        get
        {
            if (OutcomeType == OutcomeType.DefenderWon) return LoseTrophyResult;
            var attackerGains = OutcomeType == OutcomeType.AttackerWon || LeagueType == LeagueType.Legendary;
            return attackerGains ? -WinTrophyResult : 0;
        }
    }

    /// <summary>The time limit in frames.</summary>
    public int TimeLimit
    {
        get
        {
            if (ChallengeDesign is { SpecialRuleType: SpecialRuleType.BattleFramesLimit } rule)
                return rule.SpecialRuleArgument;
            if (FrameLimit > 0) return FrameLimit;
            return MissionEvent is { TimeLimit: >= 1 } mission
                ? mission.TimeLimit * BattleFrameController.FRAME_SIZE
                : DefaultTimeLimit;
        }
    }

    /// <summary>The weapons of the support station, in their order; unknown ones are left out.</summary>
    public List<RoomDesign>? StationRoomDesigns
    {
        get
        {
            if (StationRoomDesignIds == null) return null;
            stationRooms ??= [.. StationRoomDesignIds.Split(',', StringSplitOptions.TrimEntries)
                .Select(FindRoomDesign).OfType<RoomDesign>()];
            return stationRooms;
        }
    }

    private static RoomDesign? FindRoomDesign(string id) =>
        int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? Designs.Find<RoomDesign>(number)
            : null;

    public QVBackground? Background
    {
        get
        {
            var wanted = BackgroundId == 0 ? DefaultBackground : BackgroundId;
            if (background?.BackgroundDesignId != wanted) background = Designs.Find<QVBackground>(wanted);
            return background;
        }
    }

    public bool ReplayAvailable => SettingsManager.Instance.settings.ReplayAvailableDate < BattleEndDate;

    public bool CanBeRevenged => !IsStarBattle && ChallengeDesign == null && BattleType == BattleType.PVP
        && LeagueType != LeagueType.Legendary && OutcomeType == OutcomeType.AttackerWon
        && CurrentPlayer.Instance.Ship is { } own && AttackingShipId != own.ShipId && DefendingShipId == own.ShipId;
}
