using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How members of the shared enumerations are shown: colours, labels, icons and names.</summary>
public static partial class EnumExtensions
{
    /// <summary>In the order of the stats that crew can train, from hit points on; the icons likewise.</summary>
    private static readonly string[] StatLabels = ["HP", "ATK", "PLT", "RPR", "WPN", "SCI", "ENG", "STA", "ABL", "RST"];
    /// <summary>
    /// Indexed by the stat's number less 1, like the labels, so both arrays need the same order and
    /// length. Number 3 reads index 2: the label PLT and the icon PILOT.
    /// </summary>
    private static readonly string[] StatIcons =
    [
        "HP", "ATK", "PILOT", "REPAIR", "WEAPON", "SCI", "ENGINE", "STA", "ABILITY", "RST"
    ];

    /// <summary>
    /// A rarity that isn't listed gets a dark grey instead of an exception, so a new one shows up
    /// grey until it has a case here.
    /// </summary>
    public static Color RarityColor(this Rarity rarity) => rarity switch
    {
        Rarity.Common => ColorHelper.GetColor(ColorHelper.ColorPresets.Common),
        Rarity.Elite => ColorHelper.GetColor(ColorHelper.ColorPresets.Elite),
        Rarity.Unique => ColorHelper.GetColor(ColorHelper.ColorPresets.Unique),
        Rarity.Epic => ColorHelper.GetColor(ColorHelper.ColorPresets.Epic),
        Rarity.Hero => ColorHelper.GetColor(ColorHelper.ColorPresets.Hero),
        Rarity.Special => ColorHelper.GetColor(ColorHelper.ColorPresets.Special),
        Rarity.Legendary => ColorHelper.GetColor(ColorHelper.ColorPresets.Legendary),
        _ => new Color(0.3f, 0.3f, 0.3f),
    };

    /// <summary>
    /// Ranks reuse rarity colours, so changing a rarity's preset recolours the matching rank as
    /// well. Elite is left out of the ladder, and unlisted memberships are white.
    /// </summary>
    public static Color MembershipColor(this AllianceMembership membership) => membership switch
    {
        AllianceMembership.Candidate => RarityColor(Rarity.Common),
        AllianceMembership.Lieutenant => RarityColor(Rarity.Unique),
        AllianceMembership.Major => RarityColor(Rarity.Epic),
        AllianceMembership.Commander => RarityColor(Rarity.Hero),
        AllianceMembership.ViceAdmiral => RarityColor(Rarity.Special),
        AllianceMembership.FleetAdmiral => RarityColor(Rarity.Legendary),
        _ => Color.White,
    };

    /// <summary>The label of a stat; "ABL" also for what can't be trained.</summary>
    public static string ToShortString(this EnhancementType enhancementType) =>
        (IsTrained(enhancementType) ? StatLabels[(int)enhancementType - 1] : "ABL").Translate();

    /// <summary>
    /// The icon name becomes part of a design key, such as Training_PILOT_icon, and is therefore
    /// not translated. A stat outside the trained range asks for Training_Unknown_icon.
    /// </summary>
    public static SpriteDesign? ToSpriteDesign(this EnhancementType enhancementType) =>
        SpriteDesign.ByKey(
            $"Training_{(IsTrained(enhancementType) ? StatIcons[(int)enhancementType - 1] : "Unknown")}_icon");

    /// <summary>
    /// The number of the ability is the index, so the names must follow the numbering of the
    /// enumeration, and each value passed in needs an entry. There is no default text.
    /// </summary>
    public static string ToNameString(this SpecialAbilityType specialAbilityType) =>
        CharacterManager.specialAbilityNames[(int)specialAbilityType].Translate();

    /// <summary>
    /// Many subtypes share a label, so the text can't be mapped back to a subtype. A subtype
    /// without a case reads "None".
    /// </summary>
    public static string ToReadableString(this ItemSubType itemSubType) => itemSubType switch
    {
        ItemSubType.EquipmentHead => "Head Equipment",
        ItemSubType.EquipmentBody => "Chest Equipment",
        ItemSubType.EquipmentLeg => "Leg Equipment",
        ItemSubType.EquipmentWeapon => "Hand Equipment",
        ItemSubType.EquipmentAccessory => "Accessory",
        ItemSubType.EquipmentPet => "Pet",
        ItemSubType.GasPack or ItemSubType.MineralPack or ItemSubType.FillMineralStorage or ItemSubType.FillGasStorage
            or ItemSubType.BoostMineralPercentage or ItemSubType.BoostGasPercentage => "Resources",
        ItemSubType.Immunity => "Immunity",
        ItemSubType.Artifact => "Material",
        ItemSubType.Revive or ItemSubType.Consumable or ItemSubType.Rename or ItemSubType.InstantTraining
            or ItemSubType.ReduceFatigue or ItemSubType.ReducePrestige or ItemSubType.ResetTraining
            or ItemSubType.SpeedUpConstruction or ItemSubType.IncreaseXPReward or ItemSubType.IncreaseMineralReward
            or ItemSubType.IncreaseGasReward or ItemSubType.IncreaseLootReward or ItemSubType.Rearm
            or ItemSubType.Situation or ItemSubType.SpeedUpResearch or ItemSubType.InstantXP
            or ItemSubType.SkipBattlePassTiers => "Consumable",
        ItemSubType.Scratchy or ItemSubType.InstantPrize or ItemSubType.CrewDraw => "Prize",
        ItemSubType.Module => "Module",
        ItemSubType.Sticker => "Sticker",
        ItemSubType.ShipSkin => "Ship Wrap",
        ItemSubType.AIBook => "AI Chip",
        ItemSubType.BlueprintShip => "Ship Blueprint",
        ItemSubType.BlueprintRoom => "Room Blueprint",
        ItemSubType.Skin => "Skin",
        _ => "None",
    };

    /// <summary>
    /// Only members whose shown name differs from their code name are listed. The rest show the
    /// member's own name, so renaming one in code changes the text on screen; a number without a
    /// member appears as digits.
    /// </summary>
    public static string ToReadableString(this CraftAttackType craftAttackType) => craftAttackType switch
    {
        CraftAttackType.Blocker => "Missile Decoy",
        CraftAttackType.Spawner => "Constructor",
        CraftAttackType.Buffer => "Booster",
        _ => craftAttackType.ToString(),
    };

    public static string ToReadableString(this MissileEffect missileEffect) => missileEffect switch
    {
        MissileEffect.Slow => "Inhibit",
        MissileEffect.Weaken => "Dampen",
        MissileEffect.Break => "Expose",
        MissileEffect.Hack => "Suppress",
        MissileEffect.PoisonCrew => "Crew Poison",
        MissileEffect.PoisonRoom => "Room Poison",
        _ => missileEffect.ToString(),
    };

    public static string ToReadableString(this CraftPathingType craftPathingType) => craftPathingType switch
    {
        CraftPathingType.Attack => "Assault",
        CraftPathingType.Defend => "Defensive",
        CraftPathingType.Both => "Tactical",
        _ => craftPathingType.ToString(),
    };

    /// <summary>
    /// Guards both stat tables, with both ends included. It relies on Hp being 1 and FireResistance
    /// being 10, to match the ten entries; a stat added within this range needs a label and an icon
    /// at the same position.
    /// </summary>
    private static bool IsTrained(EnhancementType type) =>
        type is >= EnhancementType.Hp and <= EnhancementType.FireResistance;
}
