using System.Buffers.Binary;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>The world's files: what a table names exists, and pictures fit.</summary>
public sealed class TableTests
{
    private static readonly string Content = AppFiles.Folder("content");

    private static IReadOnlyList<(Type Record, XElement Table)> Tables()
    {
        using var game = new TestGame();
        var designs = new WorldDesigns(Path.Combine(Content, "world"));
        return [.. DesignTables.All.Select(table =>
            (table.GetType().GetGenericArguments()[0], XElement.Parse(designs.Text(table, "en"))))];
    }

    [Fact]
    public void Every_table_is_complete()
    {
        using var game = new TestGame();
        // What circles the stars of this world are its missions.
        Assert.Equal(["Planets"], Tables().Where(static table => !table.Table.HasElements)
            .Select(static table => table.Table.Name.LocalName));
        Assert.Empty(TableMistakes.In(Tables()));
    }

    /// <summary>The server's log reports mistakes in a table: games pass over them.</summary>
    [Theory]
    [InlineData("CharacterDesign", "SpecialAbilityType", "SpecialAbility", "Heal",
        "CharacterDesign 1 has no \"SpecialAbility\". Did you mean \"SpecialAbilityType\"?")]
    [InlineData("CharacterDesign", "Rarity", "Rarity", "Legendry",
        "CharacterDesign 1: Rarity can't be \"Legendry\". Did you mean \"Legendary\"?")]
    [InlineData("CharacterDesign", "Hp", "Hp", "5O", "CharacterDesign 1: Hp can't be \"5O\".")]
    [InlineData("CharacterDesign", "CharacterDesignId", "CharacterDesignId", "2", "CharacterDesign 2 appears twice.")]
    [InlineData("CharacterDesign", "ProfileSpriteId", "ProfileSpriteId", "7",
        "CharacterDesign 1: ProfileSpriteId 7 doesn't exist.")]
    [InlineData("TaskDesign", "RewardString", "RewardString", "minerals:1000",
        "can't have \"minerals\". Did you mean \"mineral\"?")]
    [InlineData("TaskDesign", "RewardString", "RewardString", "item:999999x1",
        "item:999999 in RewardString doesn't exist.")]
    [InlineData("TaskDesign", "RequirementString", "RequirementString", "shiplevle >= 2",
        "RequirementString can't be \"shiplevle >= 2\".")]
    public void A_mistake_in_a_table_is_reported(string record, string name, string newName, string value, string text)
    {
        using var game = new TestGame();
        var tables = Tables();
        var changed = tables.SelectMany(table => table.Table.Elements(record))
            .First(element => record != "CharacterDesign" || (string?)element.Attribute("CharacterDesignId") == "1");
        changed.ReplaceAttributes(changed.Attributes().Where(old => old.Name != name && old.Name != newName)
            .Append(new XAttribute(newName, value))
            .OrderByDescending(static one => one.Name.LocalName.EndsWith("DesignId", StringComparison.Ordinal))
            .ToList());
        Assert.Contains(TableMistakes.In(tables), mistake => mistake.EndsWith(text, StringComparison.Ordinal));
    }

    [Fact]
    public void A_mistyped_value_inside_a_record_is_reported()
    {
        using var game = new TestGame();
        var tables = Tables();
        var part = tables.SelectMany(static table => table.Table.Descendants("CharacterPart")).First();
        part.SetAttributeValue("CharacterPartType", "Kneecap");
        part.SetAttributeValue("Flgs", 1);
        var record = $"CharacterDesign {part.Parent!.Parent!.Attribute("CharacterDesignId")!.Value}";
        Assert.Equal([
            $"{record}: CharacterPartType can't be \"Kneecap\".", $"{record} has no \"Flgs\". Did you mean \"Flags\"?"
        ], TableMistakes.In(tables));
    }

    [Fact]
    public void Masks_and_pictures_have_the_right_size()
    {
        var tables = Tables().ToDictionary(static t => t.Table.Name.LocalName, static t => t.Table);
        foreach (var ship in tables["ShipDesigns"].Elements())
            Assert.True(ship.Attribute("Mask")!.Value.Length == Number(ship, "Rows") * Number(ship, "Columns"),
                ship.Attribute("ShipDesignName")!.Value);

        var sizes = tables["Files"].Elements().Where(static f => f.Attribute("FileType")!.Value == "Sprite")
            .ToDictionary(static f => Number(f, "Id"),
                static f => SizeOf(Path.Combine(Content, "world", f.Attribute("Filename")!.Value)));
        foreach (var sprite in tables["Sprites"].Elements())
        {
            var (width, height) = sizes[Number(sprite, "ImageFileId")];
            Assert.True(Number(sprite, "X") + Number(sprite, "Width") <= width
                && Number(sprite, "Y") + Number(sprite, "Height") <= height, sprite.ToString());
        }

        // Shops and the inventory show them as large as they are.
        var pictures = tables["Sprites"].Elements().ToDictionary(static sprite => Number(sprite, "SpriteId"),
            static sprite => Math.Max(Number(sprite, "Width"), Number(sprite, "Height")));
        Assert.Empty(tables["ItemDesigns"].Elements().Where(item => pictures[Number(item, "ImageSpriteId")] > 40)
            .Select(static item => item.Attribute("ItemDesignName")!.Value));
    }

