namespace Quorvane.Game;

/// <summary>The passive ability of the crew member's collection, and the events that set it off.</summary>
public partial class CharacterBattleEntity
{
    /// <summary>The frame in which the passive ability was last used, or tried in vain.</summary>
    private int lastPassiveUseFrame;

    public CollectionActivationTracker activationTracker { get; } = new();

    private CollectionDesign? Collection => Character.CharacterDesign?.CollectionDesign;

    public void CrewActionTrigger() => Tally(ref activationTracker.crewActions, CollectionTriggerType.CrewAction);
    public void IdleActionTrigger(RoomBattleEntity room) =>
        Tally(ref activationTracker.crewIdles, CollectionTriggerType.Idle, room: room);
    public void RunTeleportTriggerActivation() =>
        Tally(ref activationTracker.teleports, CollectionTriggerType.Teleport);
    public void RunModuleTriggerActivation(RoomBattleEntity room) =>
        Tally(ref activationTracker.moduleTriggers, CollectionTriggerType.ModuleTrigger, room: room);

    public void RepairActionTrigger(RoomBattleEntity room)
    {
        Tally(ref activationTracker.crewRepairs, CollectionTriggerType.Repair, room: room);
        CrewActionTrigger();
    }

    /// <summary>
    /// Counts a destroyed room. This count is the event's size, not the number that the ability's condition compares.
    /// </summary>
    public void RunRoomDestructionTriggerActivation()
    {
        var count = activationTracker.roomDestruction + 1;
        activationTracker.roomDestruction =
            TriggerPassive(CollectionTriggerType.RoomDestruction, argument: count) ? 0 : count;
    }

    /// <summary>Counts events of one kind until the ability answers one.</summary>
    /// <param name="argument">The event's size, from which the ability may take its strength.</param>
    internal void Tally(ref int tally, CollectionTriggerType trigger, CharacterBattleEntity? target = null,
        RoomBattleEntity? room = null, double argument = 0)
    {
        var count = tally + 1;
        tally = TriggerPassive(trigger, argument, count, target, room) ? 0 : count;
    }

    /// <summary>Uses the passive ability if this event sets it off, and says whether it did.</summary>
    /// <param name="argument">The event's size, from which the ability may take its strength.</param>
    /// <param name="triggerArgument">The number that the ability's condition compares.</param>
    internal bool TriggerPassive(CollectionTriggerType trigger, double argument = 0, double triggerArgument = 0,
        CharacterBattleEntity? target = null, RoomBattleEntity? room = null)
    {
        var unused = 0.0;
        return CheckCollectionAbility(trigger, ref unused, argument, target, room, triggerArgument);
    }

    /// <summary>
    /// Uses the passive ability if this event sets it off, and says whether it did. The ability may change
    /// <paramref name="returnValue"/>, the value of the event.
    /// </summary>
    public bool CheckCollectionAbility(CollectionTriggerType triggerType, ref double returnValue, double argument,
        CharacterBattleEntity? targetCharacter, RoomBattleEntity? targetRoom, double triggerArgument)
    {
        var bonus = Character.collectionBonus;
        if (bonus.usesRemaining < 1 || Collection is not { } design || design.TriggerType != triggerType) return false;
        // No pause follows a use in the first frame, as the battle began. 0 stands for no use yet.
        var isPausing = lastPassiveUseFrame >= 2 && Frames.currentFrame - lastPassiveUseFrame < bonus.cooldownTime;
        if (isPausing || !design.ValidateTrigger(triggerArgument)) return false;
        if (Frames.GetRandomNumberWithCurrentFrame(100) >= bonus.activationChance
                || (targetRoom ?? CurrentRoom) is not { } room)
            return false;

        var fired = new PassiveAbility(this, design, argument, targetCharacter, room).Use(ref returnValue);
        // Healing has already told the display.
        if (design.EnhancementType == EnhancementType.MedicalSkill) return fired;
        room.ShouldUpdateUI = true;
        ShouldUpdateUI = true;
        if (targetCharacter != null) targetCharacter.ShouldUpdateUI = true;
        return fired;
    }

    /// <summary>Counts a use of the passive ability, and begins the pause after it.</summary>
    internal void SpendPassiveUse()
    {
        Character.collectionBonus.usesRemaining--;
        lastPassiveUseFrame = Frames.currentFrame;
    }

    /// <summary>Gives back a use that had no effect. The pause after it stays.</summary>
    internal void GiveBackPassiveUse() => Character.collectionBonus.usesRemaining++;
}
