using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

public sealed class RankingTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly string folder = Directory.CreateTempSubdirectory("quorvane-ranking-").FullName;
    private World world;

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
        foreach (var (id, trophies, seen) in (ReadOnlySpan<(int, int, int)>)
        [
            (1, 900, 1), (2, 1000, 2), (3, 95, 3), (4, 900, 9)
        ])
            world.Save(id, new QVUser
            {
                Id = id, ShipDesignId = 1, Trophy = trophies, HighestTrophy = 5000, Name = " Trophy=\"7",
                LastHeartBeatDate = new DateTime(2026, 3, seen),
                CreationDate = new DateTime(2026, 3, (seen + 1) / 2, 18, 0, 0)
            });
        // Newcomers have neither, and those who left before they had a ship have no place.
        world.Save(12, new QVUser { Id = 12, ShipDesignId = 1 });
        world.Save(13, new QVUser { Id = 13, LastHeartBeatDate = new DateTime(2026, 3, 9) });
        Assert.Equal((5, 1), world.Ranking(900));
        Assert.Equal((5, 3), world.Ranking(95));
        Assert.Equal((5, 0), world.Ranking(1000));
        world.Save(5, new QVUser
        {
            Id = 5, ShipDesignId = 1, Trophy = 950, AllianceMembership = AllianceMembership.Starbase
        });
        // The captain of a mission takes no part.
        world.Save(6, new QVUser { Id = 6, ShipDesignId = 1, Trophy = -1 });
        Assert.Equal([1, 4, 3, 12], world.Best(1, 9));
        Assert.Equal(2, world.PlayersSeenSince(new DateTime(2026, 3, 3)));
        Assert.Equal(2, world.PlayersBornOn(new DateTime(2026, 3, 1, 23, 0, 0)));
    }

    [Fact]
    public void A_year_begins_at_zero_and_trophies_decide_between_equals()
    {
        Save(1, trophies: 100, score: 60);
        Save(2, trophies: 300, score: 0);
        Save(3, trophies: 200, score: 10);
        Assert.Equal([1, 3, 2], world.BestOfYear(0, 9));
        world.BeginYear();
        Assert.Equal([2, 3, 1], world.BestOfYear(0, 9));
        Save(1, trophies: 100, score: 65);
        Assert.Equal([1, 2, 3], world.BestOfYear(0, 9));

        // The next start recounts them, whatever a stranger's world has left, and so does the next year.
        world.Save(9, new QVUser { Id = 1 });
        world.Commit();
        world.Dispose();
        world = new World(new ServerOptions { Data = folder });
        Assert.Equal([1, 2, 3], world.BestOfYear(0, 9));
        world.BeginYear();
        Assert.Equal([2, 3, 1], world.BestOfYear(0, 9));
        Assert.Equal((65, 0, 10), (world.ScoreAtNewYear(1), world.ScoreAtNewYear(2), world.ScoreAtNewYear(3)));

        void Save(int id, int trophies, int score) =>
            world.Save(id, new QVUser { Id = id, ShipDesignId = 1, Trophy = trophies, ChampionshipScore = score });
    }
}
