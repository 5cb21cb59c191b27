using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Death and revival of a crew member.</summary>
public partial class CharacterBattleEntity
{
    /// <summary>The part of its hit points with which a crew member comes back, 1 for all.</summary>
    public double reviveHpPercent { get; set; } = 1;

    /// <summary>The entry for the list of the dead, made ahead so that a step allocates nothing.</summary>
    [NotState, NotCopied] private readonly LinkedListNode<CharacterBattleEntity> grave = new(null!);

    public bool IsResurrecting => reviveTimer > 0;

    public override void CharacterDie()
    {
        HideDialogPanel();
        if (!isAndroid && ShipBattleEntity is { } ship) AddToDead(ship.revivableCrews);
        QVSDebug.LogWarning($"{Object.Name} is killed.");
        currentShip?.CharacterReleaseLift(this);
        base.CharacterDie();
        SetPartsAlpha(1, includeSubPart: true, includeAccessory: true);
        petEntity.OrNull()?.ToggleAnimationState(PetEntity.AnimationState.Die);
        if (QVBattleCharacter is { } record)
        {
            if (record.CharacterReport is { } report) report.isDead = true;
            if (record.AndroidItem?.ItemReport is { } item)
            {
                item.quantityUsed++;
                if (OriginRoom?.QVBattleRoom?.RoomReport is { } room) room.androidsUsed++;
            }
        }
        IsHealing = false;
        CurrentRoom?.CharacterIsKilled(this);
    }

    private void AddToDead(LinkedList<CharacterBattleEntity> dead)
    {
        if (grave.List != null)
        {
            // A second death before a revival is listed, too.
            dead.AddLast(this);
            return;
        }
        grave.Value = this;
        dead.AddLast(grave);
    }

    /// <summary>
    /// A death from which the crew member comes back: it stays in the lists of its room, and the report doesn't count
    /// it as dead.
    /// </summary>
    public void CharacterTempDie()
    {
        HideDialogPanel();
        currentShip?.CharacterReleaseLift(this);
        SetControlState(false);
        PlayDeathAnimation();
        SetPartsAlpha(1, includeSubPart: true, includeAccessory: true);
        IsHealing = false;
        IsAlive = false;
        ResetTimers();
    }

    public void ResetTimers()
    {
        actionCounter = 0;
        PhaseShiftCount = 0;
        PoisonCount = 0;
        BloodlustCount = 0;
        InvulnerableCount = 0;
        PauseCount = 0;
        StunCount = 0;
    }

    public void Resurrect()
    {
        ShipBattleEntity?.revivableCrews.Remove(this);
        IsAlive = true;
        Hp = MaxHp * reviveHpPercent;
        reviveHpPercent = 1;
        Stamina = MaxStamina;
        ClearAllDebuffs();
        StunCount = REVIVE_STUN;
        CloakBreak();
        lastAttackFrame = Frames.currentFrame;
        ShowRevived();
    }
}
