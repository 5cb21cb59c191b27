using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A shot that flies. Its damage is read when it hits, in hundredths.</summary>
public abstract partial class MissileEntity : GameEntity, BattleEntityInterface
{
    protected const int NoCap = 99999;
    private const double TrailSeconds = 2;

    /// <summary>The distance of a muzzle from the middle of its room, as a multiple of half the room's size.</summary>
    internal const double Muzzle = 1.3;

    private static readonly Vector3 Parking = new(-10000, -10000, 0);

    private MissileReport? _missileReport;

    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    [LivesWithOwner] protected ShipBattleEntity EnemyShip => Frames.EnemyOf(ShipBattleEntity!);
    public bool InBattle { get; set; }
    [NotCopied] public override bool IsAlive { get; set; } = true;

    public MissileDesign? missileDesign { get; set; }
    public Skin? missileSkin { get; set; }

    /// <summary>The shot's number in its volley, from 1; 0 for the shots of craft.</summary>
    public int shotInVolley { get; set; }
    [LivesWithOwner] public RoomBattleEntity? firingRoom { get; set; }
    [LivesWithOwner] public CraftPartEntity? firingCraft { get; set; }

    public TargetType targetType { get; set; }
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    [LivesWithOwner] public CraftInterface? targetCraft { get; set; }

    // Factors for all damage that the missile does.
    public double bonusDamage { get; set; } = 1;
    public double hitDamageMod { get; set; } = 1;

    /// <summary>The most damage to each cell of a blast with a radius, once the shot has pierced a shield.</summary>
    public int maxDamage { get; set; } = NoCap;

    /// <summary>The shot of a repair craft: no shield, cloak or engine stops it.</summary>
    public bool isFriendly { get; set; }

    /// <summary>A craft has drawn the shot onto itself.</summary>
    public bool isRedirected { get; set; }

    /// <summary>The shot has missed, and flies on for a while.</summary>
    public bool missed { get; set; }

    /// <summary>
    /// The direction of flight in degrees. Only shots that have missed fly by it, so it is worked out only on request.
    /// </summary>
    public float heading
    {
        get => slope is { } way ? (float)BattleMath.Atan(way) * Vector2Double.DegreesPerRadian : _heading;
        set
        {
            _heading = value;
            slope = null;
        }
    }
    protected bool isMirrored { get; set; }

    private float _heading;

    /// <summary>The slope of the line to the target, once the shot has flown towards it.</summary>
    protected double? slope { get; set; }

    /// <summary>Frames that the shot has flown.</summary>
    protected int frameCounter { get; private set; }

    /// <summary>The distance the shot flies in a frame.</summary>
    protected int speed { get; private set; }

    public Vector2Double recordStartLocalPosition { get; } = new(0, 0);
    public Vector2Double recordTargetLocalPosition { get; } = new(0, 0);
    protected Vector2Double shootStartLocation { get; } = new(0, 0);
    protected Vector2Double shootTargetLocation { get; } = new(0, 0);

    public int PauseCount { get; set; }
    public int InvulnerableCount { get; set; }

    public double CombinedDamageMod => bonusDamage * hitDamageMod;
    public int SystemDamage => Damage(missileDesign?.SystemDamage);
    public int DirectSystemDamage => Damage(missileDesign?.DirectSystemDamage);
    public int CharacterDamage => Damage(missileDesign?.CharacterDamage);
    public int ShieldDamage => Damage(missileDesign?.ShieldDamage);
    public int CraftDamage => Damage(missileDesign?.CraftDamage);
    public int HullDamage => Damage(missileDesign?.HullDamage) + BattleMath.ToInt(
        (targetRoom?.ShipBattleEntity?.MaxHp ?? 0) * (missileDesign?.HullPercentageDamage ?? 0) / 100);

    public MissileReport? MissileReport =>
        _missileReport ??= ShipBattleEntity?.ShipReport?.missileReports?.GetValueOrDefault(Id);

    /// <summary>
    /// Whether the ship evades the shot. This may draw a random number, so ask only when nothing else decides.
    /// </summary>
    protected bool ShouldDodge => missileDesign is { MissileType: not MissileType.Laser } design
        && targetRoom?.ShipBattleEntity is { } ship && ship.RunEvasion(design.ShieldDamage * CombinedDamageMod);

    /// <summary>
    /// Resets everything to the state of a new shot: nothing from the last flight may affect the next.
    /// </summary>
    public virtual void Renew()
    {
        missileDesign = null;
        missileSkin = null;
        firingRoom = null;
        firingCraft = null;
        targetRoom = null;
        targetCraft = null;
        _missileReport = null;
        shotInVolley = 0;
        frameCounter = 0;
        speed = 0;
        bonusDamage = 1;
        hitDamageMod = 1;
        maxDamage = NoCap;
        heading = 0;
        targetType = default;
        PauseCount = 0;
        InvulnerableCount = 0;
        isMirrored = false;
        missed = false;
        isRedirected = false;
        isFriendly = false;
        Appear();
        foreach (var place in (ReadOnlySpan<Vector2Double>)
            [
                recordStartLocalPosition, recordTargetLocalPosition, shootStartLocation, shootTargetLocation
            ])
            place.Set(0, 0);
    }

    /// <summary>Fires the shot. Both points are copied, so callers may go on changing theirs.</summary>
    public virtual void ShootFrom(Vector2Double startPosition, Vector2Double targetPosition)
    {
        speed = missileDesign?.FlownSpeed ?? 0;
        recordStartLocalPosition.Set(startPosition);
        recordTargetLocalPosition.Set(targetPosition);
        InitializeAttachedLight();
        ShowTrail();
    }

    public void RunTimers()
    {
        if (InvulnerableCount > 0) InvulnerableCount--;
        if (PauseCount > 0) PauseCount--;
    }

    public void RunNextFrame()
    {
        RunActions();
        frameCounter++;
    }

    public abstract void RunActions();

    /// <summary>
    /// Takes the shot out of the battle. Without <paramref name="destroy"/> it is still shown, or flies on.
    /// </summary>
    public void RemoveAndCleanup(bool destroy)
    {
        firingRoom?.HandleRemovedMissile(this);
        ShipBattleEntity?.HandleRemovedMissile(this);
        if (!destroy) return;
        if (Frames.isUnseen || !HasTrail)
        {
            ResetMissile();
            return;
        }
        if (Object.Get<Image>() is { } image) image.Color = Color.Clear;
        attachedLight?.Enabled = false;
        Motion.After(this, TrailSeconds, ResetMissile);
    }

    public void ResetMissile()
    {
        if (Object.Get<MissilePoolEntity>() is not { InUse: true } slot) return;
        Id = 0;
        Object.Position = Parking;
        HideTrail();
        slot.InUse = false;
        BattleController.Instance.OrNull()?.effects.PoolOf(this).GiveBack(Object);
    }

    protected void Place()
    {
        if (!Frames.isUnseen) Object.Position = new Vector3((float)Position.x, (float)Position.y, 0);
    }

    private int Damage(double? value) => ((value ?? 0) * CombinedDamageMod).ConvertTo3DigitInt();
}
