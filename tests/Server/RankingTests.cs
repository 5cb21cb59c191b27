using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

public sealed class RankingTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-ranking-").FullName;
    private readonly World world;

    public RankingTests() => world = new World(new ServerOptions { Data = folder });

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
        game.Dispose();
    }

    [Fact]
    public void Trophies_decide_the_place()
    {
        foreach (var (id, trophies, seen) in (ReadOnlySpan<(int, int, int)>)[(1, 900, 1), (2, 1000, 2), (3, 95, 3), (4, 900, 9)])
            world.Save(id, new QVUser { Id = id, Trophy = trophies, HighestTrophy = 5000, Name = " Trophy=\"7", LastHeartBeatDate = new DateTime(2026, 3, seen), CreationDate = new DateTime(2026, 3, (seen + 1) / 2, 18, 0, 0) });
        // Somebody who has just come has neither.
        world.Save(12, new QVUser { Id = 12 });
        Assert.Equal((5, 1), world.Ranking(900));
        Assert.Equal((5, 3), world.Ranking(95));
        Assert.Equal((5, 0), world.Ranking(1000));
        world.Save(5, new QVUser { Id = 5, Trophy = 950, AllianceMembership = AllianceMembership.Starbase });
        // The captain of a mission takes no part.
        world.Save(6, new QVUser { Id = 6, Trophy = -1 });
        Assert.Equal([1, 4, 3, 12], world.Best(nameof(QVUser.Trophy), 1, 9));
        Assert.Equal(2, world.PlayersSeenSince(new DateTime(2026, 3, 3)));
        Assert.Equal(2, world.PlayersBornOn(new DateTime(2026, 3, 1, 23, 0, 0)));
    }
}
