using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>
/// The file of the world's captains. It abbreviates what would repeat: a duty by its name, a lift in one line. A number
/// may be followed by its name, for people who read the file. The loader expands all of it.
/// </summary>
internal static partial class CaptainsFile
{
    private static readonly string[] Needed = ["Name", "ShipName", "ShipDesignId", "Aim"];

    [GeneratedRegex(@"^(\d+) (.+)$")]
    private static partial Regex NamedNumber { get; }

    [GeneratedRegex(@"^(\d{1,2})-(\d{1,2})$")]
    private static partial Regex FromTo { get; }

    /// <summary>
    /// The file, expanded. Worlds know it by this text: if it came out differently, all captains would be rewritten.
    /// </summary>
    public static XElement Read(string folder) => ContentFile.Read(In(folder), Expand, new XElement("Captains"));

    /// <summary>Rules of rooms or crew, numbered in their order.</summary>
    public static XElement Rules(string name, IEnumerable<XElement> sets) =>
        new(name + "s", sets.Elements().Select((rule, index) =>
            new XElement(name, new XAttribute(name + "Id", index + 1), new XAttribute(name + "Index", index),
                rule.Attributes())));

    private static string In(string folder) => Path.Combine(folder, "captains.xml");

    private static XElement Parse(string text) => XElement.Parse(text, LoadOptions.SetLineInfo);

    private static XElement Expand(string text)
    {
        var all = Parse(text);
        foreach (var value in all.Descendants().Attributes()) value.Value = Split(value).Number;
        foreach (var captain in all.Elements("Captain")) Check(captain);
        foreach (var member in all.Descendants("Character")) GiveDuties(member);
        all.Elements("Duty").Remove();
        foreach (var room in all.Descendants("Room").Where(static room => room.Attribute("Rows") != null).ToList())
            room.ReplaceWith(OneInEachRow(room));
        return all;

        // A captain who can't be written as a player would end every search for an opponent, and every login.
        void Check(XElement captain)
        {
            if (Array.Find(Needed, name => string.IsNullOrEmpty((string?)captain.Attribute(name))) is { } missing)
                throw Wrong(captain, $"This captain has no {missing}.");
            foreach (var name in Captains.Paint.Concat(Switches))
            {
                if ((string?)captain.Attribute(name) is { } text && !Fits("Captain", name, text))
                    throw Wrong(captain, $"{name} can't be \"{text}\".");
            }
            _ = Find("Aim", captain.Attribute("Aim")!.Value, captain);
        }

        void GiveDuties(XElement member)
        {
            if (member.Attribute("Duty") is not { } duty) return;
            duty.Remove();
            member.AddFirst(Rules("CharacterAction",
                duty.Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                    .Select(name => Find("Duty", name, member))));
        }

        XElement Find(string kind, string name, XElement asking) =>
            all.Elements(kind).FirstOrDefault(known => NameOf(known) == name) ?? throw Wrong(asking,
                $"There is no {kind} \"{name}\".{Suggestion.For(name, all.Elements(kind).Select(NameOf))}");
    }

    private static IEnumerable<XElement> OneInEachRow(XElement room)
    {
        if (room.Attribute("Row") != null) throw Wrong(room, "A room has Row or Rows, not both.");
        var rows = room.Attribute("Rows")!.Value;
        if (FromTo.Match(rows) is not { Success: true } range || Number(range, 1) > Number(range, 2))
            throw Wrong(room, $"Rows can't be \"{rows}\". Write them as 1-8.");
        for (var row = Number(range, 1); row <= Number(range, 2); row++)
        {
            var one = new XElement("Room", room.Attributes().Select(value =>
                value.Name == "Rows" ? new XAttribute("Row", row) : value), room.Nodes());
            one.AddAnnotation(room);
            yield return one;
        }
    }

    /// <summary>A value without the name after its number, and that name.</summary>
    private static (string Number, string Name) Split(XAttribute value) =>
        value.Name.LocalName.EndsWith("Id", StringComparison.Ordinal)
        && NamedNumber.Match(value.Value) is { Success: true } named
            ? (named.Groups[1].Value, named.Groups[2].Value)
            : (value.Value, "");

    private static string NameOf(XElement known) => (string?)known.Attribute("Name") ?? "";

    private static int Number(Match match, int group) =>
        int.Parse(match.Groups[group].ValueSpan, CultureInfo.InvariantCulture);

    private static FormatException Wrong(XElement at, string why) => new($"Line {LineOf(at)}: {why}");

    /// <summary>
    /// The line of an element; one of several rows has the line of the element that stands for them all.
    /// </summary>
    private static int LineOf(XElement at) => ((IXmlLineInfo)(at.Annotation<XElement>() ?? at)).LineNumber;
}
