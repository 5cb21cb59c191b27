/*
 * Checks how records are written to XML and read back, and how small JSON records are read.
 * SampleCrate has a property for each kind of value, SampleBox overrides two of them, and
 * SampleCrateContainer holds crates directly under its root. Single values that can't be read fall
 * back to a default without harming their neighbours, whereas a document that is broken as a whole
 * is refused with an XmlException.
 */
using System.Xml;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

[XmlName("Crate")]
public class SampleCrate : QVObject
{
    public int CrateId { get; set; }
    [XmlName("crateName")] public string Name { get; set; } = "";
    public OutcomeType Outcome { get; set; }
    /// <summary>
    /// A text that names no user type is read as Banned, while a crate that never had a type set is
    /// written as Unverified, the enum's default.
    /// </summary>
    [UnknownAs(UserType.Banned)] public UserType Type { get; set; }
    /// <summary>
    /// OriginDate stands for "no date": it is written as an empty text, and a missing attribute
    /// leaves it in place.
    /// </summary>
    [OrNoDate] public DateTime Opened { get; set; } = XmlValues.OriginDate;
    public DateTime Made { get; set; } = new(2000, 1, 1);
    public int? OwnerId { get; set; }
    public List<int> Tags { get; set; } = [];
    public double Weight { get; set; }
    public bool IsOpen { get; set; }
    [NotXml] public string Note { get; set; } = "";
    public SampleCrate? Inner { get; set; }
    public List<SampleCrate> Crates { get; set; } = [];
    public virtual SampleCrate[]? Spares { get; set; }
    [NotXml] public virtual string Label { get; set; } = "";
}

public sealed class SampleBox : SampleCrate
{
    public override SampleCrate[]? Spares { get; set; }
    /// <summary>
    /// The override doesn't repeat NotXml, and the attribute on the base property doesn't carry
    /// over, so a box writes its label while a crate doesn't.
    /// </summary>
    public override string Label { get; set; } = "";
}

[XmlName("Crates")]
public sealed class SampleCrateContainer : DesignAbstractContainer
{
    [XmlItems] public List<SampleCrate> crates = [];
}

