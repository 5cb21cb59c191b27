/*
 * Handles how a squadron charges, takes damage and leaves the battle. In each step the squadron's
 * rates are set first, then the charge grows, and then the craft whose turn it is may act. Damage
 * goes to the single craft, and the squadron's hit points are later added up from theirs. Death,
 * docking and the trip back to the hangar all end in DeleteCraft, which resets the object and
 * gives it back to the pool, so whatever is still needed must be read before that call.
 */
namespace Quorvane.Game;

/// <summary>Charging, hits, and the end of a squadron. One craft acts in a frame.</summary>
public partial class CraftEntity
{
    private const int SlowFactor = 3;
    private const int MinBlockerDamage = 100;

    /// <summary>
    /// The craft whose turn it is. The list shrinks as craft are lost, so the index is checked
    /// before use.
    /// </summary>
    private int currentPartIndex;
    /// <summary>
    /// The part of a charge gained in a frame, before any buff.
    /// </summary>
    private decimal _fireRate;
    private double _moveRate;
    private decimal bufferReloadModifier = 1;
    private int bufferTimer;

    /// <summary>True after a craft's hit points have changed.</summary>
    public bool checkHp { get; set; }

    /// <summary>The factor by which the carrier's reload speeds up its squadrons' reload.</summary>
    public decimal SupportRawModifier =>
        SourceRoomEntity is { RoomDesign.ReloadTime: > 0 } carrier ? carrier.ReloadRate : 1;

    /// <summary>The factor for each craft. It isn't divided among those that fly together.</summary>
    public decimal SupportPerCraftModifier => SupportRawModifier;

    /// <summary>Lets the squadron reload faster for some frames.</summary>
    public void Buff(decimal modifier, int frames)
    {
        // A later buff replaces the one that is running, even if it is weaker or shorter;
        // RunTimers sets the factor back to 1 when the frames are over.
        bufferReloadModifier = modifier;
        bufferTimer = frames;
        PlayBufferAnimation();
    }

    /// <summary>
    /// A progress of 1 is a full charge. It isn't lowered here, so the craft whose turn it is gets
    /// readied in each step while it stays at 1 or more.
    /// </summary>
    public void ProgressReload()
    {
        if (craftParts.Count == 0) return;
        QVCraft.Progress += _fireRate * bufferReloadModifier;
        if (QVCraft.Progress < 1) return;
        CheckPartIndex();
        craftParts[currentPartIndex].SetAttackReady();
    }

    public void BattleEvent()
    {
        if (craftParts.Count == 0) return;
        // CapacityUsed counts the charges that are left, and a design with a capacity of 0 has no
        // limit.
        var isSpent = Design.Capacity != 0 && QVCraft.CapacityUsed < 1;
        if (isSpent) return;
        CheckPartIndex();
        craftParts[currentPartIndex].BattleEvent();
        currentPartIndex = currentPartIndex >= craftParts.Count - 1 ? 0 : currentPartIndex + 1;
    }

    public void KamikazeAttack()
    {
        states = CraftStates.Attack;
        // Loops over a copy, since craft that are lost on the way are taken out of craftParts.
        foreach (var part in Frames.Lists.CraftParts.Copy(craftParts)) part.KamikazeAttack();
    }

    public void HitByMissile(MissileEntity missile)
    {
        // Against a blocker a missile does at least one whole hit point: a craft damage of 40
        // counts as 100 hundredths.
        TakeDamage(Design.CraftAttackType == CraftAttackType.Blocker
            ? Math.Max(MinBlockerDamage, missile.CraftDamage)
            : missile.CraftDamage);
        AffectedByEMP(missile.missileDesign?.EMPLength ?? 0);
    }

    /// <summary>Damages the squadron, in hundredths. The first craft is destroyed before the next one is hit.</summary>
    public void TakeDamage(double damage)
    {
        if (InvulnerableCount > 0) return;
        // With three craft of 1 point each, a damage of 250 gives 2.5 points: the first two craft
        // take 1 each and the third takes 0.5.
        var left = Math.Min(QVCraft.Hp, damage / 100);
        foreach (var part in Frames.Lists.CraftParts.Copy(craftParts))
        {
            var taken = Math.Min(part.Hp, left);
            part.TakeDamage(taken);
            left -= taken;
            if (left <= 0 || QVCraft.Hp <= 0) break;
        }
    }

    public void AffectedByEMP(int empLength)
    {
        // Slowdowns don't add up, the longer one counts: with 30 frames left, a pulse of 50 sets
        // 50 and one of 20 changes nothing.
        if (InvulnerableCount < 1 && SlowCount < empLength) SlowCount = empLength;
    }

    public void SetHP(double newHP)
    {
        if (newHP <= 0) Die();
        else QVCraft.Hp = newHP;
    }

