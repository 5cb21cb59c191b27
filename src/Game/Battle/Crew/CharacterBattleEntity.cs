using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member that fights.</summary>
public partial class CharacterBattleEntity : CharacterEntity, BattleEntityInterface
{
    public const int REVIVE_DELAY = 1, ABILITY_REFRESH_DELAY = 40, ACTION_FRAME = 40, REVIVE_STUN = 40;

    /// <summary>Its own ship.</summary>
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public QVBattleCharacter? QVBattleCharacter => Character as QVBattleCharacter;
    public BattleFrameController Frames => BattleController.CurrentBattleFrameController!;

    /// <summary>The one that it is on.</summary>
    [LivesWithOwner] public ShipBattleEntity? currentShip { get; set; }
    public bool IsOnAnotherShip => currentShip != shipEntity;

    [LivesWithOwner] public new RoomBattleEntity? CurrentRoom { get => base.CurrentRoom as RoomBattleEntity; set => base.CurrentRoom = value; }

    /// <summary>Where it works, or is bound for.</summary>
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

    /// <summary>Where it last set out from.</summary>
    [LivesWithOwner] public RoomBattleEntity? PreviousRoom { get; set; }

    /// <summary>A change of target that has to wait for its next full turn.</summary>
    [LivesWithOwner] public RoomBattleEntity? preferredTargetRoom { get; set; }
    [LivesWithOwner] public TeleportRoomEntity? lastTeleportRoomEntity { get; set; }

    /// <summary>All orders that it was ever given.</summary>
    public List<QVCommand> Commands { get; set; } = [];

    public bool InBattle { get; set; }

    /// <summary>The player has given it an order: its rules rest for the rest of the battle.</summary>
    public bool IsManualTargeting { get; set; }
    public bool IsHealing { get; set; }
    [NotState] public bool ShouldUpdateUI { get; set; }
    public int DisableCount { get; set; }

    /// <summary>Put into a room this very step: it doesn't walk yet.</summary>
    public bool justTeleported { get; set; }

    /// <summary>Frames towards its next action.</summary>
    public int actionCounter { get; set; }
    public int lastAttackFrame { get; set; }

    /// <summary>A factor on the next attack.</summary>
    public double firstAttackModifier { get; set; } = 1;

    public double MaxHp => Character.MaxHp;
    public double StartingHp => MaxHp;
    [NotCopied] public double Stamina { get => Character.Stamina; set => Character.Stamina = Math.Min(value, MaxStamina); }
    public double MaxStamina => Character.currentStats.STA * BattleFrameController.FRAME_SIZE;
    [NotCopied] public int BurningCount { get => CurrentRoom?.BurningCount ?? 0; set { } }
    public bool SpecialUsed => usePowerFrame != 0 && Frames.currentFrame >= usePowerFrame;

    public int AttackCooldown => HasBloodlust ? ACTION_FRAME / 2 : ACTION_FRAME;
    public int CombatTimeElapsed => Frames.currentFrame - lastAttackFrame;
    public bool IsMoving => Status == CharacterStatus.Move || CurrentRoom?.Id != TargetRoom?.Id;

    /// <summary>Somebody to fight. Forgets the dead, so only steps may ask.</summary>
    public bool CurrentRoomHasAttackableEnemy => AttackableEnemy != null;
    public bool InCombat => !IsMoving && CurrentRoomHasAttackableEnemy;
    [LivesWithOwner] internal CharacterBattleEntity? AttackableEnemy => CurrentRoom is { } room ? room.GetAttackableCharacter(OwnerId != room.OwnerId) : null;

    public bool CurrentRoomHasEnemy
    {
        get
        {
            foreach (var member in CurrentRoom is { } room ? OthersIn(room) : [])
            {
                if (member.IsAlive) return true;
            }
            return false;
        }
    }

    /// <summary>For a lift or a teleporter.</summary>
    public bool InQueue => Status != CharacterStatus.Move && (isWaitingLift || IsQueuedIn(CurrentRoom) || IsQueuedIn(TargetRoom));

    public bool ArrivedAtTargetRoom => Status != CharacterStatus.Move && TargetRoom is { } target && PreviousRoom is { } previous && CurrentRoom is { Room: not null } current
        && (target.Id == previous.Id || target.Id == current.Id);

    /// <summary>The enemy's ship isn't hidden from it.</summary>
    public bool CanTarget => Facing.ExposeValue >= -2;

    /// <summary>The frame of its next action; 0 while it does something else.</summary>
    public int ActionFrame => BattleManager.Instance.currentBattle == null || Frames.currentFrame < 2 || Status is not (CharacterStatus.Stand or CharacterStatus.Attack)
        ? 0 : Frames.currentFrame + BattleFrameController.FRAME_SIZE - actionCounter - 2;

    /// <summary>The weapon's way, or without one the crew member's own.</summary>
    public CharacterAttackType AttackType => weaponDesign?.Metadata?.CharacterAttackType is { } way and not CharacterAttackType.Default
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

    /// <summary>Its own side in a room, itself included.</summary>
    internal List<CharacterBattleEntity> AlliesIn(RoomBattleEntity room) => IsOnAnotherShip ? room.enemyCharactersInRoom : room.friendlyCharactersInRoom;
    internal List<CharacterBattleEntity> OthersIn(RoomBattleEntity room) => IsOnAnotherShip ? room.friendlyCharactersInRoom : room.enemyCharactersInRoom;

    private bool IsQueuedIn(RoomBattleEntity? room)
    {
        foreach (var waiting in room?.characterQueue ?? [])
        {
            if (waiting.Character.CharacterId == Character.CharacterId) return true;
        }
        return false;
    }
}