public sealed class XmlTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_record_reads_what_it_wrote()
    {
        var crate = new SampleCrate
        {
            CrateId = 7, Name = "a <b> & \"c\"\nd\u0001", Outcome = OutcomeType.AttackerWon,
            Made = new(2024, 3, 5, 14, 7, 9), OwnerId = 3, Tags = [1, 22],
            Weight = 0.1, IsOpen = true, Note = "own", Inner = new() { CrateId = 8 },
            Crates = [new() { CrateId = 9 }, new() { CrateId = 10 }], Spares = [new SampleCrate()],
        };
        var text = crate.Serialize();
        Assert.StartsWith("<Crate CrateId=\"7\" crateName=\"a &lt;b&gt; &amp; &quot;c&quot;&#xA;d\" Outcome=\"AttackerWon\" Type=\"Unverified\" Opened=\"\" Made=\"2024-03-05T14:07:09\" OwnerId=\"3\" Tags=\"1,22\" Weight=\"0.1\" IsOpen=\"true\">",
            text);
        Assert.Contains("<Crates><Crate CrateId=\"9\"", text);
        Assert.DoesNotContain("own", text);
        var read = QVObject.Deserialize<SampleCrate>(text);
        Assert.Equal(text, read.Serialize());
        Assert.Equal((3, "a <b> & \"c\"\nd", 8, 2), (read.OwnerId, read.Name, read.Inner!.CrateId, read.Crates.Count));
        // A box takes over the element name of its base class, and CrateId stays in front of the
        // properties the box declares itself.
        Assert.Equal("<Crate CrateId=\"0\"", new SampleBox().Serialize()[..18]);
        Assert.Contains("Label=\"x\"", new SampleBox { Label = "x" }.Serialize());
    }

    [Fact]
    public void A_loop_over_a_reply_finds_each_record()
    {
        var found = new List<int>();
        using var reader = XmlReading.Open("<Reply><Crate CrateId=\"1\"/><Crate CrateId=\"2\"><Inner CrateId=\"9\"/></Crate><Other><Crate CrateId=\"3\"/></Other><Crate CrateId=\"4\"></Crate></Reply>");
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.Element && reader.LocalName == "Crate")
                found.Add(QVObject.Read<SampleCrate>(reader).CrateId);
        }
        Assert.Equal([1, 2, 3, 4], found);
    }

    [Fact]
    public void Long_lists_of_odd_texts_are_read_completely()
    {
        // A character that could be taken for the end of a tag, an id of a schema, a comment.
        var items = string.Concat(Enumerable.Repeat("<Crate crateName='level>3'/><!-- <a> -->", 500));
        var read = QVObject.Deserialize<SampleCrateContainer>(
            $"<Crates xmlns:xsi='http://www.w3.org/2001/XMLSchema-instance' version='2'>{items}</Crates>");
        Assert.Equal((500, "level>3"), (read.crates.Count, read.crates[499].Name));
        // Declarations of namespaces are dropped, unlike unknown attributes, which are kept and
        // written again.
        Assert.DoesNotContain("xsi", read.Serialize());
    }

    [Fact]
    public void Unknown_missing_and_broken_values_dont_affect_the_others()
    {
        var read = QVObject.Deserialize<SampleCrate>("""
            <Crate CrateId="x" New="kept" crateName="n" Outcome="Attacker Won" Type="Nobody" Made="soon" Tags=" 1, ,x,2 " OwnerId="0" IsOpen="True">
              <Unknown><Crate CrateId="1"/></Unknown><Crates/><Inner CrateId="5"/>
            </Crate>
            """);
        // CrateId "x" becomes 0, the space in "Attacker Won" is ignored, the unreadable date
        // leaves the initial value, and an owner of 0 means none.
        Assert.Equal((0, "n", OutcomeType.AttackerWon, UserType.Banned, new DateTime(2000, 1, 1), (int?)null, true),
            (read.CrateId, read.Name, read.Outcome, read.Type, read.Made, read.OwnerId, read.IsOpen));
        Assert.Equal([1, 2], read.Tags);
        Assert.Equal(XmlValues.OriginDate, read.Opened);
        Assert.Contains("New=\"kept\"", read.Serialize());
    }

    [Fact]
    public void A_container_holds_its_items_directly()
    {
        var text = new SampleCrateContainer { Version = 3, crates = { new() { CrateId = 1 }, new() { CrateId = 2 } } }
            .Serialize();
        var read = SampleCrateContainer.LoadFromText(text)!;
        // Another root element gives null here, whereas Deserialize throws for it.
        Assert.Null(SampleCrateContainer.LoadFromText("<Others/>"));
        Assert.StartsWith("<Crates version=\"3\"><Crate CrateId=\"1\"", text);
        Assert.Equal((3, 2), (read.Version, read.crates.Count));
        Assert.Equal([1, 2], QVObject.DeserializeList<SampleCrate>(text).Select(c => c.CrateId));
    }

    /// <summary>
    /// Covers an entity declaration, deep nesting of both a known and an unknown element, a huge
    /// attribute, and texts that are cut off, have two roots or the wrong one, or aren't XML.
    /// </summary>
    public static TheoryData<string> Hostile => new()
    {
        "<!DOCTYPE a [<!ENTITY b \"c\">]><Crate crateName=\"&b;\"/>",
        "<Crate>" + string.Concat(Enumerable.Repeat("<Inner>", 100000))
        + string.Concat(Enumerable.Repeat("</Inner>", 100000)) + "</Crate>",
        "<Crate>" + string.Concat(Enumerable.Repeat("<a>", 100000)) + string.Concat(Enumerable.Repeat("</a>", 100000))
        + "</Crate>",
        "<Crate crateName=\"" + new string('x', 100_000_000) + "\"/>",
        "<Crate CrateId=\"1\"", "<Crate/><Crate/>", "<Other/>", "", "no xml",
    };

    [Theory]
    [MemberData(nameof(Hostile), DisableDiscoveryEnumeration = true)]
    public void Hostile_and_broken_documents_are_refused(string text)
    {
        Assert.Throws<XmlException>(() => QVObject.Deserialize<SampleCrate>(text));
        // One bad text fails the whole batch, and during the call itself, as nothing here
        // enumerates a result.
        Assert.Throws<XmlException>(() => QVObject.DeserializeAll<SampleCrate>(["<Crate/>", text, "<Crate/>"]));
    }

    public sealed class Meta : QVJsonObject
    {
        public int Level { get; set; } = 4;
        public OutcomeType Outcome { get; set; }
        public bool Flag { get; set; }
    }

    /// <summary>
    /// Names and enum values ignore case, "3" passes as a number, 1 as true, and a trailing comma
    /// is allowed. An empty text or "null" gives a record with its defaults, but a text that is cut
    /// off gives null.
    /// </summary>
    [Fact]
    public void Small_json_records_are_read_leniently()
    {
        Assert.Equal((3, OutcomeType.Draw, true),
            QVJsonObject.Create<Meta>("{\"level\":\"3\",\"OUTCOME\":\"draw\",\"Flag\":1,}") is { } m
                ? (m.Level, m.Outcome, m.Flag)
                : default);
        Assert.Equal(4, QVJsonObject.Create<Meta>("")!.Level);
        Assert.Equal(4, QVJsonObject.Create<Meta>("null")!.Level);
        Assert.Null(QVJsonObject.Create<Meta>("{\"Level\":"));
    }
}
