/*
 * Lists the buttons for the selected room or module, each with the menu or change it starts. Rooms
 * that are locked or under construction get none from here.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the selection bar offers for rooms that make items, and for what is fitted to rooms.</summary>
public sealed partial class ItemHandling
{
    /// <summary>
    /// Being an iterator, it runs only while the result is enumerated, and reads the state afresh
    /// each time.
    /// </summary>
    public override IEnumerable<SelectionAction> ActionsFor(GameEntity selected)
    {
        if (selected is RoomMainEntity { Room: { Locked: false, constructing: false } room })
        {
            // A room that makes something else, or has no design, gets the default pair, whose
            // null name skips the button.
            var (name, icon) = room.RoomDesign?.ManufactureType switch
            {
                ItemType.Missile => ("Ammo", "icon.rocket"),
                ItemType.Craft => ("Crafts", "icon.craft"),
                ItemType.Android => ("Androids", "icon.robot"),
                _ => default,
            };
            if (name != null)
                yield return new(ActionPlace.Work, name, icon, ActionColor.Green, Hud.ShowAmmoCraftingMenu);
            if (room.RoomType == RoomType.Recycling)
                yield return new(ActionPlace.Work, "Blend", "icon.factory", ActionColor.Green, Hud.ShowBlenderMenu);
        }
        if (selected is not ModuleEntity { Item: QVMainItem item, roomEntity: { } holder }) yield break;
        if (item.ItemDesign?.IsDestroyed == true)
            yield return new(ActionPlace.Work, "Repair", "icon.wrench", ActionColor.Green, Hud.RepairModule);
        // Offered for destroyed modules too, next to Repair.
        yield return new(ActionPlace.Store, "Remove", "icon.download", ActionColor.Steel,
            () => RemoveModule(holder, item));
    }
}
