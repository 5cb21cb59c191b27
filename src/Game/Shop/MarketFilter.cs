/*
 * Decides whether an item design passes a market filter, given as a category and a type number
 * within it. A static table maps each category to an array of tests, and the type number is simply
 * the index into that array, so reordering or inserting a test changes what existing numbers mean.
 * Is and Module build most of the tests when the table is initialized; the others are written out
 * as lambdas. TypesOf reports the array's length, and Admits picks one test and runs it on the
 * design.
 */
namespace Quorvane.Game;

/// <summary>Which items a filter of the market admits: the game shows and the server finds the same.</summary>
public static class MarketFilter
{
    /// <summary>For each category, its types in order; the first stands for all of them.</summary>
    private static readonly Dictionary<MarketFilterItemCategory, Predicate<ItemDesign>[]> Rules = new()
    {
        [MarketFilterItemCategory.All] = [static design => design.ItemSubType != ItemSubType.None],
        [MarketFilterItemCategory.Equipment] =
        [
            static design => design.IsGear, Is(ItemSubType.EquipmentHead), Is(ItemSubType.EquipmentBody),
            Is(ItemSubType.EquipmentLeg),
            Is(ItemSubType.EquipmentWeapon), Is(ItemSubType.EquipmentAccessory), Is(ItemSubType.EquipmentPet),
        ],
        [MarketFilterItemCategory.Resources] =
        [
            Is(ItemSubType.GasPack, ItemSubType.MineralPack, ItemSubType.Artifact, ItemSubType.FillMineralStorage,
                ItemSubType.FillGasStorage, ItemSubType.BoostMineralPercentage, ItemSubType.BoostGasPercentage),
            Is(ItemSubType.MineralPack, ItemSubType.FillMineralStorage, ItemSubType.BoostMineralPercentage),
            Is(ItemSubType.GasPack, ItemSubType.FillGasStorage, ItemSubType.BoostGasPercentage),
            Is(ItemSubType.Artifact),
        ],
        [MarketFilterItemCategory.Consumables] =
        [
            static design => design.IsBattleItem || Is(ItemSubType.Immunity, ItemSubType.Revive, ItemSubType.Rename,
                ItemSubType.InstantTraining, ItemSubType.ReduceFatigue, ItemSubType.ReducePrestige,
                ItemSubType.ResetTraining, ItemSubType.SpeedUpConstruction, ItemSubType.Rearm, ItemSubType.Situation,
                ItemSubType.SpeedUpResearch, ItemSubType.InstantXP, ItemSubType.SkipBattlePassTiers)(design),
            Is(ItemSubType.Revive, ItemSubType.SpeedUpConstruction, ItemSubType.Rearm, ItemSubType.SpeedUpResearch,
                ItemSubType.SkipBattlePassTiers), Is(ItemSubType.Immunity),
            Is(ItemSubType.InstantTraining, ItemSubType.ResetTraining), Is(ItemSubType.InstantXP),
            static design => design.IsBattleItem || design.ItemSubType == ItemSubType.Situation,
            Is(ItemSubType.Rename, ItemSubType.ReduceFatigue, ItemSubType.ReducePrestige),
        ],
        [MarketFilterItemCategory.Rewards] =
        [
            Is(ItemSubType.Scratchy, ItemSubType.Consumable, ItemSubType.InstantPrize, ItemSubType.CrewDraw),
            Is(ItemSubType.Scratchy, ItemSubType.Consumable, ItemSubType.CrewDraw), Is(ItemSubType.InstantPrize),
        ],
        [MarketFilterItemCategory.Modules] =
        [
            Is(ItemSubType.Module), Module(ModuleType.Trap), Module(ModuleType.Sandbag),
            Module(ModuleType.WaterSprinkler), Module(ModuleType.Turret)
        ],
        [MarketFilterItemCategory.Cosmetics] =
        [
            Is(ItemSubType.Sticker, ItemSubType.ShipSkin, ItemSubType.Skin),
            Is(ItemSubType.Sticker), Is(ItemSubType.Skin), Is(ItemSubType.ShipSkin)
        ],
        [MarketFilterItemCategory.Blueprints] =
        [
            Is(ItemSubType.BlueprintRoom, ItemSubType.BlueprintShip, ItemSubType.AIBook),
            Is(ItemSubType.BlueprintRoom), Is(ItemSubType.BlueprintShip), Is(ItemSubType.AIBook)
        ],
    };

    /// <summary>How many types a category has, the one for all included.</summary>
    public static int TypesOf(MarketFilterItemCategory category) => Rules.GetValueOrDefault(category)?.Length ?? 1;

    /// <summary>
    /// A category without rules, or a type below zero or past the end of the array, admits nothing
    /// instead of throwing. Resources has four tests, for example: type 3 admits only artifacts,
    /// while type 4 finds no test and gives false. TypesOf still answers 1 for a category without
    /// rules, although type 0 is refused here.
    /// </summary>
    public static bool Admits(MarketFilterItemCategory category, int type, ItemDesign design) =>
        Rules.GetValueOrDefault(category)?.ElementAtOrDefault(type)?.Invoke(design) ?? false;

    /// <summary>
    /// Returns a test and doesn't run it, which is why the first Consumables rule, calling this
    /// inside its own lambda, has to add (design) to get an answer.
    /// </summary>
    private static Predicate<ItemDesign> Is(params ItemSubType[] types) => design => types.Contains(design.ItemSubType);
    /// <summary>
    /// Both conditions must hold, so a design of another subtype is rejected even if its ModuleType
    /// matches. Modules of a kind without a test of its own are found only under type 0.
    /// </summary>
    private static Predicate<ItemDesign> Module(ModuleType type) =>
        design => design.ItemSubType == ItemSubType.Module && design.ModuleType == type;
}
