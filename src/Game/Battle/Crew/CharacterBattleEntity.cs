using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A crew member that fights.</summary>
public partial class CharacterBattleEntity : CharacterEntity, BattleEntityInterface
{
    /// <summary>Its own ship.</summary>
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public QVBattleCharacter? QVBattleCharacter => Character as QVBattleCharacter;
    public BattleFrameController Frames => BattleController.CurrentBattleFrameController!;

    /// <summary>The one that it is on.</summary>
    [LivesWithOwner] public ShipBattleEntity? currentShip { get; set; }
    public bool IsOnAnotherShip => currentShip != shipEntity;

    [LivesWithOwner] public new RoomBattleEntity? CurrentRoom { get => base.CurrentRoom as RoomBattleEntity; set => base.CurrentRoom = value; }
    [LivesWithOwner] public virtual RoomBattleEntity? TargetRoom { get; set; }
    [LivesWithOwner] public RoomBattleEntity? OriginRoom { get; set; }
    [LivesWithOwner] public RoomBattleEntity? PreviousRoom { get; set; }
    [LivesWithOwner] public RoomBattleEntity? preferredTargetRoom { get; set; }
    [LivesWithOwner] public TeleportRoomEntity? lastTeleportRoomEntity { get; set; }

    public bool InBattle { get; set; }
    public bool IsManualTargeting { get; set; }
    public bool IsHealing { get; set; }

    /// <summary>Put into a room this very step: it doesn't walk yet.</summary>
    public bool justTeleported { get; set; }

    /// <summary>Frames towards its next action.</summary>
    public int actionCounter { get; set; }
    public int lastAttackFrame { get; set; }

    /// <summary>A factor on the next attack.</summary>
    public double firstAttackModifier { get; set; } = 1;

    public CollectionActivationTracker activationTracker { get; } = new();

    [NotCopied] public double Hp { get => Character.Hp; set => Later.Answer(Character.Hp = value); }
    public double MaxHp => Character.MaxHp;
    public double StartingHp => MaxHp;
    [NotCopied] public double Stamina { get => Character.Stamina; set => Character.Stamina = Math.Min(value, MaxStamina); }
    public double MaxStamina => Later.Answer<double>();

    public int CloakingFrame { get; set; }
    public bool Cloaking => CloakingFrame > 0;
    public bool IsResurrecting => Later.Answer<bool>();

    public bool ArrivedAtTargetRoom => Later.Answer<bool>();
    public bool InCombat => Later.Answer<bool>();
    public bool InQueue => Later.Answer<bool>();

    /// <summary>The weapon's way, or without one the crew member's own.</summary>
    public CharacterAttackType AttackType => weaponDesign?.Metadata?.CharacterAttackType ?? Character.CharacterDesign?.Metadata?.CharacterAttackType ?? default;

    /// <summary>The rules of its design.</summary>
    public void TakeNewActions(List<CharacterDesignAction> designActions) => Later.Answer();
    public void ChangeTargetRoom(RoomBattleEntity roomEntity, bool ignoreStun) => Later.Answer();
    public bool TargetEvent(string actionTypeKey, ConditionTypeCategory conditionTypeCategory, CategoryType categoryType, RoomType roomType,
        List<int>? conditionReturn, bool forceTarget, bool allowSameTarget) => Later.Answer<bool>();

    /// <summary>It stops waiting and boards.</summary>
    public void LiftArrived() => Later.Answer();
}
