/*
 * Works in two steps that share targetCharacter: Trigger remembers who set the module off, and
 * ActivateModule later teleports that character to a randomly drawn room of the ship. Each
 * successful throw costs one charge, and without charges Trigger refuses.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Throws the first enemy in its room into another one, again and again, as long as its charges last.
/// </summary>
public partial class BouncerModuleEntity : TrapModuleEntity
{
    private const int StunFrames = 20;

    [LivesWithOwner] private CharacterBattleEntity? targetCharacter;
    private int remainingCharges;

    protected override int triggerTime => 60;

    /// <summary>
    /// Has to come after InitializeModule, which overwrites the count with the item's own.
    /// </summary>
    public void SetCharges(int charges) => remainingCharges = charges;

    public override void InitializeModule(QVItem item, RoomEntity roomEntity, int index)
    {
        base.InitializeModule(item, roomEntity, index);
        remainingCharges = item.ItemDesign?.ModuleArgument ?? 0;
    }

    public override bool Trigger(CharacterBattleEntity? triggeringCharacter)
    {
        // Without charges the base trigger isn't even asked.
        if (remainingCharges < 1 || !base.Trigger(triggeringCharacter)) return false;
        if (triggeringCharacter != null && RoomBattleEntity is { } room)
        {
            // The trap has already counted this once: a bouncer counts twice.
            triggeringCharacter.RunModuleTriggerActivation(room);
            targetCharacter = triggeringCharacter;
        }
        return true;
    }

    public override void ActivateModule()
    {
        // The target may have died or left the room since the trigger. Such a failed throw costs
        // no charge, nor does one that finds no room or no free cell.
        if (targetCharacter is not { IsAlive: true } target || target.CurrentRoom?.Id != RoomBattleEntity?.Id
                || ShipBattleEntity is not { } ship)
            return;
        var rooms = ship.RoomEntitiesWithHp;
        var drawn = rooms.Count == 0 ? 0 : Frames.GetRandomNumberWithCurrentFrameByGlobalIndex(rooms.Count);
        if (BattleFrameController.At(rooms, drawn) is not { } room || ship.GetGridForRoomEntry(room, target) == null)
            return;
        Frames.TeleportCharacterToTargetRoom(target, room, StunFrames);
        remainingCharges--;
        // The base activation waits for the last charge: with 3 charges, the first two throws skip
        // it and the third runs it.
        if (remainingCharges < 1) base.ActivateModule();
        QVSDebug.LogWarning($"{target.Object.Name} redirected to {room.Object.Name}");
    }
}
