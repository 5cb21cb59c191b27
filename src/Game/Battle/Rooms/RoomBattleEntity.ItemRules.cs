namespace Quorvane.Game;

/// <summary>The player's rules for what a room loads. Carriers, launchers and android rooms share them.</summary>
public partial class RoomBattleEntity
{
    private const string KeepCurrentItem = "KeepCurrentItem", SkipSetItem = "SkipSetItem";

    /// <summary>What the room loads.</summary>
    protected virtual ItemType LoadedType => ItemType.None;

    protected virtual QVItem? SearchItem(QVShip ship, ConditionTypeParameter key, bool highest, int rank, int argument) => null;

    /// <summary>None unloads the room.</summary>
    protected virtual void ChangeItem(QVBattleItem? item) { }

    protected void ChooseItem()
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
            if (ItemFor(action) is not { } item)
            {
                ChangeItem(null);
                return;
            }
            if (item.Quantity < 1) continue;
            if (QVBattleRoom?.AmmoItem?.ItemDesignId != item.ItemDesignId) ChangeItem(item as QVBattleItem);
            return;
        }
    }

    private QVItem? ItemFor(ActionTypeDesign action)
    {
        if (RoomDesign is not { } design || ShipBattleEntity is not { QVShip: { } ship }) return null;
        var highest = action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Highest;
        if (action.ActionTypeParameterRelativity == ActionTypeParameterRelativity.Absolute)
            return action.ConditionTypeParameter == ConditionTypeParameter.OrderIndex ? AmmoAt(LoadedType, action.ActionTypeParameterValue) : null;
        if (!highest && action.ActionTypeParameterRelativity != ActionTypeParameterRelativity.Lowest) return null;
        return action.ConditionTypeParameter == ConditionTypeParameter.Cost ? ship.FindItemByValue(!highest, design.ManufactureType, design.ItemRank)
            : SearchItem(ship, action.ConditionTypeParameter, highest, design.ItemRank, action.ConditionParameterArgument);
    }
}