    public void UpdateHPFromParts()
    {
        var sum = 0.0;
        foreach (var part in craftParts) sum += part.Hp;
        SetHP(sum);
    }

    public void RemoveCraftPart(CraftPartEntity part)
    {
        // When the first craft is gone, the index stays, and the next one may miss its turn.
        for (var k = 1; k < craftParts.Count; k++)
        {
            // Keeps the turn with the same craft when an earlier one leaves: with the index at 2,
            // the loss of the craft at 1 moves it to 1. This has to happen while the craft is
            // still in the list.
            if (craftParts[k].Id == part.Id && currentPartIndex >= k) currentPartIndex--;
        }
        craftParts.Remove(part);
        ArrangeParts();
    }

    public void Die()
    {
        if (CraftReport is { } report) report.isDestroyed = true;
        // Only a squadron launched with an item that has a report counts as used up, for the item
        // and then for its carrier.
        if (item?.ItemReport is { } used)
        {
            used.quantityUsed++;
            if (SourceRoomEntity?.QVBattleRoom?.RoomReport is { } carrier) carrier.craftsUsed++;
        }
        DeleteCraft();
    }

    /// <summary>Returns to the carrier once all charges are spent. The carrier can use the item again.</summary>
    public void DockWithOriginRoom()
    {
        // Must come before DeleteCraft, which clears both the item and the link to the carrier.
        SourceRoomEntity?.RestoreAmmo(item);
        DeleteCraft();
    }

    public void TeleportBackToHangar()
    {
        if (SourceRoomEntity is not { } carrier) return;
        PlayTeleportAnimation(Position);
        PlayTeleportAnimation(carrier.PositionInWorld);
        carrier.RelaunchCraft(Design, item);
        DeleteCraft();
    }

    public void DeleteCraft()
    {
        if (sourceEntity is CraftEntity spawner)
        {
            spawner.childCrafts.Remove(this);
            // The spawner gets the charge back, so the loss of a spawned squadron makes room for
            // another.
            if (spawner.QVCraft.CraftDesign?.CraftAttackType == CraftAttackType.Spawner) spawner.QVCraft.CapacityUsed++;
        }
        foreach (var part in Frames.Lists.CraftParts.Copy(craftParts)) part.DeleteCraft();
        // Spawned squadrons die with their spawner. Each takes itself out of childCrafts as it
        // goes, hence the copy.
        foreach (var child in Frames.Lists.Crafts.Copy(childCrafts)) child.Die();
        QVCraft.Hp = 0;
        BattleController.Instance!.effects.CraftDie(this);
        IsAlive = false;
        ResetCraft();
    }

    /// <summary>
    /// Clears what the next squadron in this object must not inherit, such as targets, timers,
    /// buffs and the cached carrier and report. Add new state of a squadron here too.
    /// </summary>
    public void ResetCraft()
    {
        ClearBufferLinks();
        craftParts.Clear();
        childCrafts.Clear();
        _craftReport = null;
        _originSourceRoomEntity = null;
        targetRoom = null;
        item = null;
        currentPartIndex = 0;
        QVCraft.Progress = 0;
        QVCraft.ArrivedFrame = 0;
        states = CraftStates.Fly;
        SlowCount = 0;
        PauseCount = 0;
        InvulnerableCount = 0;
        DisableCount = 0;
        bufferReloadModifier = 1;
        bufferTimer = 0;
        checkHp = false;
        beaconTeleported = false;
        _usesSpawnerParentOrbit = false;
        _flyFramesAfterLaunch = 0;
        bonusDamage = 1;
        isMirrored = false;
        InUse = false;
        // CanReuse counts from this frame, so the object rests for a while even though it is
        // already back in the pool.
        lastUseFrame = Frames.currentFrame;
        startLocation.Set(0, 0);
        targetLocation.Set(0, 0);
        Object.Position = Parking;
        BattleController.Instance!.effects.craftPool.GiveBack(Object);
    }

    /// <summary>Goes back to the first craft if the last one was lost.</summary>
    private void CheckPartIndex()
    {
        if (currentPartIndex >= craftParts.Count) currentPartIndex = 0;
    }

    private void UpdateRates()
    {
        // Each craft adds its share, so losses slow the reload: four craft with a reload of 80
        // gain 0.05 per frame at a carrier factor of 1, and two gain 0.025. A reload below 1
        // counts as 1.
        _fireRate = craftParts.Count * SupportPerCraftModifier / Math.Max(1, Design.Reload);
        var speed = Design.FlightSpeed;
        if (SlowCount >= 1)
        {
            _fireRate /= SlowFactor;
            speed /= SlowFactor;
        }
        _moveRate = speed;
    }
}
