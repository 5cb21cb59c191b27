namespace Quorvane.Game;

/// <summary>The player's rules for what a room loads. Carriers, launchers and android rooms share them.</summary>
public partial class RoomBattleEntity
{
    /// <summary>Whether the ship came without any item for this room that damages a hull.</summary>
    private bool cameHarmless;

    /// <summary>The type of items that the room loads.</summary>
    protected virtual ItemType LoadedType => ItemType.None;

    protected virtual QVItem? FindItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank,
        int argument) => null;

    /// <summary>Loads an item. Without one the room uses its own shots, if it has any.</summary>
    protected virtual void ChangeItem(QVBattleItem? item) { }

    /// <summary>
    /// The item that an order loads; null for the room's own shots, or if the item is for other rooms.
    /// </summary>
    protected QVBattleItem? OrderedItem(QVCommand command)
    {
        var item = ShipBattleEntity?.QVShip.GetItemByItemDesignId(command.ItemDesignId) as QVBattleItem;
        return item?.ItemDesign?.Rank == RoomDesign?.ItemRank ? item : null;
    }

    /// <param name="byRules">False once an order has chosen the item.</param>
    protected void ChooseItem(bool byRules)
    {
        if (byRules) FollowItemRules();
        // The room has used up its last item.
        if (QVBattleRoom?.AmmoItem is { Quantity: < 1 }) ChangeItem(item: null);
    }

    private void FollowItemRules()
    {
        foreach (var rule in Room!.setItemActionList)
        {
            if (skipItemCommands >= 1)
            {
                skipItemCommands--;
                continue;
            }
            if (Frames.ActionNow(rule, this) is not { } action) continue;
            if (action.ActionTypeKey == ActionKeys.KeepCurrentItem) return;
            if (action.ActionTypeKey == ActionKeys.SkipSetItem)
            {
                skipItemCommands += action.ActionTypeParameterValue;
                continue;
            }
            if (ItemFor(action) is not { Quantity: > 0 } item) continue;
            if (QVBattleRoom?.AmmoItem?.ItemDesignId != item.ItemDesignId) ChangeItem(item as QVBattleItem);
            return;
        }
    }

    /// <summary>
    /// Whether the action finds an item as long as the room has any. A single kind can run out, and so can everything
    /// that damages a hull: then later rules get their turn.
    /// </summary>
    private static bool AlwaysLoads(ActionTypeDesign action) => action.ActionTypeKey == ActionKeys.KeepCurrentItem
        || action is
        {
            ActionTypeParameterRelativity:
                ActionTypeParameterRelativity.Highest or ActionTypeParameterRelativity.Lowest,
            ConditionTypeParameter: not ConditionTypeParameter.HullDamage
        };

    private QVItem? ItemFor(ActionTypeDesign action)
    {
        if (RoomDesign is not { } design || ShipBattleEntity is not { QVShip: { } ship }) return null;
        var highest = action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Highest;
        if (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Absolute)
            return action.ConditionTypeParameter == ConditionTypeParameter.OrderIndex
                ? AmmoAt(LoadedType, action.ActionTypeParameterValue)
                : null;
        if (!highest && action.ActionTypeParameterRelativity != ActionTypeParameterRelativity.Lowest) return null;
        if (action.ConditionTypeParameter == ConditionTypeParameter.Cost)
            return ship.FindItemByValue(cheapest: !highest, design.ManufactureType, design.ItemRank);
        var found = FindItem(ship, action.ConditionTypeParameter, highest, design.ItemRank,
            action.ConditionParameterArgument);
        return highest && action.ConditionTypeParameter == ConditionTypeParameter.HullDamage && !HurtsHull(found)
            ? HarmlessStock()
            : found;
    }

    /// <summary>
    /// The first item in stock, if the ship came with nothing for this room that damages a hull: then the player wants
    /// the others used. Otherwise they stay aboard, even once the damaging ones are spent.
    /// </summary>
    private QVItem? HarmlessStock()
    {
        if (!cameHarmless) return null;
        for (var i = 0; AmmoAt(LoadedType, i) is { } item; i++)
        {
            if (item.Quantity > 0) return item;
        }
        return null;
    }

    /// <summary>
    /// Notes whether the ship has brought items that damage a hull. Empty stacks don't count: players have one for each
    /// kind that they can build.
    /// </summary>
    private void NoteStock()
    {
        cameHarmless = false;
        if (LoadedType == ItemType.None) return;
        for (var i = 0; AmmoAt(LoadedType, i) is { } item; i++)
        {
            if (item.Quantity > 0 && HurtsHull(item)) return;
        }
        cameHarmless = true;
    }

    private static bool HurtsHull(QVItem? item) =>
        (item?.ItemDesign?.MissileDesign ?? item?.ItemDesign?.CraftDesign?.MissileDesign) is { HullDamage: > 0 };
}
