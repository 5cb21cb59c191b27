/*
 * Carries out the fitting, removal and moving of modules once a drag or button has settled on it.
 * Each change asks for permission, replaces the module lists of the rooms concerned, redraws
 * through Show and only then calls RoomManager.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Fits modules to rooms: shown at once, then sent to the server. A refusal reloads the game.</summary>
public sealed partial class ItemHandling
{
    private static void Fit(RoomEntity room, QVMainItem item)
    {
        if (!RequireFitPermission()) return;
        // Needs a room with a record; for drags, Into has checked that before offering the drop.
        room.Room!.ModuleItems = [.. room.Room.ModuleItems, item];
        Show(item, room);
        RoomManager.Instance.AddItemIdToRoom(room.Room.RoomId, item.ItemId, AlertController.ReloadOnFailure);
    }

    private static void RemoveModule(RoomEntity room, QVMainItem item)
    {
        if (!RequireFitPermission()) return;
        room.Room!.ModuleItems = Without(room, item);
        Show(item, room);
        RoomManager.Instance.RemoveItemIdFromRoom(room.Room.RoomId, item.ItemId, AlertController.ReloadOnFailure);
    }

    private static void Move(RoomEntity from, RoomEntity to, QVMainItem item)
    {
        // Comes before any change, so a refusal leaves both rooms as they were.
        if (!RequireFitPermission()) return;
        from.Room!.ModuleItems = Without(from, item);
        to.Room!.ModuleItems = [.. to.Room.ModuleItems, item];
        Show(item, from, to);
        RoomManager.Instance.MoveItemToRoom(from.Room.RoomId, to.Room.RoomId, item.ItemId);
    }

    private static bool RequireFitPermission() => UserManager.RequirePermission(static may => may.canDeployItem);

    /// <summary>One piece of a stack goes, the others stay.</summary>
    private static List<QVItem> Without(RoomEntity room, QVMainItem item)
    {
        List<QVItem> left = [.. room.Room!.ModuleItems];
        // The item must be in the room, as RemoveAt throws on the -1 of a failed search. Only the
        // first match goes: from items 7, 7, 9, removing 7 leaves 7, 9.
        left.RemoveAt(left.FindIndex(fitted => fitted.ItemId == item.ItemId));
        return left;
    }

    /// <summary>
    /// Call it after the lists are replaced, with each room whose modules changed; a move passes
    /// both.
    /// </summary>
    private static void Show(QVMainItem item, params ReadOnlySpan<RoomEntity> changed)
    {
        if (item.ItemDesign is { EquipSoundFileId: not 0 and var sound }) SoundManager.Instance.PlaySound(sound);
        else SoundManager.Instance.PlaySound("Arm.ogg");
        Hud.Deselect(Hud.selectedObject);
        foreach (var room in changed) room.ArrangeModules();
        Hud.RefreshEquipmentInInventory(item);
        Hud.UpdatePowerText();
    }
}
