namespace Quorvane.Game;

/// <summary>Which ammunition a rule of a room means: "the cheapest", "the fastest".</summary>
public partial class QVShip
{
    /// <summary>Stats by the numbers that arguments of rules have. Any other number means the hit points.</summary>
    private enum CrewStat { Pilot = 2, Attack, FireResistance, Repair, Weapon, Science, Engine }

    public QVItem? FindItemByValue(bool cheapest, ItemType itemType, int itemRank) =>
        Best(itemType, itemRank, highest: !cheapest, static design => design.MineralCost + design.GasCost);

    /// <param name="parameterArgument">Means something only to androids; a rule gives it to all three.</param>
    public QVItem? FindMissileItemByConditionTypeParameter(ConditionTypeParameter key, bool highest, int itemRank,
        int parameterArgument) =>
            Best(ItemType.Missile, itemRank, highest, design => design.MissileDesign?.GetProperty(key) ?? 0);

    /// <param name="parameterArgument">Means something only to androids; a rule gives it to all three.</param>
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

    /// <param name="parameterArgument">For Speed 0 means walking, and anything else running. For Stats it is the number
    /// of a <see cref="CrewStat"/>.</param>
    public QVItem? FindAndroidItemByConditionTypeParameter(ConditionTypeParameter key, bool highest, int itemRank,
        int parameterArgument) =>
            Best(ItemType.Android, itemRank, highest, design => design.CharacterDesign is not { } crew ? 0 : key switch
            {
                ConditionTypeParameter.Hp or ConditionTypeParameter.MaxHp => crew.FinalHp,
                ConditionTypeParameter.Speed => parameterArgument != 0 ? crew.RunSpeed : crew.WalkingSpeed,
                ConditionTypeParameter.Stats => (CrewStat)parameterArgument switch
                {
                    CrewStat.Pilot => crew.FinalPilot,
                    CrewStat.Attack => crew.FinalAttack,
                    CrewStat.FireResistance => crew.FireResistance,
                    CrewStat.Repair => crew.FinalRepair,
                    CrewStat.Weapon => crew.FinalWeapon,
                    CrewStat.Science => crew.FinalScience,
                    CrewStat.Engine => crew.FinalEngine,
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
        // Rules ask in every step, so nothing is sorted.
        QVItem? best = null;
        var bestValue = 0.0;
        foreach (var item in ItemsBelongingToShip)
        {
            if (item is not { Quantity: > 0, ItemDesign: { } design } || design.ItemType != type || design.Rank != rank)
                continue;
            var found = value(design);
            var lead = highest ? found.CompareTo(bestValue) : bestValue.CompareTo(found);
            if (best != null && (lead < 0 || lead == 0 && item.ItemDesignId >= best.ItemDesignId)) continue;
            best = item;
            bestValue = found;
        }
        return best;
    }
}
