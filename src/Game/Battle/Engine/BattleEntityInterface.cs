namespace Quorvane.Game;

/// <summary>
/// A participant of a battle, as the frame loop, commands, rules and damage see it.
/// Properties that a kind doesn't have are 0, and methods that it can't carry out do
/// nothing, so a class states only what it has. Counters are frames still to run.
/// </summary>
public interface BattleEntityInterface
{
    bool IsAlive { get; set; }
    bool InBattle { get => false; set { } }

    /// <summary>The ship to which the participant belongs; null for a shot of the support station.</summary>
    ShipBattleEntity? ShipBattleEntity { get; }

    /// <summary>All commands that the participant has been given. It carries out the current frame's.</summary>
    List<QVCommand> Commands { get => []; set { } }

    // The AI rules leave alone what the player has ordered by hand, for the rest of the battle.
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

    /// <summary>The reduction of damage in percent.</summary>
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

    /// <summary>
    /// Whether the participant is paused or, as crew, stunned. Like a disabled one it only carries out commands then,
    /// and a paused room loses them.
    /// </summary>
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

    /// <summary>The number of craft or androids that are out.</summary>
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

    /// <summary>True lets the frame loop call <see cref="UpdateUI"/> after the participant's turn.</summary>
    bool ShouldUpdateUI { get => false; set { } }

    // Each turn calls these in this order, and then RunCommands or RunNextFrame.
    void PassiveStatusCheck() { }
    void ApplyHazard(QVBattle battle) { }
    void RunTimers() { }

    /// <summary>Carries out the commands of this frame, then rules and actions.</summary>
    void RunNextFrame() { }

    /// <summary>Carries out only the commands of this frame.</summary>
    void RunCommands() { }
    void RunCommand(QVCommand command) { }
    void AICheck() { }
    void RunActions() { }
    void KeepWorking() { }
    void StopWorking() { }

    /// <summary>Sets the hit points with all consequences, death included.</summary>
    void SetHP(double newHP) { }
    void SetFreezeAnimation(bool state) { }
    void UpdateUI() { }

    /// <summary>
    /// The number of participants on the side of <paramref name="entity"/> that aim at this one. Counting may stop at
    /// <paramref name="stopValue"/>.
    /// </summary>
    int FriendlyTargetingCountWithReference(GameEntity entity, int stopValue) => 0;
    int EnemyTargetingCountWithReference(GameEntity entity, int stopValue) => 0;
    int GetRemainingAmmo(int argument) => 0;
    int GetMaxAmmo(int argument) => 0;
}
