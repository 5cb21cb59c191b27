/*
 * Gives an item the battle entity interface without letting it fight. Shield, stamina and the
 * status counts are plain properties that callers set, and RunTimers lowers two of them. Whatever
 * would need hit points or a turn throws the exception that Unsupported builds. Most of those
 * members are implemented explicitly, so they are reached only through the interface; IsAlive is
 * public and throws on the item itself too.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// An item that stands in for a battle entity. It keeps its values and counts down. It has no life, and the frame loop
/// must not give it a turn. Not used by the game.
/// </summary>
public sealed class ItemBattleEntity : ItemEntity, BattleEntityInterface
{
    /// <summary>
    /// Null when shipEntity is null or isn't a ShipBattleEntity.
    /// </summary>
    public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public List<QVCommand> Commands { get; set; } = [];
    public bool IsManualTargeting { get; set; }
    public bool IsManualPower { get; set; }
    public bool IsManualItem { get; set; }
    public bool InBattle { get; set; }
    public bool IsHealing { get; set; }
    public bool ShouldUpdateUI { get; set; }

    public double Shield { get; set; }
    /// <summary>
    /// Follows Shield directly, so there is no second value to keep in step.
    /// </summary>
    public double AvailableShield => Shield;
    public double AvailableEvasion { get; set; }
    public double Stamina { get; set; }

    public int PauseCount { get; set; }
    public int InvulnerableCount { get; set; }
    public int DisableCount { get; set; }
    public int CloakingFrame { get; set; }
    public int CooldownRemaining { get; set; }
    public int BurningCount { get; set; }
    public int PoisonCount { get; set; }
    public int SlowCount { get; set; }
    public int HackCount { get; set; }
    public int WeakenCount { get; set; }
    public int BreakCount { get; set; }

    /// <summary>
    /// Even reading this throws, so code that walks the properties, as a copier does, has to leave
    /// it out.
    /// </summary>
    [NotCopied] public override bool IsAlive { get => throw Unsupported; set => throw Unsupported; }
    double BattleEntityInterface.Hp { get => throw Unsupported; set => throw Unsupported; }
    double BattleEntityInterface.MaxHp => throw Unsupported;
    double BattleEntityInterface.StartingHp => throw Unsupported;

    /// <summary>
    /// A property rather than a stored object, so each throw gets a new exception.
    /// </summary>
    private static NotSupportedException Unsupported => new("Goods don't act in a battle.");

    /// <summary>
    /// Only these two counts run down. The others, such as DisableCount, keep their value until
    /// someone sets them.
    /// </summary>
    public void RunTimers()
    {
        // The check stops the count at 0: 2 becomes 1, then 0, and stays there.
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (PauseCount > 0) PauseCount--;
    }

    void BattleEntityInterface.PassiveStatusCheck() => throw Unsupported;
    void BattleEntityInterface.RunNextFrame() => throw Unsupported;
    void BattleEntityInterface.RunCommands() => throw Unsupported;
    void BattleEntityInterface.RunCommand(QVCommand command) => throw Unsupported;
    void BattleEntityInterface.AICheck() => throw Unsupported;
    void BattleEntityInterface.RunActions() => throw Unsupported;
    void BattleEntityInterface.KeepWorking() => throw Unsupported;
    void BattleEntityInterface.StopWorking() => throw Unsupported;
    void BattleEntityInterface.SetHP(double newHP) => throw Unsupported;
    void BattleEntityInterface.SetFreezeAnimation(bool state) => throw Unsupported;
    void BattleEntityInterface.UpdateUI() => throw Unsupported;
}
