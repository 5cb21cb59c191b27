/*
 * Runs the turns of a single craft, from loading to the shot. `SetAttackReady` loads a volley;
 * each call of `BattleEvent` then counts down a delay, lets a blocker act, performs a support
 * action, or has a target chosen for `Attack`, which leaves the shots to `Fire`. These paths share
 * the volley, the activation state and the frame of the last attack, while progress and capacity
 * are kept in the squadron's record. When no target is chosen, the volley stays loaded and the
 * next turn tries again.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One turn of a craft: it attacks or helps, by the kind of its squadron.</summary>
public partial class CraftPartEntity
{
    private const int BlockerRest = 40;

    private int lastAttackFrame, shotsInVolley, activateDelay, blockerCooldown;
    private bool _isActivating;
    [LivesWithOwner] private GameEntity? lastTarget;

    /// <summary>Shots that are left in the volley; 0 while the craft isn't ready.</summary>
    private int volley;

    private ShipBattleEntity Ship => hostEntity.ShipBattleEntity!;

    public void SetAttackReady()
    {
        // Only an empty volley is loaded, so a call in the middle of one changes nothing. A design
        // volley of 0 still gives one shot.
        if (volley == 0 && Design.MissileDesign is { } missile)
        {
            volley = Math.Max(1, missile.Volley);
            shotsInVolley = 0;
        }
    }

    public void ResetActivation()
    {
        activateDelay = 0;
        _isActivating = false;
    }

    public void KamikazeAttack()
    {
        // The attack comes before the hit points are set to 0, because `Fire` scales a kamikaze's
        // strength by what is left of them. The volley is overwritten, so the craft needn't be
        // ready.
        volley = Design.MissileDesign?.Volley ?? 0;
        BattleEvent();
        if (IsAlive) SetHP(0);
    }

    public void BattleEvent()
    {
        var type = Design.CraftAttackType;
        if (type == CraftAttackType.Shield) return;
        // With a delay of 3, three turns only count down and the fourth one acts.
        if (activateDelay >= 1)
        {
            activateDelay--;
            return;
        }
        if (type == CraftAttackType.Blocker)
        {
            Block();
            return;
        }
        if (volley < 1 || Design.MissileDesign is not { } missile) return;
        // With a `VolleyDelay` of 5 and a shot in frame 100, the craft waits through frame 104 and
        // may fire in 105. A charged beam isn't held up by this.
        var isPausing = Frames.currentFrame - lastAttackFrame < missile.VolleyDelay;
        if (isPausing && !_isActivating) return;
        switch (type)
        {
            case CraftAttackType.Recall:
                if (ChooseRecalled() is not { } tired) return;
                tired.TeleportBackToHangar();
                EndActing();
                return;
            case CraftAttackType.Beacon:
                if (ChooseFetched() is not { } behind) return;
                behind.beaconTeleported = true;
                behind.RelocateToBeaconAndFlyToOrbit(hostEntity);
                EndActing();
                return;
            case CraftAttackType.Spawner:
                if (hostEntity.targetRoom is not { } room || hostEntity.childCrafts.Count >= Design.Capacity) return;
                BattleController.Instance!.effects.AttackFromCraftWithCraft(hostEntity, room,
                    RoomManager.GetCraftDesignById(Design.CraftAttackArgument), hostEntity.bonusDamage);
                if (hostEntity.CraftReport is { } report) report.attacks++;
                EndActing();
                return;
            case CraftAttackType.Buffer:
                foreach (var friend in Ship.GetDeployedCraftsFromShip())
                {
                    if (friend == hostEntity || !friend.IsInAttackRange(PositionInWorld)) continue;
                    friend.Buff(1 + Design.CraftAttackArgument / 100m, Design.Reload);
                    if (!Frames.frameSkipping) friend.RegisterOrRefreshBufferLink(hostEntity);
                }
                EndActing();
                return;
        }
        if (ChooseTarget(type) is { } target) Attack(target, missile, type);
    }

    private void Attack(GameEntity target, MissileDesign missile, CraftAttackType type)
    {
        // From its orbit around the enemy's ship a craft reaches every room.
        var circlesEnemy =
            hostEntity.states == CraftStates.Attack && Design.CraftPathingType == CraftPathingType.Attack;
        if (target is RoomBattleEntity && type != CraftAttackType.Repair && !circlesEnemy
                && !hostEntity.IsInAttackRange(target.PositionInWorld))
            return;
        // A beam needs no time to fly: its speed is the delay before it.
        if (!_isActivating && missile is { FlightType: FlightType.Immediate, Speed: >= 1 })
        {
            // The target isn't stored while the beam charges, so it is chosen anew once the delay
            // has run out.
            _isActivating = true;
            activateDelay = missile.Speed;
            return;
        }
        _isActivating = false;
        var aim = target is CraftEntity { craftParts: [var first, ..] } ? first : target;
        // Only shots at rooms are held back by a cloak, and for a repairer its own ship's cloak
        // counts. The volley doesn't shrink then, since `Fire` is skipped, but the record and the
        // attack frame below still change.
        var isHeld = target is RoomBattleEntity
            && (type == CraftAttackType.Repair ? Ship : Ship.enemyShipEntity).Cloaking;
        // Nothing is fired at a cloaked ship, but the charge is spent all the same.
        if (!isHeld) Fire(aim, missile, type);
        var record = hostEntity.QVCraft;
        // Only full progress is reset, so later shots of a spread-out volley don't wipe out what
        // has built up since the first.
        if (record.Progress >= 1) record.Progress = 0;
        record.CapacityUsed--;
        lastTarget = aim;
        lastAttackFrame = Frames.currentFrame;
    }

    private void Fire(GameEntity aim, MissileDesign missile, CraftAttackType type)
    {
        // A kamikaze with 30 of 40 hit points strikes with 0.75 of its strength.
        var strength = type == CraftAttackType.Kamikaze && Design.Hp > 0 ? Hp / Design.Hp : 1;
        // With a delay one shot leaves per turn, otherwise the whole volley does. The count is
        // copied because `volley` shrinks inside the loop. A shot that yields no missile still
        // uses up the volley and counts as an attack.
        for (var shots = missile.VolleyDelay > 0 ? 1 : volley; shots > 0; shots--)
        {
            shotsInVolley++;
            if (missile.Metadata is not { DisableFiring: true } &&
                BattleController.Instance!.effects.AttackFromCraft(this, aim, missile, shotsInVolley,
                    hostEntity.item?.SkinId ?? 0, hostEntity.bonusDamage, strength) is { } shot)
            {
                Ship.deployedMissiles.Add(shot);
                if (hostEntity.CraftReport is { } fired)
                {
                    if (missile.IsMissile) fired.missilesFired++;
                    else fired.shotsFired++;
                }
            }
            volley--;
            if (hostEntity.CraftReport is { } report) report.attacks++;
        }
    }

    private void EndActing()
    {
        if (volley > 0) volley--;
        hostEntity.QVCraft.Progress = 0;
        PlayPulseAnimation();
        hostEntity.QVCraft.CapacityUsed--;
    }

    /// <summary>Draws a missile onto itself.</summary>
    private void Block()
    {
        if (blockerCooldown >= 1)
        {
            blockerCooldown--;
            return;
        }
        if (hostEntity.QVCraft.Progress < 1) return;
        MissileEntity? nearest = null;
        var best = double.MaxValue;
        foreach (var missile in Frames.EnemyOf(Ship).GetDeployedEvadableMissilesFromShip())
        {
            var distance = Vector2Double.Distance(missile.Position, Position);
            if (!missile.isRedirected && distance <= Design.AttackRange && distance < best)
            {
                nearest = missile;
                best = distance;
            }
        }
        // Only the nearest missile is considered: if it already flies at this squadron, the craft
        // rests for 40 turns even when another one is in range.
        if (nearest == null || nearest.targetCraft?.HostEntity.Id == hostEntity.Id)
        {
            blockerCooldown = BlockerRest;
            return;
        }
        nearest.targetCraft = this;
        // The mark makes later searches pass over this missile, so it isn't drawn away a second
        // time.
        nearest.isRedirected = true;
        nearest.targetType = TargetType.Craft;
        hostEntity.QVCraft.Progress = 0;
        PlayPulseAnimation();
    }
}
