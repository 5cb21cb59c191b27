using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Effects that last. Each counter is the frames that are left.</summary>
public partial class RoomBattleEntity
{
    public virtual int PauseCount { get; set; }
    public virtual int InvulnerableCount { get; set; }

    /// <summary>A breach: it doesn't wear off.</summary>
    public virtual int DisableCount { get; set; }
    public virtual int PoisonCount { get; set; }
    public virtual int SlowCount { get; set; }
    public virtual int HackCount { get; set; }
    public virtual int WeakenCount { get; set; }
    public virtual int BreakCount { get; set; }

    [NotCopied] public int TempDefense { get => Room?.tempDefence ?? 0; set => Later.Answer(Room!.tempDefence = value); }

    /// <summary>Enemy weapons that aim at it.</summary>
    public int NumberOfTargetingRooms { get; set; }

    /// <summary>A factor on the speed of who walks here.</summary>
    public double CrewMoveSpeedModifier => SlowCount > 0 ? 0.5 : 1;

    /// <summary>What a crew member's special ability does to the room.</summary>
    public void CharacterUsedSuperPower(CharacterBattleEntity crew, SpecialAbilityType abilityType, double abilityStat) => Later.Answer();

    public void InteriorExplosionAnimation() => Later.Answer();
    public void InteriorGasExplosionAnimation() => Later.Answer();
    public void InteriorPoisonAnimation() => Later.Answer();
}
