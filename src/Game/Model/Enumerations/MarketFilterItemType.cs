/*
 * Gives each kind of market item a filter of its own, so head and body equipment, or ship and room
 * blueprints, are separate values here rather than a category with a subtype.
 */
namespace Quorvane.Game;

/// <summary>The filters for items on the market, without groups.</summary>
public enum MarketFilterItemType
{
    All, EquipmentHead, EquipmentBody, EquipmentLeg, EquipmentWeapon, EquipmentAccessory, EquipmentPet, GasPack,
    MineralPack, Immunity, Artifact, Revive, Scratchy, Consumable, InstantPrize, Module, Rename, Sticker, ShipWrap,
    InstantTraining, InstantXP, ReduceFatigue, ReducePrestige, ResetTraining, SituationItem, BlueprintShip,
    BlueprintRoom, Skin, SkipBattlePassTiers, RerollBonusStats, SpecialCRISPR, CrewDraw,
}
