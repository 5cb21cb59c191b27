using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A ship that fights: hull and shield, evasion, power and cloak, and access to everything aboard.</summary>
public partial class ShipBattleEntity : ShipRendererEntity, BattleEntityInterface
{
    private const int MinExposure = -2;

    private ShipReport? report;

    /// <summary>Whether the ship hasn't been defeated.</summary>
    [NotCopied] public override bool IsAlive { get; set; } = true;

    /// <summary>The ship that this one fights.</summary>
    [LivesWithOwner, NotCopied] public ShipBattleEntity enemyShipEntity { get; set; } = null!;

    /// <summary>Whether this is the defending ship, which drifts the other way.</summary>
    public bool isDefendingShip { get; private set; }

    /// <summary>Orders by the player, given now or read from a log, in their order.</summary>
    public List<QVCommand> manualCommands { get; } = [];
    public List<QVCommand> Commands { get; set; } = [];

    public QVBattleShip QVBattleShip => (QVBattleShip)QVShip;

    /// <summary>The ship's part of the battle's report; null until there is one.</summary>
    public ShipReport? ShipReport => report ??= QVBattleShip.ShipReport;

    ShipBattleEntity? BattleEntityInterface.ShipBattleEntity => this;

    /// <summary>The path around the ship, measured when the first craft needs it.</summary>
    public ShipOrbit Orbit => field ??= new(this);

    public bool IsAttacker => Frames.CurrentBattle?.AttackingShipId == QVShip.ShipId;

    /// <summary>
    /// How much of the ship the enemy sees: the hit points of rooms from −1 on, of crew from 0 on, the rooms' power
    /// from 2 on, and their progress from 3 on. Nothing changes it in a battle: it stays 0.
    /// </summary>
    public int ExposeValue
    {
        get;
        set
        {
            field = value;
            foreach (var room in Rooms)
            {
                room.showProgress = value >= 3;
                room.showAssignedPower = value >= 2;
                room.ShowHp = value >= -1;
            }
            foreach (var member in Crew) member.ShowHp = value >= 0;
        }
    }

    /// <summary>Whether the enemy sees enough of the ship to aim at its rooms.</summary>
    public bool CanBeAimedAt => ExposeValue >= MinExposure;

    public bool InBattle { get; set; }
    public bool IsHealing { get; set; }
    public bool IsManualTargeting { get; set; }

    /// <summary>The player has set the power of one of its rooms: no room follows its power rules any more.</summary>
    public bool IsManualPower { get; set; }
    public bool IsManualItem { get; set; }
    public int PauseCount { get; set; }
    public int InvulnerableCount { get; set; }
    public int DisableCount { get; set; }
    public bool IsInvulnerable => InvulnerableCount > 0;

    // For rules, a ship's power is what no room holds.
    int BattleEntityInterface.AssignedPower => TotalPowerAvailable;
    int BattleEntityInterface.MaxSystemPower => QVShip.MaxPower;
    int BattleEntityInterface.MaxPowerGenerated => QVShip.MaxPower;
    int BattleEntityInterface.PowerReduced => QVShip.MaxPower - TotalPowerGenerated;

    public override void InitializeShip()
    {
        base.InitializeShip();
        isDefendingShip = BattleManager.Instance.currentBattle?.DefendingQVShip is { } defender
            && defender.UserId == QVShip.UserId;
    }

    /// <summary>
    /// The number of crew members on this ship that are on the side of <paramref name="entity"/>. Counting ends with a
    /// room that brings it to exactly <paramref name="stopValue"/>.
    /// </summary>
    public int FriendlyTargetingCountWithReference(GameEntity entity, int stopValue)
    {
        var count = 0;
        foreach (var room in Rooms)
        {
            count += room.FriendlyCountWithReference(entity);
            if (count == stopValue) break;
        }
        return count;
    }

    /// <summary>
    /// The number of crew members on this ship that fight against <paramref name="entity"/>, without cloaked ones.
    /// Counting ends with a room that brings it to exactly <paramref name="stopValue"/>.
    /// </summary>
    public int EnemyTargetingCountWithReference(GameEntity entity, int stopValue)
    {
        var count = 0;
        foreach (var room in Rooms)
        {
            count += room.EnemyCountWithReference(entity);
            if (count == stopValue) break;
        }
        return count;
    }
}
