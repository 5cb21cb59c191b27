using System.Globalization;

namespace Quorvane.Game;

public partial class QVBattle
{
    private const int DefaultTimeLimit = 7200, DefaultBackground = 4, LastStepOfFirstFight = 18;

    private List<RoomDesign>? stationRooms;
    private ChallengeDesign? challenge;
    private QVBackground? background;

    /// <summary>Set by the story that the battle belongs to.</summary>
    [NotXml] public QVMissionEvent? MissionEvent { get; set; }

    public ChallengeDesign? ChallengeDesign => challenge ??= Designs.Find<ChallengeDesign>(ChallengeDesignId);
    public bool IsAIBattle => ChallengeDesign?.ChallengeType == ChallengeType.AI;

    /// <summary>Two players fight it at the same time, each in their own game, and can talk. Nothing is used up.</summary>
    public bool IsLive => BattleType == BattleType.Friendly && ChallengeDesign is { IsRealTime: true };

    /// <summary>Some challenges take none, nor do live battles: orders reach only the game in which they are given, and the two would see different ends.</summary>
    public bool TakesOrders => ChallengeDesign == null || ChallengeDesign.IsManualCommandEnabled && !IsLive;

    /// <summary>The first fight: the player is being shown how to fight, and no room has power until it is given.</summary>
    public bool IsLesson => MissionDesignId == MissionDesign.First && AttackingQvUser is { TutorialStatus: < LastStepOfFirstFight };

    /// <summary>In the log it stands there, and not among the fights between players.</summary>
    public bool IsOfMissions => BattleType is BattleType.Mission or BattleType.PVE || IsLive;

    /// <summary>The player's own side is the defender's. A shared battle has the side of the player who shared it.</summary>
    public bool IsDefence => isReplay && BattleManager.replayViewerUserId is not 0 and var sharer
        ? sharer == DefendingUserId : CurrentPlayer.Instance.Ship?.ShipId == DefendingShipId;

    /// <summary>The music that plays to it: a stronger enemy has its own.</summary>
    public string Song
    {
        get
        {
            if (IsOfMissions) return "BattleMission";
            var (own, enemy) = (AttackingShipDesign?.ShipLevel, DefendingShipDesign?.ShipLevel);
            if (IsDefence) (own, enemy) = (enemy, own);
            return enemy > own ? "BattleDanger" : "Battle";
        }
    }

    /// <summary>Whether it moves trophies, loot, wins and immunity. What the others pay is up to whoever makes them. A lost defence stays one when it has been avenged.</summary>
    public bool IsRanked => ChallengeDesignId == 0 && BattleType is BattleType.PVP or BattleType.PVPRevenge or BattleType.PVPLocked;

    /// <summary>What the defender has won or, below 0, lost. Between legends trophies move without a victory, too.</summary>
    public int DefenderTrophies => OutcomeType == OutcomeType.DefenderWon ? LoseTrophyResult : OutcomeType == OutcomeType.AttackerWon || LeagueType == LeagueType.Legendary ? -WinTrophyResult : 0;

    /// <summary>In frames.</summary>
    public int TimeLimit
    {
        get
        {
            if (ChallengeDesign is { SpecialRuleType: SpecialRuleType.BattleFramesLimit } rule) return rule.SpecialRuleArgument;
            if (FrameLimit > 0) return FrameLimit;
            return MissionEvent is { TimeLimit: >= 1 } mission ? mission.TimeLimit * BattleFrameController.FRAME_SIZE : DefaultTimeLimit;
        }
    }

    /// <summary>The weapons of the support station, in their order; unknown ones are left out.</summary>
    public List<RoomDesign>? StationRoomDesigns => StationRoomDesignIds == null ? null : stationRooms ??= [.. StationRoomDesignIds.Split(',', StringSplitOptions.TrimEntries)
        .Select(static id => int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Designs.Find<RoomDesign>(number) : null).OfType<RoomDesign>()];

    public QVBackground? Background
    {
        get
        {
            var wanted = BackgroundId == 0 ? DefaultBackground : BackgroundId;
            return background?.BackgroundDesignId == wanted ? background : background = Designs.Find<QVBackground>(wanted);
        }
    }

    public bool ReplayAvailable => SettingsManager.Instance.settings.ReplayAvailableDate < BattleEndDate;

    public bool CanBeRevenged => !IsStarBattle && ChallengeDesign == null && BattleType == BattleType.PVP && LeagueType != LeagueType.Legendary &&
        OutcomeType == OutcomeType.AttackerWon && CurrentPlayer.Instance.Ship is { } own && AttackingShipId != own.ShipId && DefendingShipId == own.ShipId;
}
