/*
 * Chooses an English caption, mostly by RoomType but also by variant, manufacture type or grid
 * type, and usually passes it through Translate for display. The switches end in a general caption
 * or the enum member's name, so a new room type causes no error but may need its own arms here.
 * The methods only read the design and can be called in any order.
 */
namespace Quorvane.Game;

/// <summary>Captions for a room's values. The same value has a different meaning in each kind of room.</summary>
public partial class RoomDesign
{
    /// <summary>The variant of traps whose capacity is called a stun. In battles all traps hurt.</summary>
    private const int StunningTrap = 1;

    /// <summary>Both <see cref="SupportedGridTypes"/>, 1 and 2.</summary>
    private const int AllGridTypes = 3;

    /// <summary>
    /// A type without an arm shows its enum member's name, as Reactor does, so renaming the member
    /// also changes the text to translate.
    /// </summary>
    public string RoomTypeName => (RoomType switch
    {
        RoomType.Bedroom => "Crew Quarters",
        RoomType.Mineral or RoomType.Gas or RoomType.Supply => "Collector",
        RoomType.Wall => "Armor",
        RoomType.AntiCraft => "Anti-Craft",
        RoomType.Stealth => "Cloaking",
        RoomType.Corridor => "Passage",
        RoomType.StationMissile => "Support Missile",
        RoomType.SuperWeapon => "Superweapon",
        RoomType.AntiTeleport => "Anti-Teleport",
        var other => other.ToString(),
    }).Translate();

    public string GetCapacityTitleText()
    {
        // The variant number is read as an AntiTeleportRoomVariant for this type alone, because
        // other types use the same number differently. Elsewhere this stays null and both
        // comparisons below fail.
        var antiTeleport = RoomType == RoomType.AntiTeleport ? (AntiTeleportRoomVariant?)RoomVariantType : null;
        if (antiTeleport == AntiTeleportRoomVariant.Damage) return "Crew Damage".Translate() + "(%)";
        // Anti-teleport rooms get here unless their variant is Damage: Capture gives "Stun", other
        // variants drop to "Capacity".
        return (RoomType switch
        {
            RoomType.Bridge => "Escape",
            RoomType.Engine => "Max Evasion",
            RoomType.Lift => "Speed",
            RoomType.Shield => "Shield",
            RoomType.Mineral or RoomType.Gas => "Salvage",
            RoomType.Command => "Max AI",
            RoomType.Wall => "Defense",
            RoomType.Council => "Garrison",
            RoomType.Medical => "Healing",
            RoomType.Trap => RoomVariantType == StunningTrap ? "Stun" : "Crew Dmg",
            RoomType.Radar => "Detection",
            RoomType.Stealth => "Cloak",
            RoomType.Training => "Training Lvl",
            RoomType.Recycling => "DNA Capacity",
            RoomType.AntiTeleport when antiTeleport == AntiTeleportRoomVariant.Capture => "Stun",
            RoomType.Booster => "Reload Boost",
            RoomType.Debuffer => "Reduce Movement",
            RoomType.Reviver => "Revive Strength",
            _ => "Capacity",
        }).Translate();
    }

    public string GetRangeTitleText() => (RoomType switch
    {
        RoomType.Shield => "Overcharge",
        RoomType.Teleport => "Max Load",
        RoomType.Carrier or RoomType.Android => "Deploy Limit",
        RoomType.AntiCraft => "Max Range",
        RoomType.Printer => "Max Production",
        _ => "Range",
    }).Translate();

    /// <summary>
    /// Shields and carriers have their own caption for Range but keep the general one here.
    /// </summary>
    public string GetMinRangeTitleText() => (RoomType switch
    {
        RoomType.Teleport => "Min Load",
        RoomType.Printer => "Min Production",
        _ => "Min Range",
    }).Translate();

    public string GetReloadTimeTitleText() => "Reload Time".Translate();

    /// <summary>
    /// For a wall, "Enhance Value" goes with the "Enhance Type" that GetEnhancementTypeTitleText
    /// gives.
    /// </summary>
    public string GetManCapacityTitleText() => (RoomType switch
    {
        RoomType.Engine => "Evasion Regen",
        RoomType.Shield => "Restore",
        RoomType.Wall => "Enhance Value",
        RoomType.Council => "Max Donations",
        RoomType.Recycling => "Max Blend",
        _ => "Man. Capacity",
    }).Translate();

    public string GetManRateTitleText() => (RoomType == RoomType.Recycling ? "Harvest" : "Man. Rate").Translate();

    public string GetEnhancementTypeTitleText() =>
        (RoomType == RoomType.Wall ? "Enhance Type" : "Support Stat").Translate();

    /// <summary>
    /// The guarded arm must come first: a room that gathers goods which bring supplies shows
    /// "Supplies", even if a later arm names its ManufactureType.
    /// </summary>
    public string GetManufactureTypeText() => (ManufactureType switch
    {
        var goods when Production.Gathers(this) && Production.Brings(goods) == CurrencyType.Supply => "Supplies",
        ItemType.None => "Vorazir",
        ItemType.Equipment => "Item",
        var other => other.ToString(),
    }).Translate();

    /// <summary>
    /// Compares the whole number: 3 gives "Any", while 2 is filled into "Type {0}".
    /// </summary>
    public string GetSupportedGridTypeText() =>
        SupportedGridTypes == AllGridTypes ? "Any".Translate() : "Type {0}".Filled(SupportedGridTypes);
}
