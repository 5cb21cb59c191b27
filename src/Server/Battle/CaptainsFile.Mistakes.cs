/*
 * Checks the captains' file in two passes and describes each mistake with its line. The first pass
 * walks the file as written and compares elements and attributes with the dictionaries below, the
 * XML plans of the game's records and the world's designs. Only if it finds nothing does the
 * second put the expanded captains' rooms into ships, where RoomSpace judges their places. That
 * pass runs while the caller enumerates the result, so the session must stay open until then.
 */
using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Mistakes with which the captains would still fight: a room with an unknown number is just missing.
/// </summary>
internal static partial class CaptainsFile
{
    /// <summary>A captain's "true" or "false" attributes.</summary>
    private static readonly string[] Switches = ["UsesAbilities", "Mission"];

    /// <summary>The attributes that each element can have, besides its record's.</summary>
    private static readonly Dictionary<string, string[]> Known = new()
    {
        ["Power"] = [], ["Load"] = [], ["Aim"] = ["Name"], ["Crew"] = [], ["Abilities"] = [], ["Duty"] = ["Name"],
        ["Captain"] =
        [
            "Name", "ShipName", "Trophy", "ShipDesignId", .. Captains.Paint, "CaptainCharacterDesignId",
            "AchievementDesignId", "Aim", "MineralLoot", "GasLoot", .. Switches
        ],
        ["Room"] = ["Rows"], ["Character"] = ["Duty"], ["Module"] = [], ["Item"] = [],
        ["RoomActions"] = [], ["RoomAction"] = [], ["CharacterActions"] = [], ["CharacterAction"] = [],
    };

    /// <summary>
    /// The XML plans of these records add to the attribute names in Known and decide which values
    /// fit. Elements that aren't listed here have only the names in Known.
    /// </summary>
    private static readonly Dictionary<string, Type> Records = new()
    {
        ["Room"] = typeof(QVMainRoom), ["Character"] = typeof(QVMainCharacter), ["Module"] = typeof(QVMainItem),
        ["Item"] = typeof(QVMainItem), ["RoomAction"] = typeof(QVRoomAction),
        ["CharacterAction"] = typeof(QVCharacterAction),
    };

    /// <summary>What each must have. Without the rest of <see cref="Needed"/> no captain can be read.</summary>
    private static readonly Dictionary<string, string[]> Expected = new()
    {
        ["Captain"] = ["Trophy"], ["Room"] = ["RoomDesignId", "Row", "Column"],
        ["Character"] = ["CharacterDesignId", "CharacterName", "Level"], ["Module"] = ["ItemDesignId"],
        ["Item"] = ["ItemDesignId", "Quantity"], ["RoomAction"] = ["ConditionTypeId", "ActionTypeId"],
        ["CharacterAction"] = ["ConditionTypeId", "ActionTypeId"],
    };

    /// <summary>The names that the tables give to ids.</summary>
    private static readonly Dictionary<string, Func<int, string?>> Tables = new()
    {
        ["ShipDesignId"] = static id => DesignTables.ShipDesigns.Find(id)?.ShipDesignName,
        ["CaptainCharacterDesignId"] = static id => DesignTables.CharacterDesigns.Find(id)?.CharacterDesignName,
        ["AchievementDesignId"] = static id => DesignTables.AchievementDesigns.Find(id)?.AchievementTitle,
        ["RoomDesignId"] = static id => DesignTables.RoomDesigns.Find(id)?.RoomName,
        ["CharacterDesignId"] = static id => DesignTables.CharacterDesigns.Find(id)?.CharacterDesignName,
        ["ItemDesignId"] = static id => DesignTables.ItemDesigns.Find(id)?.ItemDesignName,
        ["ConditionTypeId"] = static id => DesignTables.ConditionTypes.Find(id)?.ConditionTypeName,
        ["ActionTypeId"] = static id => DesignTables.ActionTypes.Find(id)?.ActionTypeName,
    };

    /// <summary>
    /// The mistakes, each with its line. The session has to know the world's tables. The places of rooms are checked
    /// once everything else is right: a room with a mistyped column would be in the way of others.
    /// </summary>
    public static IEnumerable<string> Mistakes(string folder)
    {
        // Parsed but not expanded: expanding drops the names behind numbers and removes the Duty
        // elements, and both are checked here.
        var all = ContentFile.Read(In(folder), Parse, new XElement("Captains")).Descendants();
        var mistyped = all.SelectMany(static element =>
            MistakesIn(element).Concat(element.Attributes().SelectMany(MistakesIn))
                .Select(mistake => (Line: LineOf(element), Text: mistake))).ToList();
        // Rooms that come from one Rows attribute share its line, so a lift can be reported
        // several times with the same line, once for each wrong row.
        return (mistyped.Count > 0 ? mistyped : Read(folder).Elements("Captain").SelectMany(Misplaced))
            .Select(static mistake => $"captains.xml, line {mistake.Line}: {mistake.Text}");
    }

