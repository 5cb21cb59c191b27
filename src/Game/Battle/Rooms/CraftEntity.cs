using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A squadron of craft that fly, fight and return together. Some time after its end the object is used for another
/// squadron.
/// </summary>
public partial class CraftEntity : GameEntity, BattleEntityInterface, CraftInterface, MemoryPoolObject
{
    private const int MaxSources = 32;

    private static readonly Vector3 Parking = new(-10100, -10000, 2);

    /// <summary>The frame in which the last use ended; 0 before the first one.</summary>
    [NotState] private int lastUseFrame;
    private CraftReport? _craftReport;
    [LivesWithOwner] private CarrierRoomEntity? _originSourceRoomEntity;

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public bool InBattle { get; set; }
    [NotCopied] public bool InUse { get; set; }

    /// <summary>Whether the object can be used again. A new battle counts its frames from 1.</summary>
    public bool CanReuse => !InUse && (lastUseFrame == 0 || Frames.currentFrame < lastUseFrame
        || Frames.currentFrame - lastUseFrame > BattleFrameController.FRAME_SIZE);
    public CraftEntity HostEntity => this;
    public override int Id => QVCraft.CraftId;
    public override GameEntityType GameEntityType => GameEntityType.Craft;
    [NotCopied] public override bool IsAlive { get; set; }

    [NotCopied] public QVCraft QVCraft { get; } = new();
    protected CraftDesign Design => QVCraft.CraftDesign!;

    /// <summary>The item that the carrier has spent on the squadron.</summary>
    public QVBattleItem? item { get; set; }

    /// <summary>The carrier or the squadron that has launched this one.</summary>
    [LivesWithOwner, NotCopied] public GameEntity sourceEntity { get; set; } = null!;
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    [LivesWithOwner] public List<CraftPartEntity> craftParts { get; } = new(4);
    [LivesWithOwner] public List<CraftEntity> childCrafts { get; } = new(4);

    /// <summary>The squadron's number. Those with odd numbers circle the other way round.</summary>
    public int squadId { get; set; }
    public SpriteDesign? craftSpriteDesign { get; set; }
    public double bonusDamage { get; set; } = 1;

    /// <summary>The squadron appears at its orbit, without flying there.</summary>
    public bool teleportStart { get; set; }

    /// <summary>True once a beacon has fetched the squadron.</summary>
    public bool beaconTeleported { get; set; }

    public CraftStates states { get; private set; }

    public int SlowCount { get; set; }
    public int PauseCount { get; set; }
    public int InvulnerableCount { get; set; }
    public int DisableCount { get; set; }
    double BattleEntityInterface.Hp { get => QVCraft.Hp; set => SetHP(value); }
    public double MaxHp => QVCraft.CraftDesign is { } design ? design.Hp * design.EntityCount : 0;
    double BattleEntityInterface.StartingHp => MaxHp;
    int BattleEntityInterface.CurrentSpeed => BattleMath.ToInt(_moveRate);
    int BattleEntityInterface.MaxSpeed => BattleMath.ToInt(QVCraft.CraftDesign?.FlightSpeed ?? 0);

    public CraftReport? CraftReport =>
        _craftReport ??= ShipBattleEntity?.ShipReport?.craftReports?.GetValueOrDefault(Id);

    /// <summary>The carrier that the squadron comes from, directly or through others that spawned it.</summary>
    [LivesWithOwner]
    public CarrierRoomEntity? SourceRoomEntity => _originSourceRoomEntity ??= ResolveSourceRoomEntity();

    /// <summary>Starts the squadron. The launch has already set carrier, place and target.</summary>
    public void Initialize()
    {
        IsAlive = true;
        Appear();
        _originSourceRoomEntity = ResolveSourceRoomEntity();
        _flyFramesAfterLaunch = 0;
        // Rules read the speed before the craft's first turn. A craft from the pool would still have the speed of its
        // last use.
        _moveRate = Design.FlightSpeed;
        // A new squadron counts in hundredths. Once it is hit, the points of its craft are added up instead.
        SetHP(Design.Hp * 100);
        states = CraftStates.Fly;
        startLocation.Set(sourceEntity.PositionInWorld);
        SetInitialTarget();
        Position.Set(startLocation);
        if (Design.CraftAttackType == CraftAttackType.Kamikaze && targetRoom is { } room)
            FacingAngle = (float)(BattleMath.Atan2(room.PositionInWorld.y - Position.y,
                room.PositionInWorld.x - Position.x) * 180 / Math.PI);
        else ApplyFlightFacing(targetLocation.x - Position.x, targetLocation.y - Position.y);
        if (SourceRoomEntity is { } carrier)
            ShipBattleEntity?.ShipReport?.AddNewCraftReport(new Launched(Id, Design.CraftName, carrier.Id));
        InitializeParts();
        Place();
    }

    public void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (SlowCount > 0) SlowCount--;
        if (PauseCount > 0) PauseCount--;
        if (bufferTimer < 1)
        {
            bufferReloadModifier = 1;
            ClearBufferLinks();
        }
        else bufferTimer--;
    }

    public void RunNextFrame()
    {
        if (!InUse) return;
        if (checkHp)
        {
            UpdateHPFromParts();
            checkHp = false;
        }
        if (IsAlive) RunActions();
    }

    public void RunActions()
    {
        if (states == CraftStates.Return && SourceRoomEntity is { } carrier) FlyHome(carrier);
        else FlyAndFight();
        if (IsAlive) Place();
    }

    public void StopWorking()
    {
        foreach (var part in craftParts) part.ResetActivation();
    }

    public void UpdateUI()
    {
        if (Frames.isUnseen) return;
        foreach (var part in craftParts) part.UpdateUI();
    }

    private void FlyHome(CarrierRoomEntity carrier)
    {
        targetLocation.Set(carrier.PositionInWorld);
        var left = Vector2Double.Distance(Position, targetLocation);
        if (carrier is { IsAlive: true, CanFunction: true } && left <= (float)_moveRate) DockWithOriginRoom();
        else MoveToTarget(left);
    }

    private void FlyAndFight()
    {
        var isKamikaze = Design.CraftAttackType == CraftAttackType.Kamikaze;
        if (isKamikaze && targetRoom is { } aim) targetLocation.Set(aim.PositionInWorld);
        UpdateRates();
        ProgressReload();
        if (isKamikaze)
        {
            var left = Vector2Double.Distance(Position, targetLocation);
            if (targetRoom?.ShipBattleEntity is { Cloaking: true } || _moveRate < left) MoveToTarget(left);
            else KamikazeAttack();
        }
        else
        {
            if (states == CraftStates.Attack) AttackMove();
            else FlyToOrbit();
            BattleEvent();
        }
        if (IsAlive && QVCraft.CapacityUsed == 0
                && Design is { Capacity: >= 1, CraftAttackType: not CraftAttackType.Spawner })
            states = CraftStates.Return;
    }

    private CarrierRoomEntity? ResolveSourceRoomEntity()
    {
        GameEntity? source = sourceEntity;
        for (var i = 0; i < MaxSources && source is CraftEntity squadron; i++) source = squadron.sourceEntity;
        return source as CarrierRoomEntity;
    }

    private void Place()
    {
        if (!Frames.isUnseen) Object.Position = new Vector3((float)Position.x, (float)Position.y, 0);
    }

    private sealed record Launched(int CraftId, string CraftName, int LaunchingRoomId) : IReportedCraft;
}
