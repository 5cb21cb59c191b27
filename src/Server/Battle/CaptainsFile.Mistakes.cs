using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Mistakes with which the captains would still fight: a room of an unknown number is just missing.</summary>
internal static partial class CaptainsFile
{
    private static readonly string[] Place = ["Row", "Column"];

    /// <summary>What each element can say. Rooms, crew, items and rules can say all that their records know.</summary>
    private static readonly Dictionary<string, string[]> Known = new()
    {
        ["Power"] = [], ["Load"] = [], ["Aim"] = ["Name"], ["Crew"] = [], ["Abilities"] = [], ["Duty"] = ["Name"],
        ["Captain"] =
        [
            "Name", "ShipName", "Trophy", "ShipDesignId", .. Captains.Paint, "CaptainCharacterDesignId",
            "AchievementDesignId", "Aim", "MineralLoot", "GasLoot", "UsesAbilities", "Mission"
        ],
        ["Room"] = ["Rows", .. XmlPlan.Of(typeof(QVMainRoom)).Names],
        ["Character"] = ["Duty", .. XmlPlan.Of(typeof(QVMainCharacter)).Names],
        ["Module"] = [.. XmlPlan.Of(typeof(QVMainItem)).Names], ["Item"] = [.. XmlPlan.Of(typeof(QVMainItem)).Names],
        ["RoomActions"] = [], ["RoomAction"] = [.. XmlPlan.Of(typeof(QVRoomAction)).Names],
        ["CharacterActions"] = [], ["CharacterAction"] = [.. XmlPlan.Of(typeof(QVCharacterAction)).Names],
    };

    /// <summary>What the tables call a number.</summary>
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

    /// <summary>The mistakes, each with its line. The session has to know the world's tables.</summary>
    public static IEnumerable<string> Mistakes(string folder) =>
        from element in ContentFile.Read(In(folder), Parse, new XElement("Captains")).Descendants()
        from mistake in MistakesIn(element).Concat(element.Attributes().SelectMany(MistakesIn))
        select $"captains.xml, line {LineOf(element)}: {mistake}";

    private static IEnumerable<string> MistakesIn(XElement element)
    {
        var kind = element.Name.LocalName;
        if (!Known.ContainsKey(kind)) yield return $"{kind} is unknown.{Suggestion.For(kind, Known.Keys)}";
        if (NameOf(element) is { Length: > 0 } name && element.ElementsBeforeSelf(kind).Any(one => NameOf(one) == name))
            yield return $"There is a {kind} \"{name}\" already.";
        if (kind != "Room") yield break;
        foreach (var missing in Place.Except(element.Attributes()
                .Select(static value => value.Name == "Rows" ? "Row" : value.Name.LocalName)))
            yield return $"The Room has no {missing}.";
    }

    private static IEnumerable<string> MistakesIn(XAttribute value)
    {
        var (kind, name) = (value.Parent!.Name.LocalName, value.Name.LocalName);
        if (Known.GetValueOrDefault(kind) is { } known && !known.Contains(name))
            yield return $"{kind} has no \"{name}\".{Suggestion.For(name, known)}";
        if (!Tables.TryGetValue(name, out var called) || value.Value == "0") yield break;
        var (number, written) = Split(value);
        _ = int.TryParse(number, CultureInfo.InvariantCulture, out var id);
        if (called(id) is not { } right) yield return $"{name} {number} doesn't exist.";
        else if (written.Length > 0 && written != right)
            yield return $"{name} {number} is called \"{right}\", not \"{written}\".";
    }
}
