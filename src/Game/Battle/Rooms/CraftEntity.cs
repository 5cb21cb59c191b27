using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A squadron of crafts that fly, fight and return together.</summary>
public partial class CraftEntity : GameEntity, BattleEntityInterface, CraftInterface, MemoryPoolObject
{
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public bool InBattle { get; set; }
    public bool InUse { get; set; }
    public bool CanReuse => Later.Answer(!InUse);
    public CraftEntity HostEntity => this;
    public override int Id => QVCraft.CraftId;

    public QVCraft QVCraft { get; set; } = new();

    /// <summary>What the carrier spent on it.</summary>
    public QVBattleItem? item { get; set; }

    /// <summary>The carrier, or the squadron that spawned it.</summary>
    [LivesWithOwner] public GameEntity sourceEntity { get; set; } = null!;
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    [LivesWithOwner] public List<CraftPartEntity> craftParts { get; } = [];
    [LivesWithOwner] public List<CraftEntity> childCrafts { get; } = [];

    /// <summary>Odd ones circle the other way round.</summary>
    public int squadId { get; set; }
    public SpriteDesign? craftSpriteDesign { get; set; }
    public double bonusDamage { get; set; } = 1;

    /// <summary>Appears at its orbit, without the way there.</summary>
    public bool teleportStart { get; set; }

    public void Initialize() => Later.Answer();
    public void HitByMissile(MissileEntity missile) => Later.Answer();

    /// <summary>In hundredths.</summary>
    public void TakeDamage(double damage) => Later.Answer();
}
