namespace Quorvane.Game;

/// <summary>Which ammunition a rule of a room means: "the cheapest", "the fastest".</summary>
public partial class QVShip
{
    public QVItem? FindItemByValue(bool cheapest, ItemType itemType, int itemRank)
    {
        static int Cost(QVItem item) => item.ItemDesign!.MineralCost + item.ItemDesign.GasCost;
        var loaded = ItemsWhere(item => item.Quantity > 0 && item.ItemDesign is { } design
            && design.ItemType == itemType && design.Rank == itemRank)
            .OrderBy(static item => item.ItemDesignId);
        return cheapest ? loaded.MinBy(Cost) : loaded.MaxBy(Cost);
    }

    public QVItem? FindMissileItemByConditionTypeParameter(ConditionTypeParameter key, bool highest, int itemRank,
        int parameterArgument) =>
            Best(ItemType.Missile, itemRank, highest, design => design.MissileDesign?.GetProperty(key) ?? 0);

    public QVItem? FindCraftItemByConditionTypeParameter(ConditionTypeParameter key, bool highest, int itemRank,
        int parameterArgument) =>
            Best(ItemType.Craft, itemRank, highest, design => design.CraftDesign is not { } craft ? 0 : key switch
            {
                ConditionTypeParameter.Hp or ConditionTypeParameter.MaxHp => craft.Hp,
                ConditionTypeParameter.Speed => craft.FlightSpeed,
                ConditionTypeParameter.MinRange => craft.AttackDistance,
                ConditionTypeParameter.MaxRange => craft.AttackRange,
                _ => craft.MissileDesign?.GetProperty(key) ?? 0,
            });

    /// <summary>The argument of a speed says running, that of a stat which one.</summary>
    public QVItem? FindAndroidItemByConditionTypeParameter(ConditionTypeParameter key, bool highest, int itemRank,
        int parameterArgument) =>
            Best(ItemType.Android, itemRank, highest, design => design.CharacterDesign is not { } crew ? 0 : key switch
            {
                ConditionTypeParameter.Hp or ConditionTypeParameter.MaxHp => crew.FinalHp,
                ConditionTypeParameter.Speed => parameterArgument != 0 ? crew.RunSpeed : crew.WalkingSpeed,
                ConditionTypeParameter.Stats => parameterArgument switch
                {
                    2 => crew.FinalPilot,
                    3 => crew.FinalAttack,
                    4 => crew.FireResistance,
                    5 => crew.FinalRepair,
                    6 => crew.FinalWeapon,
                    7 => crew.FinalScience,
                    8 => crew.FinalEngine,
                    _ => crew.FinalHp,
                },
                _ => 0,
            });

    /// <summary>
    /// The loaded item with the highest or lowest value. Of equal ones it is always the one with
    /// the smallest design id.
    /// </summary>
    private QVItem? Best(ItemType type, int rank, bool highest, Func<ItemDesign, double> value)
    {
        var loaded = GetItemsByTypeAndRank(type, rank, true);
        double Key(QVItem item) => value(item.ItemDesign!);
        var sorted = highest ? loaded.OrderByDescending(Key) : loaded.OrderBy(Key);
        return sorted.ThenBy(static item => item.ItemDesignId).FirstOrDefault();
    }
}
