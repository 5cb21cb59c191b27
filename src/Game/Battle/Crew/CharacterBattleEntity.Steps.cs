/*
 * Counts down a crew member's effects and timers and plays its turn for one frame. RunNextFrame
 * takes up a postponed order first, then the orders due in this frame, then the rules of AICheck,
 * and only after these does RunActions walk, recover or attack. A carried-out order sets
 * IsManualTargeting, which makes AICheck leave the target alone in that same turn. Death or a
 * pause stops RunNextFrame but not RunTimers, so effects still run out and a revive timer still
 * counts down.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One turn of a crew member.</summary>
public partial class CharacterBattleEntity
{
    private const int PoisonEvery = BattleFrameController.FRAME_SIZE;

    /// <summary>Frames until the crew member comes back to life; 0 if it isn't about to.</summary>
    public int reviveTimer { get; set; }

    /// <summary>Frames until a spent ability can be used again; 0 if nothing refreshes it.</summary>
    public int refreshAbilityTimer { get; set; }

    /// <summary>Frames until stamina next recovers, without those in which the crew member walks or fights.</summary>
    public int staminaRegenTimer { get; set; } = BattleFrameController.FRAME_SIZE;
    /// <summary>
    /// Cleared at the start of RunActions and read after WalkOn: a turn with a walk doesn't count
    /// towards stamina.
    /// </summary>
    public bool walkedThisFrame { get; set; }

    /// <summary>
    /// The list of enemies in the room where the crew member ended its last turn. The room keeps this list up to date.
    /// </summary>
    public List<CharacterBattleEntity>? lastEncounteredEnemies { get; set; }

    public void PassiveStatusCheck()
    {
        if (!Character.IsAvailable || !IsAlive) return;
        // Damage comes before the countdown below, so a PoisonCount of 1 still hurts if this frame
        // is a multiple of PoisonEvery.
        if (Frames.currentFrame % PoisonEvery == 0 && PoisonCount > 0) PoisonDamage();
        if (Character.Level >= CharacterManager.SuperPowerLevel && SpecialUsed) DoAbilityAura();
        // The number that the condition compares counts from 1 to the design's number, over and over.
        if (IsAlive && Collection is { TriggerType: CollectionTriggerType.Constant } constant)
            TriggerPassive(CollectionTriggerType.Constant, room: CurrentRoom,
                triggerArgument: BattleMath.Remainder(Frames.currentFrame, constant.TriggerArgument) + 1);
        if (BloodlustCount > 0) BloodlustCount--;
        if (PoisonCount > 0) PoisonCount--;
    }

    /// <summary>Frost may hit the crew member, even if something protects it from other effects.</summary>
    public void ApplyHazard(QVBattle battle)
    {
        if (battle.Background is not { } background || background.HazardType == HazardType.None) return;
        // With a HazardChance of 30, a roll of 29 goes on and a roll of 30 spares the crew member.
        if (Frames.GetRandomNumberWithCurrentFrame(100, Character.CharacterId) >= background.HazardChance) return;
        if (background.HazardType == HazardType.Freeze && Frames.IsHazardFrame(background))
            PauseCount = Math.Max(PauseCount, background.HazardArgument);
    }

    public void RunTimers()
    {
        if (DisableCount > 0) DisableCount--;
        // Both are read before the countdown, so a StunCount of 1 drops to 0 here, but the
        // animation ends only in the next call.
        var (stunned, frozen) = (StunCount > 0, PauseCount >= 1);
        if (stunned) StunCount--;
        else SetStunAnimation(false);
        if (frozen) PauseCount--;
        else SetFreezeAnimation(false);
        if (QVBattleCharacter is { DamageReductionTimeCount: > 0 } record) record.DamageReductionTimeCount--;
        if (IsInvulnerable) InvulnerableCount--;
        if (IsPhaseShifted) PhaseShiftCount--;
        if (Cloaking) CloakingFrame--;
        // Only the step from 1 to 0 revives. A timer already at 0 is passed over, so ComeBack runs
        // once.
        if (reviveTimer > 0)
        {
            reviveTimer--;
            if (reviveTimer == 0) ComeBack();
        }
        if (refreshAbilityTimer > 0)
        {
            refreshAbilityTimer--;
            if (refreshAbilityTimer == 0) RefreshSuperPower();
        }
    }

    private void ComeBack()
    {
        Resurrect();
        if (IsOnAnotherShip) CurrentRoom?.TriggerModules(this);
    }

    public void RunNextFrame()
    {
        if (!Character.IsAvailable || !IsAlive || IsPaused) return;
        TriggerPassive(CollectionTriggerType.Start, triggerArgument: Frames.currentFrame);
        if (weaponResetFrameTimer > 0) weaponResetFrameTimer--;
        else if (weaponShown) HideWeapon();
        // Comes before the check of Path, because a postponed order can fill it and then the crew
        // member must not begin acting.
        FollowPostponedOrder();
        if (Path.Count == 0) BeginActing();
        ResetAISkips();
        RunCommands();
        AICheck();
        RunActions();
        MeetEnemies();
    }

    public void ResetAISkips()
    {
        skipAbilityCommands = 0;
        skipTargetCommands = 0;
    }

    public void AddReplayBattleCommand(QVCommand command) => Commands.Add(command);

    public void RunCommands()
    {
        if (!Character.IsAvailable || !IsAlive) return;
        for (var i = 0; i < Commands.Count; i++)
        {
            // The list isn't sorted or emptied here, so all of it is searched. An order whose
            // frame has passed is not made up for.
            if (Commands[i].Frame != Frames.currentFrame) continue;
            HideDialogPanel();
            RunCommand(Commands[i]);
        }
    }

    /// <summary>Carries out an order to go to a room. Special abilities don't pass through here.</summary>
    public void RunCommand(QVCommand command)
    {
        if (command.CommandType != BattleCommandType.SetTarget || command.target is not RoomBattleEntity room) return;
        var isOwn = room.OwnerId == OwnerId;
        // While the enemy's ship can't be targeted, its stealth room is the only enemy room that
        // an order may name.
        var isHidden = !isOwn && !CanTarget && room.RoomDesign?.RoomType != RoomType.Stealth;
        if (isHidden || !room.CheckLinkFromCharacterEntity(this)) return;
        if (!room.HasPlaceFor(this))
        {
            Say("Hmm… That room is full.");
            return;
        }
        if (IsOnAnotherShip && isOwn && !CheckForPathing(room))
        {
            Say(NoPath);
            return;
        }
        if (!Frames.frameSkipping) ShowDialogWithMessage(GetValidCommandResponse());
        // Must be read before GoToRoom, which can set preferredTargetRoom to this room. On a first
        // failure HeadFor gives the message itself; on a repeat it stays silent and the check
        // below speaks. During a pause the room is also noted when a way was found, hence the look
        // at Path.
        var isRepeated = preferredTargetRoom == room;
        GoToRoom(room);
        // A crew member that walks by itself says once that there is no way. An order is answered each time.
        if (isRepeated && preferredTargetRoom == room && (!IsPaused || Path.Count == 0)) Say(NoPath);
        IsManualTargeting = true;
    }

    public void RunActions()
    {
        walkedThisFrame = false;
        if (IsMoving || !CurrentRoomHasAttackableEnemy)
        {
            // A crew member that waits for a lift or has just teleported stands still, so it
            // recovers in this turn.
            if (!isWaitingLift && !justTeleported) WalkOn();
            if (!walkedThisFrame) Recover();
        }
        justTeleported = false;
        CheckSuperPowerEnable();
        CheckUsePower();
        if (IsReadyToAct)
        {
            // With an AttackCooldown of 3, the third ready turn acts. Turns that aren't ready keep
            // the count, but waiting for a lift clears it.
            actionCounter++;
            if (actionCounter >= AttackCooldown)
            {
                Status = CharacterStatus.Attack;
                currentShip?.CharacterDoAction(this);
                actionCounter = 0;
            }
        }
        if (isWaitingLift) actionCounter = 0;
    }

    private void Recover()
    {
        staminaRegenTimer--;
        if (staminaRegenTimer > 0) return;
        RegenerateStamina();
        staminaRegenTimer = BattleFrameController.FRAME_SIZE;
    }

    public void RegenerateStamina()
    {
        // The fiftieth part wins once MaxStamina is more than about 25 times FRAME_SIZE.
        Stamina += Math.Max(BattleFrameController.FRAME_SIZE / 2, MaxStamina / 50);
        ShouldUpdateUI = true;
    }

    private bool IsReadyToAct
    {
        get
        {
            if (Status is not (CharacterStatus.Action or CharacterStatus.Attack)) return false;
            var hasArrived = currentGrid != null && currentGrid.ID == targetGrid?.ID;
            return hasArrived || InCombat;
        }
    }

    private void FollowPostponedOrder()
    {
        // The room goes before the cell, which is kept for a later turn. GoToRoom clears the room
        // on success and leaves it if there is no way, so it is tried again each turn. A cell gets
        // one try.
        if (preferredTargetRoom is { } room)
        {
            GoToRoom(room);
            return;
        }
        if (preferredTargetGrid is not { } cell) return;
        if (TargetRoom is { } target && cell.RoomEntity.OrNull()?.Id == target.Id) GoToGrid(cell);
        preferredTargetGrid = null;
    }

    private void BeginActing()
    {
        // Without this return the counter would start again each turn and never reach a longer
        // cooldown.
        if (Status == CharacterStatus.Action) return;
        Status = CharacterStatus.Action;
        actionCounter = 0;
    }

    private void MeetEnemies()
    {
        if (CurrentRoom is not { } room) return;
        var enemies = EnemiesIn(room);
        // Compares the list objects, not their contents: the same list means the same room as last
        // turn, and nothing is tallied.
        if (enemies.Count > 0 && enemies != lastEncounteredEnemies)
        {
            // Collected first, so that the loop over the room's own list is over before Tally
            // runs.
            var fresh = Frames.Lists.Crew.New();
            foreach (var enemy in enemies)
            {
                if (enemy.IsAlive && lastEncounteredEnemies?.Contains(enemy) != true) fresh.Add(enemy);
            }
            foreach (var enemy in fresh)
                Tally(ref activationTracker.enemyEncounters, CollectionTriggerType.EnemyEncounter, enemy);
        }
        lastEncounteredEnemies = enemies;
    }

    private void Say(string message)
    {
        if (!Frames.frameSkipping) ShowDialogWithMessage(message);
    }
}
