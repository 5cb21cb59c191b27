namespace Quorvane.Game;

/// <summary>The player's rules for what a room loads. Carriers, launchers and android rooms share them.</summary>
public partial class RoomBattleEntity
{
    private const string KeepCurrentItem = "KeepCurrentItem", SkipSetItem = "SkipSetItem";

    /// <summary>Whether the ship came without anything for this room that hurts a hull.</summary>
    private bool cameHarmless;

    /// <summary>What the room loads.</summary>
    protected virtual ItemType LoadedType => ItemType.None;

    protected virtual QVItem? SearchItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank, int argument) => null;

    /// <summary>None leaves the room the shots of its own, if it has any.</summary>
    protected virtual void ChangeItem(QVBattleItem? item) { }

    /// <param name="byRules">Not after an order has chosen.</param>
    protected void ChooseItem(bool byRules)
    {
        if (byRules) FollowItemRules();
        // The room has used up its last item.
        if (QVBattleRoom?.AmmoItem is { Quantity: < 1 }) ChangeItem(null);
    }

    private void FollowItemRules()
    {
        var rules = Room!.setItemActionList;
        for (var i = 0; i < rules.Count; i++)
        {
            if (skipItemCommands >= 1)
            {
                skipItemCommands--;
                continue;
            }
            if (rules[i][QVRoom.CONDITION_DEFINE_STRING] is not ConditionTypeDesign condition || rules[i][QVRoom.ACTION_DEFINE_STRING] is not ActionTypeDesign action) continue;
            if (Frames.IsConditionSatisfied(condition, this).Count == 0) continue;
            if (action.ActionTypeKey == KeepCurrentItem) return;
            if (action.ActionTypeKey == SkipSetItem)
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
    /// A single kind is spent one day, and what comes after it is loaded; so is all that hurts a hull. The best of all is there as long as
    /// there is any.
    /// </summary>
    private static bool AlwaysLoads(ActionTypeDesign action) => action.ActionTypeKey == KeepCurrentItem
        || action is { ActionTypeParameterRelativity: ActionTypeParameterRelativity.Highest or ActionTypeParameterRelativity.Lowest, ConditionTypeParameter: not ConditionTypeParameter.HullDamage };

    private QVItem? ItemFor(ActionTypeDesign action)
    {
        if (RoomDesign is not { } design || ShipBattleEntity is not { QVShip: { } ship }) return null;
        var highest = action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Highest;
        if (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Absolute)
            return action.ConditionTypeParameter == ConditionTypeParameter.OrderIndex ? AmmoAt(LoadedType, action.ActionTypeParameterValue) : null;
        if (!highest && action.ActionTypeParameterRelativity != ActionTypeParameterRelativity.Lowest) return null;
        if (action.ConditionTypeParameter == ConditionTypeParameter.Cost) return ship.FindItemByValue(!highest, design.ManufactureType, design.ItemRank);
        var found = SearchItem(ship, action.ConditionTypeParameter, highest, design.ItemRank, action.ConditionParameterArgument);
        return highest && action.ConditionTypeParameter == ConditionTypeParameter.HullDamage && !HurtsHull(found) ? HarmlessStock() : found;
    }

    /// <summary>Who has brought nothing but what helps or hinders wants it used. Beside the other kinds it stays aboard, also once they are spent.</summary>
    private QVItem? HarmlessStock()
    {
        for (var i = 0; cameHarmless && AmmoAt(LoadedType, i) is { } item; i++)
        {
            if (item.Quantity > 0) return item;
        }
        return null;
    }

    /// <summary>Players hold an empty stack of each kind that they can build: only what is in one was brought.</summary>
    private void NoteStock()
    {
        cameHarmless = LoadedType != ItemType.None;
        for (var i = 0; cameHarmless && AmmoAt(LoadedType, i) is { } item; i++) cameHarmless = item.Quantity < 1 || !HurtsHull(item);
    }

    private static bool HurtsHull(QVItem? item) => (item?.ItemDesign?.MissileDesign ?? item?.ItemDesign?.CraftDesign?.MissileDesign) is { HullDamage: > 0 };
}
