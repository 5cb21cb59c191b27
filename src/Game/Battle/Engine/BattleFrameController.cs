using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Runs a battle, 40 steps a second. A battle is a function of two ships, a seed and a log of commands: a step
/// reads only what steps have written, and real time only decides how many of them run before the next picture.
/// </summary>
public sealed partial class BattleFrameController : Component
{
    /// <summary>Steps a second at normal speed.</summary>
    public const int FRAME_SIZE = 40;

    /// <summary>A battle is running. True from its start until its end is decided.</summary>
    [PerSession] public static partial bool battleRunning { get; set; }

    /// <summary>A developer's battle, which runs as fast as it can.</summary>
    [PerSession] public static partial bool debugMode { get; set; }
    [PerSession] public static partial bool replayPause { get; set; }

    // A frame and a number of frames that a developer may set. The game itself doesn't read them.
    [PerSession] public static partial int debugFrame { get; set; }
    [PerSession(Start = 1)] public static partial int debugFrameSkips { get; set; }

    /// <summary>How often a replay was restarted.</summary>
    [PerSession] public static partial int replayIterationId { get; set; }

    /// <summary>Runs one step with the next picture, then pauses.</summary>
    [PerSession] public static partial bool forwardFrameByFrameFlag { get; set; }

    /// <summary>The number of the step that is running, or that comes next.</summary>
    public int currentFrame { get; private set; } = 1;

    /// <summary>The battle; null until one is prepared.</summary>
    public QVBattle? CurrentBattle { get; private set; }

    [LivesWithOwner] public ShipBattleEntity attackingShipEntity { get; private set; } = null!;
    [LivesWithOwner] public ShipBattleEntity defendingShipEntity { get; private set; } = null!;
    [LivesWithOwner] public StationEntity? supportStationShipEntity { get; private set; }

    // The next id of each kind.
    public int missileId { get; set; } = 1;
    public int stationMissileId { get; set; } = 1;
    public int recordCraftId { get; set; } = 1;

    /// <summary>
    /// Pictures come too slowly, a replay jumps ahead, or the battle isn't shown: steps leave out everything that is
    /// only seen or heard.
    /// </summary>
    [NotState] public bool frameSkipping { get; set; }

    /// <summary>The battle will never be shown: lasting looks aren't made either.</summary>
    [NotState] public bool isUnseen { get; set; }

    /// <summary>The battle is waiting for the player's answer, or for a comparison with the server.</summary>
    [NotState] public bool battlePause { get; set; }
    public bool battleAlreadyEnded { get; private set; }

    /// <summary>
    /// The battle has already been fought, and follows its log: watched, judged or taken up again after a break.
    /// </summary>
    public bool IsRerun =>
        CurrentBattle is { } battle && (battle.isReplay || ReferenceEquals(battle, BattleManager.unfinalizedBattle));

    /// <summary>A lesson, the player's first fight.</summary>
    public bool IsLesson => CurrentBattle is { IsLesson: true };

    public BattleEnding Ending { get; }

    /// <summary>Lists that steps need for a moment.</summary>
    [NotState] public StepLists Lists { get; }

    /// <summary>The last answer to whether a rule's condition holds. The next question overwrites it.</summary>
    internal readonly List<int> conditionReturnArray = [];

    /// <summary>
    /// The rooms at which a room's rules can aim: one list for each room that asks. It is good until that room asks
    /// again.
    /// </summary>
    internal readonly Dictionary<int, List<RoomBattleEntity>> dicRoomBattleEntityListFromRoom = new(32);

    [NotState] private readonly BattleGlide glide;

    public BattleFrameController()
    {
        Ending = new(this);
        Lists = new(this);
        glide = new(shipObjects, characterObjects, liftObjects, craftObjects, missileObjects);
    }

    public ShipBattleEntity EnemyOf(ShipBattleEntity ship) =>
        ship == attackingShipEntity ? defendingShipEntity : attackingShipEntity;

    private static BattleController Battle => BattleController.Instance!;

    protected override void OnDestroyed()
    {
        StopManualCommandUpdate();
        ClearAllBattleObjects();
        allBattleCommands.Clear();
        CurrentBattle = null;
    }
}
