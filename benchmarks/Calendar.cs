using System.Diagnostics;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane.Bench;

/// <summary>
/// The end of a month: 10,000 players in 500 fleets are paid within 5 s, and in that time no call waits longer
/// than 100 ms.
/// </summary>
internal sealed class Calendar : IBench
{
    private const int PlayerCount = 10_000, FleetCount = 500, MinPrizes = 1000, MaxPayTime = 5,
        MaxCallTime = 100;
    private static readonly DateTime BeforeFinals = new(2026, 3, 24, 12, 0, 0, DateTimeKind.Utc);

    public string Name => "calendar";
    public string Unit => "s";

    public double Run() => Measure().GetAwaiter().GetResult();

    private static async Task<double> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-bench-").FullName;
        try
        {
            await using var server =
                await GameServer.Start(new ServerOptions { Data = folder, Now = BeforeFinals, Tests = true });
            using var http = new HttpClient();
            await server.ActAs(0, Fill);
            var (drafted, atDraft) = await Pass(server, http, TimeSpan.FromDays(3));
            await server.ActAs(0, WinStars);
            var (paid, atEnd) = await Pass(server, http, TimeSpan.FromDays(6));
            var call = Math.Max(atDraft, atEnd);
            var prizes = await server.ActAs(0, static ask =>
                ask.World.Every<QVMessage>().Count(static message => message.ActivityType == ActivityType.Reward));
            Console.WriteLine(
                $"{drafted:0.00} s for the draft, {paid:0.00} s for {prizes} prizes; the longest call took {call:0} ms");
            if (prizes < MinPrizes) throw new LimitException($"Only {prizes} prizes were paid.");
            return paid < MaxPayTime && call < MaxCallTime ? paid : throw new LimitException("Too slow.");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static int Fill(Ask ask)
    {
        // In a real world players have met captains. The first look at one creates them all.
        _ = ask.World.Captains.Ranked;
        for (var fleet = 1; fleet <= FleetCount; fleet++)
            Fleets.Keep(ask, new QVAlliance { AllianceId = fleet, AllianceName = "Fleet " + fleet });
        for (var i = 0; i < PlayerCount; i++)
        {
            var id = ask.World.NextId<QVUser>();
            ask.World.Save(id, new QVUser
            {
                Id = id, Name = "Captain " + id, AllianceId = 1 + i % FleetCount,
                AllianceMembership = AllianceMembership.Ensign, Trophy = i, UserType = UserType.Unverified,
                LastHeartBeatDate = ask.Now, ShipDesignId = 1
            });
        }
        return 0;
    }

    /// <summary>A fleet without a star gets no prize, and the draft takes earlier stars away.</summary>
    private static int WinStars(Ask ask)
    {
        foreach (var fleet in ask.World.Every<QVAlliance>())
        {
            fleet.Score = 1;
            Fleets.Keep(ask, fleet);
        }
        return 0;
    }

    /// <summary>
    /// Measures how long the world is busy after its clock has jumped ahead, and how long the slowest call takes during
    /// that time.
    /// </summary>
    private static async Task<(double Seconds, double Call)> Pass(GameServer server, HttpClient http, TimeSpan time)
    {
        await http.GetStringAsync($"{server.Url}/TestService/MoveClock?seconds={time.TotalSeconds}");
        var (start, longest) = (Stopwatch.GetTimestamp(), 0.0);
        while (true)
        {
            var asked = Stopwatch.GetTimestamp();
            var isBusy = await server.ActAs(0, static ask => ask.World.NextReminder(ask.Now, canWait: false) != null
                || ask.World.NextReminder(ask.Now, canWait: true) != null);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            if (!isBusy) return (Stopwatch.GetElapsedTime(start).TotalSeconds, longest);
        }
    }
}
