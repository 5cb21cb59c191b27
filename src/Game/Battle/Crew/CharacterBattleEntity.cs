using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member that takes part in a battle.</summary>
public partial class CharacterBattleEntity : CharacterEntity, BattleEntityInterface
{
    public const int REVIVE_DELAY = 1, ABILITY_REFRESH_DELAY = 40, ACTION_FRAME = 40, REVIVE_STUN = 40;

    /// <summary>The crew member's own ship.</summary>
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public QVBattleCharacter? QVBattleCharacter => Character as QVBattleCharacter;

    /// <summary>The ship that the crew member is on now.</summary>
    [LivesWithOwner] public ShipBattleEntity? currentShip { get; set; }
    public bool IsOnAnotherShip => currentShip != shipEntity;

    [LivesWithOwner]
    public new RoomBattleEntity? CurrentRoom
    {
        get => base.CurrentRoom as RoomBattleEntity;
        set => base.CurrentRoom = value;
    }

    /// <summary>The room where the crew member works, or to which it is going.</summary>
    [LivesWithOwner, NotCopied]
    public virtual RoomBattleEntity? TargetRoom
    {
        get;
        set
        {
            field = value;
            Character.TargetRoomId = value?.Id ?? 0;
            if (value != null) AddRoomToPreviousTargetList(value);
        }
    }

    [LivesWithOwner] public RoomBattleEntity? OriginRoom { get; set; }

    /// <summary>The room from which the crew member last set out.</summary>
    [LivesWithOwner] public RoomBattleEntity? PreviousRoom { get; set; }

    /// <summary>The next target room, if the change has to wait for the crew member's next full turn.</summary>
    [LivesWithOwner] public RoomBattleEntity? preferredTargetRoom { get; set; }
    [LivesWithOwner] public TeleportRoomEntity? lastTeleportRoomEntity { get; set; }

    /// <summary>All orders that the crew member has been given in this battle.</summary>
    public List<QVCommand> Commands { get; set; } = [];

    public bool InBattle { get; set; }

    /// <summary>The player has given the crew member an order: its rules are off for the rest of the battle.</summary>
    public bool IsManualTargeting { get; set; }
    public bool IsHealing { get; set; }
    [NotState] public bool ShouldUpdateUI { get; set; }
    public int DisableCount { get; set; }

    /// <summary>
    /// The crew member was brought home or straight into a room, so it doesn't walk in its next full turn. One that is
    /// sent to the enemy's ship may.
    /// </summary>
    public bool justTeleported { get; set; }

    /// <summary>Frames towards its next action.</summary>
    public int actionCounter { get; set; }
    public int lastAttackFrame { get; set; }

    /// <summary>A factor on the next attack.</summary>
    public double firstAttackModifier { get; set; } = 1;

    public double MaxHp => Character.MaxHp;
    public double StartingHp => MaxHp;
    [NotCopied]
    public double Stamina { get => Character.Stamina; set => Character.Stamina = Math.Min(value, MaxStamina); }
    public double MaxStamina => Character.currentStats.STA * BattleFrameController.FRAME_SIZE;

    /// <summary>Only rooms burn: this is the fire of the crew member's room, and can't be set.</summary>
    [NotCopied] public int BurningCount { get => CurrentRoom?.BurningCount ?? 0; set { } }
    public bool SpecialUsed => IsSpent && Frames.currentFrame >= usePowerFrame;

    public int AttackCooldown => HasBloodlust ? ACTION_FRAME / 2 : ACTION_FRAME;
    public int CombatTimeElapsed => Frames.currentFrame - lastAttackFrame;

    /// <summary>Whether the crew member is walking, or waiting on its way to its target room.</summary>
    public bool IsMoving => Status == CharacterStatus.Move || CurrentRoom?.Id != TargetRoom?.Id;

    /// <summary>
    /// Whether there is an enemy to fight in the room. Only steps may read this: it removes the dead from a list.
    /// </summary>
    public bool CurrentRoomHasAttackableEnemy => AttackableEnemy != null;
    public bool InCombat => !IsMoving && CurrentRoomHasAttackableEnemy;
    [LivesWithOwner]
    internal CharacterBattleEntity? AttackableEnemy =>
        CurrentRoom is { } room ? room.GetAttackableCharacter(sameSideWithRoom: OwnerId != room.OwnerId) : null;

    public bool CurrentRoomHasEnemy
    {
        get
        {
            foreach (var member in CurrentRoom is { } room ? EnemiesIn(room) : [])
            {
                if (member.IsAlive) return true;
            }
            return false;
        }
    }

    /// <summary>Whether the crew member is waiting for a lift or a teleporter.</summary>
    public bool InQueue =>
        Status != CharacterStatus.Move && (isWaitingLift || IsQueuedIn(CurrentRoom) || IsQueuedIn(TargetRoom));

    /// <summary>
    /// Whether the crew member is in its target room. The room from which it last set out counts as reached, too.
    /// </summary>
    public bool ArrivedAtTargetRoom => Status != CharacterStatus.Move && TargetRoom is { } target
        && PreviousRoom is { } previous && CurrentRoom is { Room: not null } current
        && (target.Id == previous.Id || target.Id == current.Id);

    /// <summary>Whether the crew member can aim at the enemy's ship: the ship isn't hidden.</summary>
    public bool CanTarget => Facing.CanBeAimedAt;

    /// <summary>Kept for its name; the game doesn't use it.</summary>
    public int ActionFrame
    {
        get
        {
            if (BattleManager.Instance.currentBattle == null || Frames.currentFrame < 2) return 0;
            if (Status is not (CharacterStatus.Stand or CharacterStatus.Attack)) return 0;
            return Frames.currentFrame + BattleFrameController.FRAME_SIZE - actionCounter - 2;
        }
    }

    /// <summary>The kind of attack of the crew member's weapon; without a weapon, of the crew member itself.</summary>
    public CharacterAttackType AttackType =>
        weaponDesign?.Metadata?.CharacterAttackType is { } way and not CharacterAttackType.Default
            ? way : Character.CharacterDesign?.Metadata?.CharacterAttackType ?? default;

    private ShipBattleEntity Facing => Frames.EnemyOf(ShipBattleEntity!);

    public override void SetWeaponResetFrameTimer() => weaponResetFrameTimer = AttackCooldown / 2;

    public override void SetCharacterEntity(ShipEntity? ship, RoomEntity? room, QVCharacter crew)
    {
        base.SetCharacterEntity(ship, room, crew);
        currentShip = ship as ShipBattleEntity;
        TargetRoom = room as RoomBattleEntity;
    }

    protected override void OnEnabled()
    {
        if (Character is { IsAvailable: false }) StartMergeTimer();
    }

    /// <summary>Crew of the same side in a room, this crew member included.</summary>
    internal List<CharacterBattleEntity> AlliesIn(RoomBattleEntity room) =>
        IsOnAnotherShip ? room.enemyCharactersInRoom : room.friendlyCharactersInRoom;
    internal List<CharacterBattleEntity> EnemiesIn(RoomBattleEntity room) =>
        IsOnAnotherShip ? room.friendlyCharactersInRoom : room.enemyCharactersInRoom;

    private bool IsQueuedIn(RoomBattleEntity? room)
    {
        foreach (var waiting in room?.characterQueue ?? [])
        {
            if (waiting.Character.CharacterId == Character.CharacterId) return true;
        }
        return false;
    }
}
