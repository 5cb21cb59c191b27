/*
 * Carries a weapon through loading, aiming and firing. RunActions builds up progress between
 * volleys and calls BattleEvent, which loads the volley, picks a target, lets BeginVolley pay for
 * it and has Attack fire. The count volley holds the state: 0 is reloading, maxVolley is loaded
 * but not begun, and values between are a volley under way. SizeVolley must run after each change
 * of load, since the other steps rely on its results.
 */
namespace Quorvane.Game;

/// <summary>A volley from the full charge to the last shot. Ammunition is spent with the first one.</summary>
public partial class WeaponRoomEntity
{
    private const double NotFixed = -1;

    private int lastAttackFrame;

    /// <summary>Shots that are left in the volley; 0 while the room reloads.</summary>
    public int volley { get; protected set; }
    protected int maxVolley { get; private set; }

    /// <summary>The number of the volley's present shot, from 1.</summary>
    protected int shotsInVolley { get; set; }

    /// <summary>Frames between two shots; below 1 all go at once.</summary>
    protected int volleyDelay { get; private set; }

    /// <summary>The volley's damage factor, or <see cref="NotFixed"/>.</summary>
    protected double damageModForVolley { get; private set; } = NotFixed;

    /// <summary>
    /// Valid only after SetDamageMod, as the unset factor is negative. The bonus is fixed for the
    /// volley, but weakening is looked up for each shot.
    /// </summary>
    protected double ShotFactor => damageModForVolley * (WeakenCount >= 1 ? WEAKEN_MODIFIER : 1);
    /// <summary>
    /// With 4 shots left, a delay of 0 fires all 4 and a delay of 5 fires 1.
    /// </summary>
    protected int ShotsNow => volleyDelay >= 1 ? 1 : volley;

    public virtual bool CanShoot
    {
        get
        {
            if (RequiresTarget && (CurrentAttackedRoom ?? TargetRoom) is null or { Id: 0 }) return false;
            // A volley under way needs no ammunition, because the first shot has already paid for
            // it.
            return volley >= 1 || HasAmmunition;
        }
    }

    /// <summary>
    /// A room without an item or charges has nothing that could run out.
    /// </summary>
    protected bool HasAmmunition =>
        WorksByCharges ? Room!.CapacityUsed > 0 : QVBattleRoom?.AmmoItem is null or { Quantity: >= 1 };

    public override void PrepareForBattle()
    {
        base.PrepareForBattle();
        SizeVolley();
    }

    public override void RunActions()
    {
        if (isWorking && CooldownRemaining < 1 && volley == 0) UpdateProgress();
        // The cooldown begins with the first shot, so it must not stop a volley that still has
        // shots left.
        if (!isWorking || CooldownRemaining >= 1 && volley < 1)
        {
            EndCharging();
            return;
        }
        BattleEvent();
        if (!Frames.frameSkipping && RoomDesign?.Metadata is { AnimateCharging: true }
                && Room is { AssignedPower: >= 1, constructing: false })
            StartCharging();
    }

    public override void StopWorking()
    {
        base.StopWorking();
        ResetProgress();
        RemoveVolley();
        EndCharging();
    }

    public virtual void AssignVolley()
    {
        shotsInVolley = 0;
        volley = maxVolley;
    }

    public void RemoveVolley()
    {
        // A volley broken off after its first shot costs the full cooldown; one that never fired
        // costs none.
        if (volley > 0 && hasActivated) CooldownRemaining = CooldownTime;
        volley = 0;
        damageModForVolley = NotFixed;
        EndVolleyAnimation();
    }

    public void WieldMissile(QVBattleItem? item)
    {
        // Unloading comes first, so shots left from the old load can't be fired with the new
        // design.
        if (!Unload()) return;
        // Null or an item of another type leaves the room without a missile.
        var loads = item?.ItemDesign is { ItemType: ItemType.Missile };
        QVBattleRoom!.AmmoItem = loads ? item : null;
        QVBattleRoom.MissileDesign = loads ? Designs.Find<MissileDesign>(item!.ItemDesign!.MissileDesignId) : null;
        SizeVolley();
    }

