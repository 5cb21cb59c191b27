/*
 * Keeps one craft's place, hit points and life within its squadron. `Initialize` must come first,
 * as the design and the place are read through `hostEntity`; `MoveTo` then sets the offset from
 * the squadron's middle. Damage runs from `HitByMissile` through `TakeDamage` and `SetHP` to
 * `Die`, which takes the craft out of the squadron.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One craft of a squadron: it is hit and dies on its own, and acts when its turn comes.</summary>
public partial class CraftPartEntity : GameEntity, CraftInterface
{
    private readonly Vector2Double place = new(0, 0);
    private float offsetAngle, offsetDistance;
    private int index;

    [LivesWithOwner, NotCopied] public CraftEntity hostEntity { get; set; } = null!;
    public CraftEntity HostEntity => hostEntity;
    /// <summary>
    /// This is the number given to `Initialize`, not the squadron's id, so squadrons must be
    /// compared through `HostEntity`.
    /// </summary>
    public override int Id => index;
    public override GameEntityType GameEntityType => GameEntityType.Craft;
    [NotCopied] public override bool IsAlive { get; set; }
    public override Vector2Double PositionInWorld => Position;

    /// <summary>Hit points in the design's units, not in hundredths.</summary>
    public double Hp { get; private set; }

    /// <summary>The targets of the present volley.</summary>
    [LivesWithOwner] public List<GameEntity> targetedEntities { get; } = new(64);

    /// <summary>Craft in range: the enemy's, or its own ship's for a craft that calls others home.</summary>
    [LivesWithOwner] public List<CraftInterface> targetCraftArray { get; } = new(16);

    protected CraftDesign Design => hostEntity.QVCraft.CraftDesign!;

    /// <summary>The craft's place, which follows from the squadron's and can't be set.</summary>
    [NotCopied]
    public override Vector2Double Position
    {
        get
        {
            var (middle, angle) = (hostEntity.Position, offsetAngle * Vector2Double.RadiansPerDegree);
            // Each read refills and returns the same object, so a result that is kept changes with
            // a later read. A middle of (100, 50), an angle of 90 and a distance of 20 give about
            // (100, 70).
            place.Set(middle.x + (float)BattleMath.Cos(angle) * offsetDistance,
                middle.y + (float)BattleMath.Sin(angle) * offsetDistance);
            return place;
        }
        set { }
    }

    public void Initialize(CraftEntity squadron, int id)
    {
        hostEntity = squadron;
        shipEntity = squadron.shipEntity;
        index = id;
        IsAlive = true;
        Hp = Design.Hp;
        // The object may have been another craft before, so what its last fight left is cleared.
        // The offset stays until `MoveTo` is called.
        lastAttackFrame = 0;
        volley = 0;
        shotsInVolley = 0;
        blockerCooldown = 0;
        lastTarget = null;
        ResetActivation();
        targetedEntities.Clear();
        targetCraftArray.Clear();
        if (!Frames.isUnseen) Dress();
    }

    public void MoveTo(float angle, float distance)
    {
        offsetAngle = angle;
        offsetDistance = distance;
        if (!Frames.isUnseen) Reposition();
    }

    public void SetHP(double newHP)
    {
        Hp = Math.Max(0, newHP);
        hostEntity.checkHp = true;
        if (Hp <= 0) Die();
        else if (!Frames.isUnseen) UpdateUI();
    }

    public void TakeDamage(double damage)
    {
        SetHP(Hp - damage);
        if (hostEntity.CraftReport is { } report) report.damageHp += damage;
    }

    public void HitByMissile(MissileEntity missile)
    {
        if (!IsAlive || hostEntity.InvulnerableCount >= 1) return;
        // Missile damage comes in hundredths: 250 takes 2.5 hit points.
        var damage = missile.CraftDamage / 100.0;
        if (Design.CraftAttackType == CraftAttackType.Blocker && missile.missileDesign is { IsMissile: true })
            damage = Math.Max(1, damage);
        if (!Frames.frameSkipping) BattleController.Instance!.effects.ShowDamageText(Object.Position, damage);
        hostEntity.AffectedByEMP(missile.missileDesign?.EMPLength ?? 0);
        // The cap keeps the report from counting more than the craft had: 5 damage to 2 hit points
        // is recorded as 2.
        TakeDamage(Math.Min(Hp, damage));
    }

    public void Die()
    {
        IsAlive = false;
        ShowDeath();
        DeleteCraft();
    }

    public void DeleteCraft()
    {
        // Set here too, since this method can be called without `Die`, to remove a craft without
        // `ShowDeath`.
        IsAlive = false;
        hostEntity.RemoveCraftPart(this);
        BattleController.Instance!.effects.CraftPartDie(this);
        Object.Active = false;
    }
}
