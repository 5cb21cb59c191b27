/*
 * Teleports the crew member that triggers the module into the module's room, for as long as
 * charges last. InitializeModule takes the number of charges from the item's design, and each
 * successful Trigger uses one. The last charge activates the module and returns true.
 */
namespace Quorvane.Game;

/// <summary>Fetches the ship's own crew into its room.</summary>
public partial class RecallModuleEntity : ModuleBattleEntity
{
    private const int PauseFrames = 40;

    public int remainingCharges { get; private set; }

    public void SetCharges(int charges) => remainingCharges = charges;

    public override void InitializeModule(QVItem item, RoomEntity roomEntity, int index)
    {
        base.InitializeModule(item, roomEntity, index);
        remainingCharges = item.ItemDesign?.ModuleArgument ?? 0;
    }

    /// <summary>Fetches a crew member. True if this uses up the module.</summary>
    public override bool Trigger(CharacterBattleEntity? triggeringCharacter)
    {
        // The base check comes first, so it runs even when no charges are left.
        if (!base.Trigger(triggeringCharacter) || remainingCharges <= 0 || triggeringCharacter == null
                || RoomBattleEntity is not { } room)
            return false;
        triggeringCharacter.RunModuleTriggerActivation(room);
        Frames.TeleportCharacterToTargetRoom(triggeringCharacter, room, stunTime: 0);
        Beep();
        remainingCharges--;
        if (remainingCharges < 1)
        {
            ActivateModule();
            return true;
        }
        // A longer pause that is already running is kept.
        PauseCount = Math.Max(PauseCount, PauseFrames);
        return false;
    }
}
