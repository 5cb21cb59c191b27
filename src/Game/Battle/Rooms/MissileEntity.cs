using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A shot that flies.</summary>
public abstract partial class MissileEntity : GameEntity, BattleEntityInterface
{
    [LivesWithOwner] public ShipBattleEntity? ShipBattleEntity => shipEntity as ShipBattleEntity;
    public bool InBattle { get; set; }

    public MissileDesign? missileDesign { get; set; }
    public Skin? missileSkin { get; set; }

    /// <summary>From 1.</summary>
    public int shotInVolley { get; set; }
    [LivesWithOwner] public RoomBattleEntity? firingRoom { get; set; }
    [LivesWithOwner] public CraftPartEntity? firingCraft { get; set; }

    public TargetType targetType { get; set; }
    [LivesWithOwner] public RoomBattleEntity? targetRoom { get; set; }
    [LivesWithOwner] public CraftInterface? targetCraft { get; set; }

    // Factors on all damage.
    public double bonusDamage { get; set; } = 1;
    public double hitDamageMod { get; set; } = 1;

    /// <summary>A repair craft's: no shield, cloak or engine stops it.</summary>
    public bool isFriendly { get; set; }

    /// <summary>Evaded: it flies on for a while.</summary>
    public bool missed { get; set; }

    /// <summary>In degrees.</summary>
    public float heading { get; set; }
    public Vector2Double recordTargetLocalPosition { get; } = new(0, 0);

    /// <summary>Back to the state of a new one: nothing of its last flight may reach the next.</summary>
    public virtual void Renew()
    {
        (missileDesign, missileSkin, firingRoom, firingCraft, targetRoom, targetCraft) = (null, null, null, null, null, null);
        (shotInVolley, bonusDamage, hitDamageMod, heading, targetType) = (0, 1, 1, 0, default);
        (isFriendly, missed) = (false, false);
        recordTargetLocalPosition.Set(0, 0);
    }

    /// <summary>Both points are the caller's own: copy them.</summary>
    public virtual void ShootFrom(Vector2Double startPosition, Vector2Double targetPosition) => Later.Answer();
    public void FadeLight(float duration) => Later.Answer();
}
