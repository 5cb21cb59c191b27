using System.Buffers.Binary;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>The world's files: what a table names exists, and pictures fit.</summary>
public sealed partial class TableTests
{
    private static readonly string Content = AppFiles.Folder("content");

    [GeneratedRegex(@"\b(item|character|room|research):(\d+)")]
    private static partial Regex Named { get; }

    private static IReadOnlyList<(Type Record, XElement Table)> Tables()
    {
        using var game = new TestGame();
        var designs = new WorldDesigns(Path.Combine(Content, "world"));
        return [.. DesignTables.All.Select(table => (table.GetType().GetGenericArguments()[0], XElement.Parse(designs.Text(table, "en"))))];
    }

    [Fact]
    public void Every_table_is_whole()
    {
        var (tables, mistakes) = (Tables(), new List<string>());
        var ids = new Dictionary<string, HashSet<string>>(StringComparer.OrdinalIgnoreCase);
        foreach (var (record, table) in tables)
        {
            if (!table.HasElements)
            {
                // What circles the stars of this world are its missions.
                if (table.Name != "Planets") mistakes.Add($"{table.Name} is empty.");
                continue;
            }
            var id = table.Elements().First().Attributes().First().Name.LocalName;
            var known = ids[id == "Id" ? "FileId" : id] = [];
            mistakes.AddRange(table.Elements().Select(record => (string?)record.Attribute(id)).Where(value => value == null || !known.Add(value)).Select(value => value == null ? $"{table.Name}: a record has no {id}." : $"{table.Name} has {id} {value} twice."));
            var names = record.GetMembers().Select(static m => m.GetCustomAttribute<XmlNameAttribute>()?.Name ?? m.Name).ToHashSet();
            mistakes.AddRange(table.Elements().Attributes().Select(static a => a.Name.LocalName).Distinct().Where(name => !names.Contains(name)).Select(name => $"{table.Name}: no record has {name}."));
        }
        foreach (var reference in tables.SelectMany(static t => t.Table.Descendants()).Attributes())
        {
            var target = reference.Name.LocalName == "AnimationSprites" ? "SpriteId" : ids.Keys.Where(id => reference.Name.LocalName.EndsWith(id, StringComparison.Ordinal)).MaxBy(static id => id.Length);
            if (target == null) continue;
            mistakes.AddRange(reference.Value.Split(',').Where(id => id is not ("" or "0") && !ids[target].Contains(id)).Select(id => $"{reference.Parent!.Name}: {reference.Name} {id} doesn't exist."));
        }
        // Rewards, prices and requirements name things within a text.
        foreach (var text in tables.SelectMany(static t => t.Table.Descendants()).Attributes())
            mistakes.AddRange(Named.Matches(text.Value).Where(named => !ids[$"{named.Groups[1].Value}DesignId"].Contains(named.Groups[2].Value)).Select(named => $"{text.Parent!.Name}: {text.Name} {named} doesn't exist."));
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes.Distinct()));
    }

    /// <summary>A name that an enumeration lacks isn't refused, it reads as another.</summary>
    [Fact]
    public void Everything_that_has_a_kind_has_one_that_exists()
    {
        var unknown =
            from table in Tables()
            from value in table.Table.Elements().Attributes()
            let kind = table.Record.GetProperty(value.Name.LocalName)?.PropertyType
            where kind is { IsEnum: true } && !value.Value.Split(',').All(NamesOf(kind).Contains)
            select $"{value.Parent!.Name}: {value}";
        Assert.Empty(unknown.Distinct());
    }

    private static HashSet<string> NamesOf(Type kind) =>
        [.. kind.GetFields(BindingFlags.Public | BindingFlags.Static).SelectMany(static field => new[] { field.Name, field.GetCustomAttribute<DisplayNameAttribute>()?.Name ?? "" })];

    [Fact]
    public void Masks_and_pictures_have_the_right_size()
    {
        var tables = Tables().ToDictionary(static t => t.Table.Name.LocalName, static t => t.Table);
        foreach (var ship in tables["ShipDesigns"].Elements())
            Assert.True(ship.Attribute("Mask")!.Value.Length == Number(ship, "Rows") * Number(ship, "Columns"), ship.Attribute("ShipDesignName")!.Value);

        var sizes = tables["Files"].Elements().Where(static f => f.Attribute("FileType")!.Value == "Sprite").ToDictionary(static f => Number(f, "Id"), static f => SizeOf(Path.Combine(Content, "world", f.Attribute("Filename")!.Value)));
        foreach (var sprite in tables["Sprites"].Elements())
        {
            var (width, height) = sizes[Number(sprite, "ImageFileId")];
            Assert.True(Number(sprite, "X") + Number(sprite, "Width") <= width && Number(sprite, "Y") + Number(sprite, "Height") <= height, sprite.ToString());
        }

        // Shops and the inventory show them as large as they are.
        var pictures = tables["Sprites"].Elements().ToDictionary(static sprite => Number(sprite, "SpriteId"), static sprite => Math.Max(Number(sprite, "Width"), Number(sprite, "Height")));
        Assert.Empty(tables["ItemDesigns"].Elements().Where(item => pictures[Number(item, "ImageSpriteId")] > 40).Select(static item => item.Attribute("ItemDesignName")!.Value));
    }

    /// <summary>It is shown before a battle is accepted.</summary>
    [Fact]
    public void Each_hazard_has_its_sign()
    {
        var skies = Tables().Single(static t => t.Table.Name == "Backgrounds").Table.Elements().Where(static sky => sky.Attribute("HazardType") != null).ToList();
        Assert.All(skies, static sky => Assert.True(Number(sky, "HazardIconSpriteId") > 0, sky.ToString()));
        Assert.NotEmpty(skies);
    }

    [Fact]
    public void Requirements_and_rewards_can_be_read()
    {
        using var game = new TestGame();
        foreach (var value in Tables().SelectMany(static t => t.Table.Descendants()).Attributes().Where(static a => a.Value.Length > 0))
        {
            var name = value.Name.LocalName;
            if (name.EndsWith("RequirementString", StringComparison.Ordinal))
            {
                var conditions = QVRequirementSet.ParseRequirementSets(value.Value).SelectMany(static set => set.requirements).OfType<QVRequirement>();
                Assert.All(conditions, condition => Assert.True(condition.type != RequirementConditionType.Unknown, value.ToString()));
            }
            else if (name is "RewardString" or "RewardStrings" or "PriceString" or "CostString" or "UpgradeCost" or "Cost" or "Content" or "Ingredients" or "ManufactureCost")
                Assert.All(SharedManager.ParseRewardStrings(value.Value), entry => Assert.True(entry.resourceType != CurrencyType.Unknown, value.ToString()));
        }
    }

    /// <summary>Sprites, sounds and music that code asks for by name.</summary>
    [Fact]
    public void Everything_that_code_names_exists()
    {
        var sprites = Tables().Single(static t => t.Table.Name == "Sprites").Table.Elements().Attributes("SpriteKey").Select(static a => a.Value).ToHashSet();
        var missing = SourceText.All.Where(text => text.Value.EndsWith(".ogg", StringComparison.Ordinal) ? text.Value != ".ogg" && !Has("sounds", text.Value)
                : text.Call.EndsWith("PlayMusic", StringComparison.Ordinal) ? !Has("music", text.Value + ".ogg")
                : text.Value.Length > 0 && text.Call.EndsWith("SpriteDesign.ByKey", StringComparison.Ordinal) && !(text.Value.Split(SourceText.Gap) is [var start, .., var end]
                    ? sprites.Any(key => key.StartsWith(start, StringComparison.Ordinal) && key.EndsWith(end, StringComparison.Ordinal)) : sprites.Contains(text.Value)))
            .Select(static text => $"{text.Value} in {text.From}").ToList();
        Assert.True(missing.Count == 0, string.Join("\n", missing));
    }

    private static bool Has(string folder, string file) => File.Exists(Path.Combine(Content, "builtin", folder, file));
    private static int Number(XElement record, string name) => (int?)record.Attribute(name) ?? 0;

    private static (int Width, int Height) SizeOf(string png)
    {
        var head = File.ReadAllBytes(png).AsSpan(16, 8);
        return (BinaryPrimitives.ReadInt32BigEndian(head), BinaryPrimitives.ReadInt32BigEndian(head[4..]));
    }
}