    private static IEnumerable<string> MistakesIn(XElement element)
    {
        var kind = element.Name.LocalName;
        if (!Known.ContainsKey(kind)) yield return $"{kind} is unknown.{Suggestion.For(kind, Known.Keys)}";
        // Only earlier siblings count: of three captains with the same name, the second and the
        // third are reported.
        if (NameOf(element) is { Length: > 0 } name && element.ElementsBeforeSelf(kind).Any(one => NameOf(one) == name))
            yield return $"There is already a {kind} \"{name}\".";
        // Ships are built from the crew and modules directly inside a Room. Anywhere else they
        // would be missing without a word.
        if (kind is "Character" or "Module" && element.Parent!.Name != "Room")
            yield return $"This {kind} isn't in a Room.";
        // Rows counts as Row because the loader makes one room with a Row from each of them. A
        // Room with just RoomDesignId and Rows therefore lacks only its Column.
        foreach (var missing in Expected.GetValueOrDefault(kind, []).Except(element.Attributes()
                .Select(static value => value.Name == "Rows" ? "Row" : value.Name.LocalName)))
            yield return $"The {kind} has no {missing}.";
    }

    private static IEnumerable<string> MistakesIn(XAttribute value)
    {
        var (kind, name) = (value.Parent!.Name.LocalName, value.Name.LocalName);
        // The element has already been reported as unknown, so its attributes aren't reported as
        // well.
        if (!Known.TryGetValue(kind, out var more)) yield break;
        string[] known = [.. more, .. Records.TryGetValue(kind, out var record) ? XmlPlan.Of(record).Names : []];
        // An attribute gets one mistake at most, and the order of the checks matters: the number
        // is parsed for its table only after Fits has accepted it. A ShipDesignId of "12 Falcon"
        // splits into "12" and "Falcon"; if the table calls 12 "Hawk", the name is reported. The
        // number 0 isn't looked up.
        var (number, written) = Split(value);
        if (!known.Contains(name)) yield return $"{kind} has no \"{name}\".{Suggestion.For(name, known)}";
        else if (!Fits(kind, name, number)) yield return $"{name} can't be \"{value.Value}\".";
        else if (Tables.TryGetValue(name, out var called) && number != "0")
        {
            if (called(int.Parse(number, CultureInfo.InvariantCulture)) is not { } right)
                yield return $"{name} {number} doesn't exist.";
            else if (written.Length > 0 && written != right)
                yield return $"{name} {number} is called \"{right}\", not \"{written}\".";
        }
    }

    /// <summary>Whether a value can be read as what it stands for.</summary>
    private static bool Fits(string kind, string name, string text)
    {
        // The loader asks Fits too, about a captain's colours and switches, and throws where this
        // check only reports. Stricter rules for those can keep the file from being read.
        if (Records.TryGetValue(kind, out var record))
            return XmlPlan.Of(record).Accepts((QVObject)Activator.CreateInstance(record)!, name, text);
        if (Switches.Contains(name)) return XmlValues.Read(text, out bool _);
        return Captains.Paint.Contains(name)
            ? XmlValues.Read(text, out float _)
            : name is "Name" or "ShipName" or "Aim" || XmlValues.Read(text, out int _);
    }

    /// <summary>Rooms where no player could put them.</summary>
    private static IEnumerable<(int Line, string Text)> Misplaced(XElement captain)
    {
        var ship = new QVShip { ShipDesignId = World.Number(captain, "ShipDesignId") };
        // Without a design there is nothing to judge the rooms against.
        if (ship.ShipDesign == null) yield break;
        ship.ReadMask();
        var written = captain.Elements("Room").ToList();
        // All rooms go in before the first is judged, so that each also meets those written after
        // it.
        ship.Fill([.. written.Select(static room => QVObject.Deserialize<QVMainRoom>(room.ToString()))], [], []);
        // Rooms made from text don't know their lines, so each is paired with its element by
        // position. This relies on Fill keeping their number and order.
        foreach (var (element, room) in written.Zip(ship.Rooms))
        {
            if (room.RoomDesign is not { } design) continue;
            // The room is already in the ship, so it is handed over as well. A verdict with a Swap
            // counts as misplaced even if it isn't invalid.
            var verdict = RoomSpace.Judge(ship, design, room.Row, room.Column, room);
            if (verdict.IsInvalid || verdict.Swap != null)
                yield return (LineOf(element),
                    $"{design.RoomName} can't be at row {room.Row}, column {room.Column}.");
        }
    }
}
