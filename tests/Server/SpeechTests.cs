namespace Quorvane.Server.Tests;

public sealed class SpeechTests : IDisposable
{
    private static readonly string Recorded = new string('a', 32) + ".ogg", Other = new string('0', 31) + "1.ogg";

    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-speech-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_recording_is_preferred_and_any_other_line_has_its_own_babble()
    {
        foreach (var name in (string[])[Recorded, "babble1.ogg", "babble2.ogg"])
            File.WriteAllText(Path.Combine(folder, name), "");
        var files = new SpeechFiles(Directory.GetFiles(folder));
        Assert.Equal(Path.Combine(folder, Recorded), files.Find(Recorded));
        Assert.Equal(files.Find(Other), files.Find(Other));
        var all = Enumerable.Range(0, 64).Select(i => Path.GetFileName(files.Find($"{i:x8}{new string('0', 24)}.ogg")))
            .Distinct().Order();
        Assert.Equal(["babble1.ogg", "babble2.ogg"], all);
    }

    [Theory]
    [InlineData("babble1.ogg")]
    [InlineData("../babble1.ogg")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA.ogg")]
    [InlineData("aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa.ogg\n")]
    public void Only_the_digest_of_a_line_finds_a_sound_file(string name)
    {
        File.WriteAllText(Path.Combine(folder, "babble1.ogg"), "");
        Assert.Null(new SpeechFiles(Directory.GetFiles(folder)).Find(name));
    }
}
