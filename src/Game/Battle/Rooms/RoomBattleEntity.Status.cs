using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Lasting effects on a room. Each counter holds the frames that are left. Most begin in <c>Hits.cs</c>.
/// </summary>
public partial class RoomBattleEntity
{
    internal const int GiftFrames = 80;

    private readonly List<RoomBattleEffect> battleEffects = [];

    public virtual int PauseCount
    {
        get;
        set
        {
            field = value;
            ShowShipStatus();
        }
    }

    public virtual int InvulnerableCount
    {
        get;
        set
        {
            var (was, isNow) = (field >= 1, value >= 1);
            if (isNow != was) ShowInvulnerable(isNow);
            field = value;
            ShowShipStatus();
        }
    }

    /// <summary>
    /// Above 0 once the room is breached. No timer counts it down: only a collection's ability can end it.
    /// </summary>
    public virtual int DisableCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) ShowBreach(isNow);
            field = value;
        }
    }

    public virtual int PoisonCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) SetPoisonAnimation(isNow);
            field = value;
        }
    }

    public virtual int SlowCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) SetSlowAnimation(isNow);
            field = value;
        }
    }

    /// <summary>Frames for which the room is hacked: the crew's stats don't count for its reload.</summary>
    public virtual int HackCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) SetHackAnimation(isNow);
            field = value;
        }
    }

    /// <summary>Frames for which the room's shots do a quarter of their damage.</summary>
    public virtual int WeakenCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) SetWeakenAnimation(isNow);
            field = value;
        }
    }

    /// <summary>Frames for which the room takes a quarter more damage.</summary>
    public virtual int BreakCount
    {
        get;
        set
        {
            var (was, isNow) = (field > 0, value > 0);
            if (isNow != was) SetBreakAnimation(isNow);
            field = value;
        }
    }

    [NotCopied]
    public int TempDefense
    {
        get => Room?.tempDefence ?? 0;
        set
        {
            var (was, isNow) = (Room!.tempDefence > 0, value > 0);
            Room.tempDefence = value;
            if (isNow != was) UpdateStatusIcons();
        }
    }

    /// <summary>The number of enemy weapons that aim at the room.</summary>
    public int NumberOfTargetingRooms
    {
        get;
        set
        {
            field = value;
            ShowTargeted(value > 0);
        }
    }

    /// <summary>A factor for the speed of crew that walks here.</summary>
    public double CrewMoveSpeedModifier => SlowCount > 0 ? 0.5 : 1;

    /// <summary>Applies a crew member's special ability to the room.</summary>
    /// <param name="abilityStat">The ability's strength; for an explosion its damage in hundredths.</param>
    public void CharacterUsedSuperPower(CharacterBattleEntity crew, SpecialAbilityType abilityType, double abilityStat)
    {
        switch (abilityType)
        {
            case SpecialAbilityType.AddReload:
                SpeedUpLoading(abilityStat);
                RushCommandAnimation();
                break;
            case SpecialAbilityType.DeductReload: AffectedByEMP(BattleMath.ToInt(abilityStat)); break;
            case SpecialAbilityType.SetFire: TakeBurningLength(BattleMath.ToInt(abilityStat)); break;
            case SpecialAbilityType.PoisonRoom: TakePoisonLength(BattleMath.ToInt(abilityStat)); break;
            case SpecialAbilityType.XmasExplosion:
                battleEffects.Add(new(Frames.currentFrame + GiftFrames, RoomBattleEffectType.Explosion, abilityStat,
                    crew, ShowGift()));
                break;
        }
    }

    /// <summary>
    /// Sets off the effects that are due. Of two that are due together, one waits for the next frame.
    /// </summary>
    private void CheckRoomBattleEffects()
    {
        for (var i = 0; i < battleEffects.Count; i++)
        {
            var effect = battleEffects[i];
            if (effect.frame > Frames.currentFrame) continue;
            battleEffects.RemoveAt(i);
            RunBattleEffect(effect);
        }
    }

    private void RunBattleEffect(RoomBattleEffect effect)
    {
        if (effect.type != RoomBattleEffectType.Explosion) return;
        DamageEnemyCrewsOfCrewInRoom(effect.sourceCharacter, effect.value);
        if (!Frames.frameSkipping)
            Play("Skill_Explosion", "SkillExplosion", (effect.attachedObj.OrNull() ?? Object).Position);
        effect.attachedObj.OrNull()?.Destroy();
    }

    /// <summary>Redraws the ship's values.</summary>
    protected void ShowShipStatus()
    {
        if (!Frames.isUnseen && ShipBattleEntity is { } ship) BattleController.Instance!.Hud.UpdateStatusUI(ship);
    }
}
