using System.IO.Compression;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class FilmTests
{
    [Fact]
    public async Task The_film_that_players_see_exists_with_all_its_sounds()
    {
        var content = AppFiles.Folder("content");
        var name =
            XDocument.Load(Path.Combine(content, "world", "settings.xml")).Root!.Attribute("FeaturedVideoURL")!.Value;
        await using var file =
            new BrotliStream(File.OpenRead(Path.Combine(content, "world", name)), CompressionMode.Decompress);
        var film = await Film.Read(file, default);
        Assert.DoesNotContain(film.Sounds, sound => !File.Exists(Path.Combine(content, "builtin",
            sound.IsMusic ? "music" : "sounds", sound.IsMusic ? sound.Name + ".ogg" : sound.Name)));
    }
}
