using System.IO.Compression;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class FilmTests
{
    private const int Rate = 10, Count = 100;

    [Fact]
    public void Pictures_and_sounds_are_on_time_and_wait_for_data_still_on_its_way()
    {
        using var game = new TestGame();
        using var sent = new ManualResetEventSlim();
        using var web = new WebStub(_ =>
        {
            sent.Wait();
            return new WebAnswer("", File: Make());
        });
        ServerAddress.Current = web.Url;
        var player = Open();
        player.Prepare("a.film", static () => Assert.Fail("It can be played."));
        player.Play();
        game.Frames(100);
        Assert.Equal((false, 0), (player.IsPlaying, player.Position));

        sent.Set();
        game.Until(() => player.IsPlaying);
        var heard = ((SilentSound)SoundPlayer.Current.Device).Played;
        game.Until(() =>
        {
            var picture = player.Get<Image>()!.Sprite!.Texture!.Pixels!.Data[1].G;
            Assert.InRange(player.Position * Rate - picture, 0, 1.001);
            Assert.Equal(picture >= 50, heard.Contains("Click.ogg"));
            return player.Position >= player.Length;
        }, frame: 0.03);
        Assert.Equal(Count / Rate, player.Length);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut off")]
    [InlineData("a web page")]
    [InlineData("not among the game's files")]
    public void A_missing_or_incomplete_film_is_reported_once(string trouble)
    {
        using var game = new TestGame();
        using var web = new WebStub(call => trouble switch
        {
            "not among the game's files" when call.Path == "/a.film" => new WebAnswer("", File: Make()),
            "cut off" => new WebAnswer("", File: Make()[..^20]),
            "a web page" => "<html>Welcome to our hotel!</html>",
            _ => new WebAnswer("", 404),
        });
        ServerAddress.Current = web.Url;
        var (player, failures) = (Open(), 0);
        player.Prepare(web.Url + (trouble.StartsWith("not", StringComparison.Ordinal) ? "/a.film" : "/assets/a.film"),
            () => failures++);
        player.Play();
        game.Until(() => failures > 0, frame: 0.05);
        game.Frames(20);
        Assert.Equal(1, failures);
    }

    private static FilmPlayer Open()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        return new SceneObject("Film", canvas.Object).Add<Image>().Object.Add<FilmPlayer>();
    }

    /// <summary>Each picture has its number as its colour.</summary>
    private static byte[] Make()
    {
        using var file = new MemoryStream();
        using (var packed = new BrotliStream(file, CompressionLevel.Fastest))
        {
            new Film(4, 2, Rate, Count, [new(50, "Click.ogg")]).Write(packed);
            for (var i = 0; i < Count; i++) packed.Write(Enumerable.Repeat((byte)i, 24).ToArray());
        }
        return file.ToArray();
    }
}
