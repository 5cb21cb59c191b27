using System.Text.Json;
using System.Xml;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class JsonTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    public sealed class Sample : Jsonable
    {
        public string? Name { get; set; }
        public double Size { get; set; } = 1;
        public OutcomeType Outcome { get; set; } = OutcomeType.AttackerWon;
        public ActivityType Activity { get; set; } = ActivityType.Replay;
        public DateTime Date { get; set; } = new(2026, 3, 5, 14, 7, 9, 500, DateTimeKind.Utc);
        public Dictionary<int, int>? Draws { get; set; }
    }

    public sealed class SdkSample : Sdk.Jsonable
    {
        public string? Name { get; set; }
        public int Number { get; set; }
    }

    [Fact]
    public void Json_for_the_server_has_only_one_form()
    {
        var sample = new Sample { Name = "a \"b\" <é> 🚀\n+", Draws = new() { [7] = 2 } };
        const string text = """{"Name":"a \"b\" <é> 🚀\n+","Size":1.0,"Outcome":1,"Activity":"Replay","Date":"2026-03-05T14:07:09.5Z","Draws":{"7":2}}""";
        Assert.Equal(text, sample.ToJson());
        Assert.Equal(text, Jsonable.FromJson<Sample>(text).ToJson());
        Assert.Contains("\"Name\":null", new Sample().ToJson());
        Assert.Equal("""{"Number":0}""", new SdkSample().ToJson());
        Assert.Null(Sdk.Jsonable.FromJson<SdkSample>(""));
        Assert.ThrowsAny<JsonException>(() => Jsonable.FromJson<Sample>("{"));
    }

    [Theory]
    [InlineData("<a/>", """{"a":null}""")]
    [InlineData("<a b=\"1\">t<c>x</c><c>y</c></a>", """{"a":{"@b":"1","c":["x","y"],"#text":"t"}}""")]
    [InlineData("<a><c/><c>y</c><c/></a>", """{"a":{"c":[null,"y",null]}}""")]
    [InlineData("<?xml version=\"1.0\" encoding=\"utf-8\"?><a>t</a>",
        """{"?xml":{"@version":"1.0","@encoding":"utf-8"},"a":"t"}""")]
    public void Xml_becomes_json(string xml, string json) => Assert.Equal(json, Jsonable.XmlToJson(xml));

    [Fact]
    public void Endless_nesting_is_refused() =>
        Assert.Throws<XmlException>(() => Jsonable.XmlToJson(string.Concat(Enumerable.Repeat("<a>", 90000))
            + string.Concat(Enumerable.Repeat("</a>", 90000))));

    [Fact]
    public void Records_are_flattened_to_form_data()
    {
        var pairs = new
        {
            a = new { b = 1 }, c = new object[] { true, "x" }, none = (string?)null,
            date = new DateTime(2026, 3, 5, 0, 0, 0, DateTimeKind.Utc)
        }.ToKeyValue()!;
        Assert.Equal(["a.b=1", "c[0]=True", "c[1]=x", "date=2026-03-05T00:00:00.0000000Z"],
            pairs.Select(p => $"{p.Key}={p.Value}"));
        Assert.Equal("a+b=x%26y~%C3%A9", new Dictionary<string, string> { ["a b"] = "x&y~é" }.ToFormData());
        Assert.Null(new { }.ToKeyValue());
        Assert.Empty(new { a = (string?)null }.ToKeyValue()!);
        Assert.ThrowsAny<ArgumentException>(() => "text".ToKeyValue());
    }

    [Fact]
    public void Numbers_read_the_same_everywhere()
    {
        Assert.Equal((42, 255u, 1234.5),
            (SafeParse.IntParse(" 42 "), SafeParse.UInt32Parse("ff"), SafeParse.DoubleParse("1,234.5")));
        Assert.Throws<FormatException>(() => SafeParse.UInt32Parse("0xff"));
        Assert.Throws<FormatException>(() => SafeParse.IntParse(""));
    }

    [Fact]
    public void Requests_write_their_defaults()
    {
        Assert.Equal("""{"includeDonationMessages":true,"skip":0,"take":20,"AccessToken":"00000000-0000-0000-0000-000000000000"}""",
            new ListFleetMessagesApi().ToJson());
        Assert.Equal("""{"ErrorCode":0,"ErrorMessage":""}""", new BaseResponseApi().ToJson());
        Assert.Contains("\"PingPongInfo\":{\"Number\":0}", new HeartbeatRequestApi { PingPongInfo = new() }.ToJson());
        Assert.Contains("\"PingPongInfo\":null", new HeartbeatRequestApi().ToJson());
    }

    [Fact]
    public void Battle_uploads_are_encrypted()
    {
        var upload =
            new BattleReportRequestApi { battleReport = new() { lastFrame = 7 }, manualCommands = "1|2", z = "9" };
        Assert.Contains("\"battleReport\":{\"a\":null,", upload.ToJsonBase());
        Assert.Equal(upload.ToJsonBase(), BattleReportRequestApi.FromJson(upload.ToJson()).ToJsonBase());
        Assert.Equal(upload.ToJsonBase(),
            BattleReportRequestApi.FromJsonNonEncrypted64(upload.ToJsonNonEncrypted64()).ToJsonBase());
        Assert.ThrowsAny<FormatException>(() => BattleReportRequestApi.FromJson(upload.ToJsonNonEncrypted64()));
        Assert.Equal(7, IAPPayload.FromJson(new IAPPayload { userId = 7 }.ToJson()).userId);
    }
}
