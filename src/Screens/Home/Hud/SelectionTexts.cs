/*
 * Turns the entity selected on the ship into a sprite, a name and a one-line state for the
 * selection bar. Each lookup is a switch on the entity's type, and an entity it doesn't know gives
 * null or an empty text. State is the branching one: it hands ordinary rooms to Room and
 * countdowns to ReadyIn. Nothing is kept between calls, so a countdown or charge count only moves
 * on when the caller asks again.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How the selection bar speaks of rooms, crew and modules.</summary>
internal static class SelectionTexts
{
    public static Sprite? Logo(GameEntity entity) => (entity switch
    {
        RoomEntity room => room.RoomDesign?.LogoSprite ?? room.RoomDesign?.InteriorSprite,
        CharacterEntity crew => crew.Character.ProfileSprite,
        ModuleEntity module => module.Item.ItemDesign?.ImageSprite,
        _ => null,
    })?.EngineSprite;

    public static string Name(GameEntity entity) => entity switch
    {
        RoomEntity room => room.RoomDesign?.RoomName ?? "",
        CharacterEntity crew => "{0} Lv.{1}".Filled(crew.Character.ShownName, crew.Character.Level),
        ModuleEntity module => module.Item.ItemDesign?.ItemDesignName ?? "",
        _ => "",
    };

    /// <summary>
    /// The first matching arm wins, so the order matters: construction hides research, and research
    /// hides the room's usual figures. A research room with nothing under way falls through to
    /// Room. Modules have no arm and get an empty text.
    /// </summary>
    public static string State(GameEntity entity) => entity switch
    {
        RoomEntity { Room: { constructing: true } room } => ReadyIn(room.ConstructionTimeRemaining),
        RoomEntity { RoomDesign.RoomType: RoomType.Research }
            when ResearchManager.GetCurrentResearch() is { } research =>
            ReadyIn(research.ResearchTimeRemaining),
        RoomEntity { Room: { } room, RoomDesign: { } design } => Room(room, design, entity.shipEntity.OrNull()?.QVShip),
        CharacterEntity { Character: { IsAvailable: false } egg } =>
            ReadyIn((egg.AvailableDate - SharedManager.CurrentTime()).TotalSeconds),
        CharacterEntity crew => Value("HP".Translate(), Number(crew.Character.MaxHp / 100)),
        _ => "",
    };

    /// <summary>How much power a room gets out of what it can take. Too little is orange.</summary>
    public static string Power(int given, int taken) =>
        Value("Power".Translate(), given < taken ? $"<color=orange>{given}</color>/{taken}" : $"{given}/{taken}");

    private static string Room(QVRoom room, RoomDesign design, QVShip? ship)
    {
        // The cast cuts off the charge in progress: 2.9 charges with a capacity of 5 read as 2/5.
        if (design.HasCharges)
            return Value("Charges".Translate(),
                $"{(int)Production.Charges(room, SharedManager.CurrentTime())}/{design.Capacity}");
        if (design.MaxPowerGenerated > 0) return Value("Power".Translate(), $"+{design.MaxPowerGenerated / 100}");
        // Without a ship, or without a share for this room, the next test shows the maximum alone.
        if (design.IsBattleRoom && ship != null && PowerShares.AtStart(ship).TryGetValue(room.RoomId, out var given))
            return Power(given, design.MaxSystemPower / 100);
        if (design.MaxSystemPower > 0) return Value("Power".Translate(), $"{design.MaxSystemPower / 100}");
        if (design.Capacity <= 0) return "";
        var (title, value) = RoomStats.Purpose(design);
        return Value(title, value);
    }

    /// <summary>
    /// Rounds up, so 0.2 seconds left still count as 1 and not as 0.
    /// </summary>
    private static string ReadyIn(double seconds) =>
        "Ready in {0}".Filled(SharedManager.ConvertTimeToString((int)Math.Ceiling(seconds)));
    private static string Value(string name, string value) => $"{name} <color=white>{value}</color>";
    /// <summary>
    /// Keeps at most one decimal: 12 stays 12, and 12.34 becomes 12.3.
    /// </summary>
    private static string Number(double value) => value.ToString("0.#", LocalizationStringExtension.NumberCulture);
}
