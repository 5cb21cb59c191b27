namespace Quorvane.Game;

/// <summary>
/// Everything that takes part in a battle, as the frame loop, commands, rules and damage see it. What a kind doesn't have is
/// 0, what it can't do does nothing: a class states only what it has. Counters are frames still to run.
/// </summary>
public interface BattleEntityInterface
{
    bool IsAlive { get; set; }
    bool InBattle { get => false; set { } }

    /// <summary>The ship it belongs to; none for a shot of the support station.</summary>
    ShipBattleEntity? ShipBattleEntity { get; }

    /// <summary>All commands that were ever given to it; it carries out those of the current frame.</summary>
    List<QVCommand> Commands { get => []; set { } }

    // What the player has ordered by hand is left alone by the AI rules for the rest of the battle.
    bool IsManualTargeting { get => false; set { } }
    bool IsManualPower { get => false; set { } }
    bool IsManualItem { get => false; set { } }

    double Hp { get => 0; set { } }
    double MaxHp => 0;
    double StartingHp => 0;
    double MaxShield => 0;
    double AvailableShield => 0;
    double MaxEvasion => 0;
    double StartingEvasion => 0;
    double AvailableEvasion { get => 0; set { } }

    /// <summary>In percent.</summary>
    double DamageReduction => 0;
    int TotalDefenceBonus => 0;

    int PauseCount { get => 0; set { } }
    int InvulnerableCount { get => 0; set { } }
    int DisableCount { get => 0; set { } }
    int CloakingFrame { get => 0; set { } }
    int BurningCount { get => 0; set { } }
    int PoisonCount { get => 0; set { } }
    int SlowCount { get => 0; set { } }
    int HackCount { get => 0; set { } }
    int WeakenCount { get => 0; set { } }
    int BreakCount { get => 0; set { } }

    /// <summary>Paused or disabled, it only carries out commands.</summary>
    bool IsPaused => PauseCount > 0;
    bool IsDisabled => DisableCount > 0;
    bool IsInvulnerable => InvulnerableCount > 0;

    bool IsHealing { get => false; set { } }
    bool SpecialUsed => false;
    double Stamina { get => 0; set { } }
    double MaxStamina => 0;
    double ReloadProgress => 0;
    double MaxReload => 0;
    int CooldownRemaining { get => 0; set { } }
    int CooldownTime => 0;

    /// <summary>Crafts or androids that are out.</summary>
    int DeployCount => 0;
    int MaxDeploy => 0;
    int AssignedPower => 0;
    int MaxSystemPower => 0;
    int TotalPowerGenerated => 0;
    int MaxPowerGenerated => 0;
    int PowerReduced => 0;
    int CurrentSpeed => 0;
    int MaxSpeed => 0;
    int TypeInt => 0;
    int CategoryInt => 0;

    /// <summary><see cref="UpdateUI"/> is called after its turn.</summary>
    bool ShouldUpdateUI { get => false; set { } }

    // Each turn calls these in this order, and then RunCommands or RunNextFrame.
    void PassiveStatusCheck() { }
    void ApplyHazard(QVBattle battle) { }
    void RunTimers() { }

    /// <summary>The commands of this frame, its rules, its actions.</summary>
    void RunNextFrame() { }

    /// <summary>Only the commands of this frame.</summary>
    void RunCommands() { }
    void RunCommand(QVCommand command) { }
    void AICheck() { }
    void RunActions() { }
    void KeepWorking() { }
    void StopWorking() { }

    /// <summary>Sets hit points with all that follows, death included.</summary>
    void SetHP(double newHP) { }
    void SetFreezeAnimation(bool state) { }
    void UpdateUI() { }

    /// <summary>How many on the side of <paramref name="entity"/> aim at this one; may stop counting at <paramref name="stopValue"/>.</summary>
    int FriendlyTargetingCountWithReference(GameEntity entity, int stopValue) => 0;
    int EnemyTargetingCountWithReference(GameEntity entity, int stopValue) => 0;
    int GetRemainingAmmo(int argument) => 0;
    int GetMaxAmmo(int argument) => 0;
}