    /// <summary>One of another size would never be shown.</summary>
    [Fact]
    public void Each_finer_picture_has_a_normal_one_a_third_of_its_size()
    {
        using var game = new TestGame();
        var usual = Sprites.Current.BuiltIn.Select(static sprite => (sprite.Name, sprite.Width * 3, sprite.Height * 3))
            .Concat(Tables().Single(static t => t.Table.Name == "Sprites").Table.Elements().Select(static sprite =>
                ((string)sprite.Attribute("SpriteKey")!, Number(sprite, "Width") * 3, Number(sprite, "Height") * 3)))
            .ToHashSet();
        var finer = Directory.EnumerateFiles(Path.Combine(Content, "builtin", "fine"), "*.xml")
            .SelectMany(static sheet => Sprites.ReadSheet(sheet)).ToList();
        Assert.Empty(finer.Where(sprite => !usual.Contains((sprite.Name, sprite.Width, sprite.Height)))
            .Select(static sprite => sprite.Name));
        Assert.Equal(finer.Count, finer.DistinctBy(static sprite => sprite.Name).Count());
    }

    /// <summary>Whoever pays for the next step of a row gets more of the same.</summary>
    [Fact]
    public void Each_research_step_brings_more_than_the_one_before()
    {
        var all = Tables().Single(static t => t.Table.Name == "ResearchDesigns").Table.Elements()
            .ToDictionary(static research => Number(research, "ResearchDesignId"));
        var steps = all.Values.Where(step => all.TryGetValue(Number(step, "RequiredResearchDesignId"), out var before)
            && Number(before, "RootResearchDesignId") == Number(step, "RootResearchDesignId")).ToList();
        Assert.NotEmpty(steps);
        Assert.DoesNotContain(steps, step =>
            Number(step, "Argument") <= Number(all[Number(step, "RequiredResearchDesignId")], "Argument"));
    }

    /// <summary>Players who have a table fetch it again only for another version.</summary>
    [Fact]
    public void A_corrected_translation_changes_the_versions_of_its_table_and_of_all_texts()
    {
        using var game = new TestGame();
        var world = Directory.CreateTempSubdirectory("quorvane-versions-").FullName;
        try
        {
            foreach (var part in (string[])["tables", "translations"])
                Directory.CreateDirectory(Path.Combine(world, part));
            File.WriteAllText(Path.Combine(world, "tables", "Leagues.xml"),
                """<Leagues><League LeagueId="1" LeagueName="Rookies" /></Leagues>""");
            var (before, after) = (VersionsWith("Anfänger"), VersionsWith("Neulinge"));
            Assert.NotEqual(before.Table, after.Table);
            Assert.NotEqual(before.Texts, after.Texts);
        }
        finally
        {
            Directory.Delete(world, true);
        }

        (int Table, int Texts) VersionsWith(string name)
        {
            File.WriteAllText(Path.Combine(world, "translations", "de.xml"),
                $"""<Translations><Translation SentenceKey="Rookies" TranslatedValue="{name}" /></Translations>""");
            var (tables, table) = (WorldTables.Of(world), DesignTables.Leagues);
            Assert.Contains(name, tables.Text(table, "de"), StringComparison.Ordinal);
            return (tables.Version(table), new WorldDesigns(world).Settings.ClientTranslationVersion);
        }
    }

    /// <summary>
    /// A game keeps a table as long as its version stays: one from somebody else's world must never have ours.
    /// </summary>
    [Fact]
    public void Authors_of_tables_cannot_choose_their_versions()
    {
        using var game = new TestGame();
        var folder = Directory.CreateTempSubdirectory("quorvane-versions-").FullName;
        Assert.Equal(VersionIn("one"), VersionIn("one"));
        Assert.NotEqual(VersionIn("one"), VersionIn("another"));
        Directory.Delete(folder, recursive: true);

        int VersionIn(string name)
        {
            var data = Directory.CreateDirectory(Path.Combine(folder, name)).FullName;
            using var world = new World(new ServerOptions { Data = data });
            world.Commit();
            return world.Designs.Version(DesignTables.ShipDesigns);
        }
    }

    /// <summary>The sign is shown before a battle is accepted.</summary>
    [Fact]
    public void Each_hazard_has_its_sign()
    {
        var skies = Tables().Single(static t => t.Table.Name == "Backgrounds").Table.Elements()
            .Where(static sky => sky.Attribute("HazardType") != null).ToList();
        Assert.All(skies, static sky => Assert.True(Number(sky, "HazardIconSpriteId") > 0, sky.ToString()));
        Assert.NotEmpty(skies);
    }

    /// <summary>Sprites, sounds and music that code asks for by name.</summary>
    [Fact]
    public void Everything_that_code_names_exists()
    {
        var sprites = Tables().Single(static t => t.Table.Name == "Sprites").Table.Elements().Attributes("SpriteKey")
            .Select(static a => a.Value).ToHashSet();
        var missing = SourceText.All.Where(text =>
            text.Value.EndsWith(".ogg", StringComparison.Ordinal) ? text.Value != ".ogg" && !Has("sounds", text.Value)
                    : text.Call.EndsWith("PlayMusic", StringComparison.Ordinal) ? !Has("music", text.Value + ".ogg")
                    : text.Value.Length > 0 && text.Call.EndsWith("SpriteDesign.ByKey", StringComparison.Ordinal)
                        && !(text.Value.Split(SourceText.Gap) is [var start, .., var end]
                            ? sprites.Any(key => key.StartsWith(start, StringComparison.Ordinal)
                                    && key.EndsWith(end, StringComparison.Ordinal))
                            : sprites.Contains(text.Value)))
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