    public void WieldCraft(QVBattleItem? item)
    {
        if (!Unload()) return;
        var loads = item?.ItemDesign is { ItemType: ItemType.Craft };
        QVBattleRoom!.AmmoItem = loads ? item : null;
        QVBattleRoom.CraftDesign = loads ? item!.ItemDesign!.CraftDesign : null;
        SizeVolley();
    }

    /// <summary>
    /// Finds the number of shots and the time between them, from the loaded item or the room's own shots.
    /// </summary>
    private void SizeVolley()
    {
        // A craft takes precedence if both designs are set.
        if (QVBattleRoom?.CraftDesign is { } craft)
        {
            maxVolley = craft.Volley;
            volleyDelay = craft.VolleyDelay;
        }
        else if (QVBattleRoom?.MissileDesign is { } missile)
        {
            maxVolley = missile.Volley;
            volleyDelay = missile.VolleyDelay;
        }
        else
        {
            maxVolley = 1;
            volleyDelay = 1;
        }
    }

    public virtual void BattleEvent()
    {
        // A delay of 3 uses up three calls, and the fourth goes on to fire.
        if (activateDelay >= 1)
        {
            activateDelay--;
            return;
        }
        if (QVBattleRoom is not { } record || RoomDesign is not { } design) return;
        var item = record.AmmoItem;
        if (!_isActivating && record.AssignedPower > 0 && volley == 0 && IsFullProgress && CanLoad(record, item))
            AssignVolley();
        if (volley < 1) return;
        // Stays true until a shot has been counted, so the checks for beginning a volley are
        // repeated while it waits.
        var isFirst = volley == maxVolley;
        // With a delay of 5, shots fall in frames 100, 105 and 110.
        if (!isFirst && Frames.currentFrame - lastAttackFrame < volleyDelay) return;

        var aim = CurrentAttackedRoom ?? TargetRoom;
        // Squadrons that defend stay with their ship, but a launch needs a target: any room will do.
        if (aim == null && record.CraftDesign is { CraftPathingType: CraftPathingType.Defend })
        {
            TargetEvent(ActionKeys.TargetRandomEnemyRoom, ConditionTypeCategory.EnemyShip, CategoryType.None,
                RoomType.None, conditionReturn: null);
            aim = TargetRoom;
        }
        if (!CanShoot) return;
        // Checked only before a volley is begun: neither a running activation delay nor later
        // shots are held back here.
        if (isFirst && !_isActivating && HoldsFire(aim)) return;
        if (isFirst && !BeginVolley(design, item)) return;

        if (!Frames.frameSkipping) ShipBattleEntity!.RecoilRoom(this);
        hasActivated = true;
        lastAttackFrame = Frames.currentFrame;
        // Applied at each shot, so a forced target takes over even in mid-volley.
        if (ForcedTargetRoom is { } forced) CurrentAttackedRoom = forced;
        Attack();
        // Progress is emptied at the first shot, not the last, so reloading time overlaps with the
        // rest of the volley.
        if (isFirst && IsFullProgress)
        {
            ResetProgress();
            CooldownRemaining = design.CooldownTime;
        }
        // After the last shot the target and factor are dropped, so the next volley chooses its
        // own.
        if (volley != 0) return;
        hasActivated = false;
        CurrentAttackedRoom = null;
        damageModForVolley = NotFixed;
        ForcedTargetRoom = null;
    }

    public virtual void Attack()
    {
        // This may find no room; the shots are then counted off without being fired.
        if (CurrentAttackedRoom == null && !RequiresTarget) CurrentAttackedRoom = FirstStanding();
        // ShotsNow is read once, before the loop, because volley shrinks inside it.
        for (var shots = ShotsNow; shots > 0; shots--)
        {
            if (CurrentAttackedRoom != null && QVBattleRoom?.MissileDesign is { } missile)
            {
                shotsInVolley++;
                // A design with firing disabled still uses up its shots.
                if (missile.Metadata is not { DisableFiring: true }) FireWeapon();
            }
            volley--;
        }
        EndCharging();
    }

