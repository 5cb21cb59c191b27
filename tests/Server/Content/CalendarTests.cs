using System.Globalization;
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>Seasons and challenges follow from the date, for as long as anybody plays.</summary>
public sealed class CalendarTests : IDisposable
{
    private static readonly DateTime First = new(2026, 1, 1, 0, 0, 1, DateTimeKind.Utc);

    private readonly TestGame game = new();

    public CalendarTests() => _ = new WorldDesigns(Path.Combine(AppFiles.Folder("content"), "world"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void Something_of_each_kind_runs_at_every_moment()
    {
        var (before, changes) = (new Dictionary<ChallengeType, int>(), new HashSet<(ChallengeType, DayOfWeek)>());
        for (var moment = 0; moment < 1461 * 2; moment++)
        {
            game.Clock.SetDate(First.AddHours(moment * 12));
            var season = SeasonManager.CurrentActiveSeasonDesign;
            Assert.NotNull(season);
            Assert.NotNull(SeasonManager.NextSeasonDesign);
            Assert.Equal(28, (season.EndDate - season.FromDate).TotalDays);
            Assert.Equal(season.EndDate, SeasonManager.NextSeasonDesign!.FromDate);
            foreach (var kind in new[] { ChallengeType.AI, ChallengeType.ShipChallenge, ChallengeType.WarGame })
            {
                var all = ChallengeManager.GetChallengeDesigns()
                    .Where(design => design.ChallengeType == kind && design is { IsActive: true, IsExpired: false })
                    .ToList();
                // Of two at once only the first could be joined.
                Assert.True(all.Count == 1,
                    $"On {game.Clock.Utc:yyyy-MM-dd} these run as {kind}: {string.Join(", ", all.Select(static design => design.ChallengeDesignId))}");
                var running = all[0];
                if (before.TryGetValue(kind, out var last) && last != running.ChallengeDesignId)
                {
                    Assert.Equal(game.Clock.Utc.Date, running.StartDate);
                    changes.Add((kind, running.StartDate.DayOfWeek));
                }
                before[kind] = running.ChallengeDesignId;
            }
        }
        Assert.Equal([(ChallengeType.AI, DayOfWeek.Monday), (ChallengeType.ShipChallenge,
            DayOfWeek.Thursday), (ChallengeType.WarGame, DayOfWeek.Saturday)], changes.Order());
    }

    /// <summary>What never ends is written as 2090.</summary>
    [Fact]
    public void Nothing_in_the_world_ends_for_decades() =>
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(AppFiles.Folder("content"), "world"), "*.xml",
            SearchOption.AllDirectories)
            .SelectMany(static file => File.ReadLines(file).Where(static line => Regex.IsMatch(line, @"""20[3-8]\d-"))
                .Select(line => $"{Path.GetFileName(file)}: {line}")));

    [Theory]
    [InlineData("2026-01-25T23:59:59", 1, "2025-12-29")]
    [InlineData("2026-01-26T00:00:01", 24001, "2026-01-26")]
    [InlineData("2026-03-23T00:00:01", 1, "2026-03-23")]
    public void Seasons_repeat(string now, int season, string from)
    {
        game.Clock.SetDate(DateTime.Parse(now, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal((season, from), (SeasonManager.CurrentActiveSeasonDesign!.SeasonDesignId,
            SeasonManager.CurrentActiveSeasonDesign.FromDate.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)));
    }

    [Theory]
    [InlineData(7, "2026-01-11T00:00:00", TournamentPhase.Preseason)]
    [InlineData(7, "2026-01-11T00:00:01", TournamentPhase.Drafting)]
    [InlineData(7, "2026-01-25T00:00:00", TournamentPhase.Qualify)]
    [InlineData(7, "2026-01-25T00:00:01", TournamentPhase.Finals)]
    [InlineData(0, "2026-12-26T00:00:00", TournamentPhase.Finals)]
    [InlineData(10, "2026-02-04T12:00:00", TournamentPhase.Preseason)]
    [InlineData(10, "2026-02-05T12:00:00", TournamentPhase.Drafting)]
    public void Each_month_ends_with_finals(int days, string now, TournamentPhase phase)
    {
        SettingsManager.Instance.settings.TournamentFinalDuration = days;
        game.Clock.SetDate(DateTime.Parse(now, System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal((phase, days != 0 && phase == TournamentPhase.Finals),
            (TournamentManager.CalculateCurrentPhase(), TournamentManager.IsLastTournamentPhase));
    }
}
