using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Items are dragged onto crew and into rooms, or thrown into space. A drag along the list scrolls it, one across takes
/// the item into the hand, and a tag on it says what letting go would do.
/// </summary>
public sealed partial class ItemHandling
{
    public Template itemInHand = null!;

    private ItemInHand? hand;
    private CharacterMainEntity? outlined;
    private readonly ShelfDrag shelf = new();
    private (PointerEvent Finger, Func<SceneObject?, Drop?> Find)? carrying;

    /// <param name="Name">Null if letting go only says why it can't be done.</param>
    private sealed record Drop(string? Name, Action Do);

    public void EquipmentInputEvent(SceneObject button, PointerKind type, PointerEvent data)
    {
        if ((button.Get<EquipmentInventoryItem>() ?? button.GetBelow<EquipmentInventoryItem>())
                is not { item: { } item } touched)
            return;
        if (type == PointerKind.Click) OpenItemOptionsMenu(touched);
        else if (shelf.Handle(button, type, data) == PointerKind.BeginDrag && !hand.IsAlive())
            Carry(data, item, fitted: null, over => FindDrop(touched, item, over));
    }

    public void ModuleInputEvent(SceneObject button, PointerKind type, PointerEvent data)
    {
        if (button.Get<ModuleEntity>() is not { selectable: true, roomEntity: { } room } module
                || module.Item is not QVMainItem item)
            return;
        if (type == PointerKind.Click) Hud.selectedObject = button;
        else if (type == PointerKind.BeginDrag && Hud.selectedObject == button)
            Carry(data, item, module, over => FindDrop(room, item, over));
        // A module that isn't selected stays in its room: the drag pans the view, or moves a selected room.
        else Home.RoomInputEvent(room.Object, type, data);
    }

    /// <summary>
    /// The inventory slides away during a drag, so the pointer itself is asked where it is and whether it has let go.
    /// </summary>
    protected override void OnLateFrame()
    {
        if (carrying is not { } load) return;
        var (finger, find) = load;
        var over = finger.Over.OrNull();
        var drop = find(over);
        hand.OrNull()?.Follow(finger.Position, drop?.Name);
        Outline(over?.GetAbove<CharacterMainEntity>(), drop?.Name != null);
        if (finger.IsDragging) return;
        PutBack();
        drop?.Do();
    }

    public override bool PutBack()
    {
        if (carrying == null) return false;
        carrying = null;
        Outline(crew: null, takesIt: false);
        hand.OrNull()?.Object.Destroy();
        Drag(isOn: false);
        return true;
    }

    /// <summary>The crew member under the hand shows whether it can use the item.</summary>
    private void Outline(CharacterMainEntity? crew, bool takesIt)
    {
        if (outlined != crew) outlined.OrNull()?.ApplyGroupColor();
        outlined = crew;
        crew?.OverrideGroupColor(takesIt ? CharacterPartBorderColor.Green : CharacterPartBorderColor.Red);
    }

    private void Carry(PointerEvent finger, QVMainItem item, ModuleEntity? fitted, Func<SceneObject?, Drop?> find)
    {
        carrying = (finger, find);
        Drag(isOn: true);
        hand = itemInHand.Make<ItemInHand>(Hud.foreLayer);
        hand.Take(item, fitted);
    }

    /// <summary>What an item from the inventory does where it is let go; if nothing, it goes back.</summary>
    private Drop? FindDrop(EquipmentInventoryItem cell, QVMainItem item, SceneObject? over)
    {
        if (IsDisplay(over)) return null;
        if (over?.GetAbove<CharacterMainEntity>() is { Character: { } member } crew)
        {
            if (Wardrobe.CanWear(member, item)) return new("Equip", () => Wardrobe.Wear(member, item));
            return member.IsOwnedByPlayer && member.CanConsumeItem(item)
                ? new("Use", () => UseItemOnCrew(cell, crew))
                : null;
        }
        if (over?.GetAbove<RoomMainEntity>() is { } room)
            return item.QuantityAvailable > 0 ? Into(room, item, "Fit", () => Fit(room, item)) : null;
        // Free cells receive no pointer events, but they aren't space.
        var isInSpace = Home.playerShipEntity.OrNull()?.Covers(Home.mouseTracker.Position) == false;
        return isInSpace && item.QuantityAvailable > 0
            ? new("Eject", () => AskToEjectEquipment(cell))
            : null;
    }

    private static Drop? FindDrop(RoomEntity from, QVMainItem item, SceneObject? over)
    {
        if (IsDisplay(over)) return IsInventory(over) ? new("Remove", () => RemoveModule(from, item)) : null;
        return over?.GetAbove<RoomMainEntity>() is { } room && room != from
            ? Into(room, item, "Move", () => Move(from, room, item))
            : null;
    }

    /// <summary>Only modules go into rooms.</summary>
    private static Drop? Into(RoomEntity room, QVMainItem item, string name, Action fit)
    {
        if (item.ItemDesign is not { ItemSubType: ItemSubType.Module } design
                || room.Room is not QVMainRoom { Locked: false } record)
            return null;
        var isFull = record.ModuleItems.Count >= room.ModuleCapacity;
        var obstacle = RoomEntity.ModuleObstacle;
        if (design.IsDestroyed) obstacle = RoomEntity.FitsNoRoom.Translate();
        else if (obstacle == null && isFull) obstacle = RoomEntity.HoldsNoMore.Translate();
        return obstacle == null
            ? new(name, fit)
            : new(Name: null, () => AlertController.ShowAlert("Oops".Translate(), obstacle, isError: true));
    }
}