    public virtual void FireWeapon()
    {
        // A shot that yields no missile is neither tracked nor counted in the report.
        if (Shoot(CurrentAttackedRoom!) is not { } missile) return;
        ShipBattleEntity!.deployedMissiles.Add(missile);
        CountShot();
    }

    protected MissileEntity? Shoot(GameEntity target) =>
        BattleController.Instance!.effects.AttackFromRoomWithMissile(this, target, QVBattleRoom!.MissileDesign!,
            shotsInVolley, maxVolley, QVBattleRoom.MissileSkin, ShotFactor);

    protected void CountShot()
    {
        if (Report is not { } report) return;
        if (QVBattleRoom!.MissileDesign!.IsMissile) report.missilesFired++;
        else report.shotsFired++;
    }

    /// <summary>Fixes the volley's damage factor, once for each volley.</summary>
    protected void SetDamageMod()
    {
        // Takes at most one queued bonus; the exact comparison holds because the unset value is
        // only ever assigned, not calculated.
        if (damageModForVolley == NotFixed)
            damageModForVolley = damageBonusQueue.Count > 0 ? damageBonusQueue.Dequeue() : 1;
    }

    /// <summary>Deducts what an activation costs.</summary>
    protected void Spend(QVBattleItem? item)
    {
        // A loaded item pays in place of a charge. BeginVolley calls this once, so a volley of 5
        // costs one item.
        if (item != null)
        {
            item.Quantity--;
            RecordUserItemUsed(recordDeployment: true);
        }
        else if (WorksByCharges)
        {
            Room!.CapacityUsed--;
            if (Report is { } report) report.chargesUsed++;
        }
        if (!Frames.frameSkipping) RunActivateAnimation();
        if (Report is { } active) active.activations++;
    }

    /// <summary>
    /// Whether no volley may begin: a cloak hides a ship, or this room or its target can't take part.
    /// </summary>
    protected bool HoldsFire(RoomBattleEntity? aim)
    {
        if (BlockedByCloak || InvulnerableCount > 0) return true;
        // Having no target matters only to a weapon that requires one, but a target out of action
        // holds back either kind.
        return aim == null ? RequiresTarget : !aim.CanFunction;
    }

    private bool CanLoad(QVBattleRoom record, QVBattleItem? item)
    {
        // With an item loaded, its quantity alone decides; otherwise a design is needed, and a
        // charge if the room works by charges.
        if (item != null) return item.Quantity > 0;
        var hasShots = record.MissileDesign != null || record.CraftDesign != null;
        return hasShots && (!WorksByCharges || record.CapacityUsed > 0);
    }

    /// <summary>
    /// Begins a volley. False while the design's delay runs, or if another room has used up the item.
    /// </summary>
    private bool BeginVolley(RoomDesign design, QVBattleItem? item)
    {
        // Runs again after the activation delay, during which the item may have been used up.
        if (item is { Quantity: < 1 })
        {
            _isActivating = false;
            RemoveVolley();
            return false;
        }
        // Keeps the present target while it functions, or if there is no TargetRoom to replace it.
        if (CurrentAttackedRoom == null || TargetRoom != null && !CurrentAttackedRoom.CanFunction)
            CurrentAttackedRoom = TargetRoom;
        // The first call starts the delay and returns false. The call after it finds _isActivating
        // set, skips this and pays.
        if (!_isActivating && design.ActivationDelay > 0)
        {
            _isActivating = true;
            activateDelay = design.ActivationDelay;
            return false;
        }
        _isActivating = false;
        Spend(item);
        SetDamageMod();
        return true;
    }

    private RoomBattleEntity? FirstStanding()
    {
        foreach (var room in EnemyShip.RoomEntitiesWithHp)
        {
            if (room.CanFunction) return room;
        }
        return null;
    }

    /// <summary>Empties the room for another item. False for a room that loads none.</summary>
    private bool Unload()
    {
        // The activation is reset even if the room then turns out to load no items.
        ResetActivation();
        if (QVBattleRoom == null || RoomDesign is { RefillCost.Count: > 0 }) return false;
        RemoveVolley();
        return true;
    }
}
