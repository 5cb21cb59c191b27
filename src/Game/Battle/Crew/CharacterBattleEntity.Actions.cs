using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Attacks as they look, and the triggers that follow what it does.</summary>
public partial class CharacterBattleEntity
{
    public void MeleeAttackAtTarget(CharacterBattleEntity target) => Later.Answer();
    public void FireWeaponAtTarget(CharacterBattleEntity target) => Later.Answer();

    /// <summary>Whether an ability fired; it may have changed the value.</summary>
    public bool CheckCollectionAbility(CollectionTriggerType triggerType, ref double returnValue, double argument,
        CharacterBattleEntity? targetCharacter, RoomBattleEntity? targetRoom, double triggerArgument) => Later.Answer<bool>();

    public void CrewActionTrigger() => Later.Answer();
    public void IdleActionTrigger(RoomBattleEntity room) => Later.Answer();
    public void RepairActionTrigger(RoomBattleEntity room) => Later.Answer();
    public void RunTeleportTriggerActivation() => Later.Answer();
    public void RunRoomDestructionTriggerActivation() => Later.Answer();
    public void RunModuleTriggerActivation(RoomBattleEntity room) => Later.Answer();
}
