namespace Quorvane.Game;

/// <summary>
/// The crew member's special ability: usable once in a battle, and again when something refreshes it.
/// </summary>
public partial class CharacterBattleEntity
{
    /// <summary>The ability was used, and nothing has refreshed it since.</summary>
    private bool IsSpent => usePowerFrame != 0;

    /// <summary>Shows whether the ability would do something now.</summary>
    public void CheckSuperPowerEnable()
    {
        if (Frames.frameSkipping || Frames.IsRerun) return;
        TintToWhite(!IsSpent && IsAlive && Frames.CanCharacterCastSuperPower(this));
    }

    /// <summary>
    /// The player has pressed the ability's button. A spent ability is used once something refreshes it, unless the
    /// crew member has had orders: then the press counts for nothing.
    /// </summary>
    public void SuperPowerPressed()
    {
        if (!BattleFrameController.battleRunning || !touchAble || IsManualTargeting && IsSpent) return;
        isManualUsePower = true;
        Frames.AddCommand(this, TargetRoom, BattleCommandType.UseSpecialPower);
        QVSDebug.LogWarning("Super power activated!");
    }

    /// <summary>
    /// Uses the ability if an order or a rule asks for it. Most abilities wait until the crew member has arrived.
    /// </summary>
    public void CheckUsePower()
    {
        var isOnItsWay = CurrentRoom?.Id != TargetRoom?.Id;
        var worksOnTheWay = Character.CharacterDesign?.SpecialAbilityType is SpecialAbilityType.HealSelfHp
            or SpecialAbilityType.Teleport or SpecialAbilityType.FireWalk or SpecialAbilityType.Invulnerability;
        if (IsSpent || isOnItsWay && !worksOnTheWay) return;
        if (Character.usePowerAICommands.Count > 0 && !IsManualTargeting) SuperPowerAI();
        // An order stays in force once it is carried out: whenever something refreshes the ability, it is used again.
        if (isManualUsePower && !IsSpent) CastOrUncloak();
    }

    public void SuperPowerAI()
    {
        foreach (var rule in Character.usePowerAICommands)
        {
            if (skipAbilityCommands > 0)
            {
                skipAbilityCommands--;
                continue;
            }
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.SkipSpecialPower)
            {
                skipAbilityCommands += action.ActionTypeParameterValue;
                continue;
            }
            if (action.ActionTypeParameterValue >= 1) CastOrUncloak();
            return;
        }
    }

    public void CastSuperPower()
    {
        if (Character.Level < CharacterManager.SuperPowerLevel) return;
        if (!Frames.CharacterCastSuperPower(this))
        {
            isManualUsePower = false;
            return;
        }
        // Each further use of the ability is weaker.
        Character.GainTempStats(EnhancementType.Ability, -Character.currentStats.ABL / 2);
        QVSDebug.LogWarning($"{Object.Name} used superpower on frame {Frames.currentFrame}!");
        if (isManualUsePower) IsManualTargeting = true;
        usePowerFrame = Frames.currentFrame;
        SetFlashyBorderSpriteColour(Green);
        if (QVBattleCharacter?.CharacterReport is { } report) report.abilityTriggered = true;
        TriggerPassive(CollectionTriggerType.AbilityUsed);
        if (CurrentRoom is { } room) NotifyOfCast(room);
        ShowCast();
    }

    public void RefreshSuperPower()
    {
        usePowerFrame = 0;
        QVSDebug.LogWarning("Character Ability refreshed!");
        ShowRefreshed();
    }

    public void DoAbilityAura()
    {
        if (Character.CharacterDesign?.SpecialAbilityType == SpecialAbilityType.FireWalk)
            SetFireToRoom(BattleMath.ToInt(Character.currentStats.ABL));
    }

    public void SetFireToRoom(int fireLength) => CurrentRoom?.TakeBurningLength(fireLength);

    /// <summary>Uses the ability. A cloaked crew member with an enemy in its room shows itself instead.</summary>
    private void CastOrUncloak()
    {
        if (Cloaking && CurrentRoomHasEnemy) CloakBreak();
        else CastSuperPower();
    }

    private void NotifyOfCast(RoomBattleEntity room)
    {
        foreach (var witness in room.CrewInRoom())
        {
            if (!witness.IsAlive) continue;
            if (witness.OwnerId == OwnerId)
                witness.Tally(ref witness.activationTracker.friendlyAbilitiesUsed,
                    CollectionTriggerType.FriendlyAbilityUsed, this);
            else witness.Tally(ref witness.activationTracker.enemyAbilitiesUsed, CollectionTriggerType.EnemyAbilityUsed,
                this);
        }
    }
}
