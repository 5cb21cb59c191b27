using System.Xml;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

[XmlName("Crate")]
public sealed class SampleCrate : QVObject
{
    public int CrateId { get; set; }
    [XmlName("crateName")] public string Name { get; set; } = "";
    public OutcomeType Outcome { get; set; }
    [UnknownAs(UserType.Banned)] public UserType Type { get; set; }
    [OrNoDate] public DateTime Opened { get; set; } = XmlValues.OriginDate;
    public DateTime Made { get; set; } = new(2000, 1, 1);
    public int? OwnerId { get; set; }
    public List<int> Tags { get; set; } = [];
    public double Weight { get; set; }
    public bool IsOpen { get; set; }
    [NotXml] public string Note { get; set; } = "";
    public SampleCrate? Inner { get; set; }
    public List<SampleCrate> Crates { get; set; } = [];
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
    public void ARecordReadsWhatItWrote()
    {
        var crate = new SampleCrate
        {
            CrateId = 7, Name = "a <b> & \"c\"\nd\u0001", Outcome = OutcomeType.AttackerWon, Made = new(2024, 3, 5, 14, 7, 9), OwnerId = 3, Tags = [1, 22],
            Weight = 0.1, IsOpen = true, Note = "own", Inner = new() { CrateId = 8 }, Crates = [new() { CrateId = 9 }, new() { CrateId = 10 }],
        };
        var text = crate.Serialize();
        Assert.StartsWith("<Crate CrateId=\"7\" crateName=\"a &lt;b&gt; &amp; &quot;c&quot;&#xA;d\" Outcome=\"AttackerWon\" Type=\"Unverified\" Opened=\"\" Made=\"2024-03-05T14:07:09\" OwnerId=\"3\" Tags=\"1,22\" Weight=\"0.1\" IsOpen=\"true\">", text);
        Assert.Contains("<Crates><Crate CrateId=\"9\"", text);
        Assert.DoesNotContain("own", text);
        var read = QVObject.Deserialize<SampleCrate>(text);
        Assert.Equal(text, read.Serialize());
        Assert.Equal((3, "a <b> & \"c\"\nd", 8, 2), (read.OwnerId, read.Name, read.Inner!.CrateId, read.Crates.Count));
    }

    [Fact]
    public void UnknownMissingAndBrokenValuesLoseNothingElse()
    {
        var read = QVObject.Deserialize<SampleCrate>("""
            <Crate CrateId="x" New="kept" crateName="n" Outcome="Attacker Won" Type="Nobody" Made="soon" Tags=" 1, ,x,2 " OwnerId="0" IsOpen="True">
              <Unknown><Crate CrateId="1"/></Unknown><Crates/><Inner CrateId="5"/>
            </Crate>
            """);
        Assert.Equal((0, "n", OutcomeType.AttackerWon, UserType.Banned, new DateTime(2000, 1, 1), (int?)null, true),
            (read.CrateId, read.Name, read.Outcome, read.Type, read.Made, read.OwnerId, read.IsOpen));
        Assert.Equal([1, 2], read.Tags);
        Assert.Equal(XmlValues.OriginDate, read.Opened);
        Assert.Contains("New=\"kept\"", read.Serialize());
    }

    [Fact]
    public void AContainerHoldsItsItemsDirectly()
    {
        var text = new SampleCrateContainer { Version = 3, crates = { new() { CrateId = 1 }, new() { CrateId = 2 } } }.Serialize();
        var read = QVObject.Deserialize<SampleCrateContainer>(text);
        Assert.StartsWith("<Crates version=\"3\"><Crate CrateId=\"1\"", text);
        Assert.Equal((3, 2), (read.Version, read.crates.Count));
        Assert.Equal([1, 2], QVObject.DeserializeList<SampleCrate>(text).Select(c => c.CrateId));
    }

    public static TheoryData<string> Hostile => new()
    {
        "<!DOCTYPE a [<!ENTITY b \"c\">]><Crate crateName=\"&b;\"/>",
        string.Concat(Enumerable.Repeat("<a>", 100000)) + string.Concat(Enumerable.Repeat("</a>", 100000)),
        "<Crate crateName=\"" + new string('x', 100_000_000) + "\"/>",
        "<Crate CrateId=\"1\"", "<Other/>", "", "no xml",
    };

    [Theory]
    [MemberData(nameof(Hostile), DisableDiscoveryEnumeration = true)]
    public void HostileAndBrokenDocumentsAreRefused(string text) => Assert.Throws<XmlException>(() => QVObject.Deserialize<SampleCrate>(text));

    public sealed class Meta : QVJsonObject
    {
        public int Level { get; set; } = 4;
        public OutcomeType Outcome { get; set; }
        public bool Flag { get; set; }
    }

    [Fact]
    public void SmallJsonRecordsReadLeniently()
    {
        Assert.Equal((3, OutcomeType.Draw, true), QVJsonObject.Create<Meta>("{\"level\":\"3\",\"OUTCOME\":\"draw\",\"Flag\":1,}") is { } m ? (m.Level, m.Outcome, m.Flag) : default);
        Assert.Equal(4, QVJsonObject.Create<Meta>("")!.Level);
        Assert.Equal(4, QVJsonObject.Create<Meta>("null")!.Level);
        Assert.Null(QVJsonObject.Create<Meta>("{\"Level\":"));
    }
}
