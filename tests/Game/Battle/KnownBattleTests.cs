using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game.Tests;

/// <summary>
/// Battles whose course is known. A game and its server must calculate battles alike, so the rules in their steps
/// belong to a version: anybody who changes one hears of it here.
/// </summary>
public sealed class KnownBattleTests
{
    /// <summary>
    /// The game's version, and the checksum of its battles. If you change only how these are drawn, and no rule, write
    /// "" for the version: the test then reports the checksum.
    /// </summary>
    private const string Version = "1.5", Sum = "8EFF1EDAA71C3535";

    private const int Battles = 400, BattlesForActive = 60, BattlesForIdle = 10;

    /// <summary>What crew and modules can do in battles, and when.</summary>
    private static readonly Type[] Acts =
        [typeof(SpecialAbilityType), typeof(EnhancementType), typeof(CollectionTriggerType), typeof(ModuleType)];

    [Fact]
    public void Battles_run_as_their_version_says()
    {
        var sums = new ulong[Battles];
        Parallel.For(0, Battles, i => sums[i] = Fight(i));
        var all = new StepHash();
        foreach (var one in sums) all.Add("", (long)one);
        var sum = all.Value.ToString("X16", CultureInfo.InvariantCulture);

        var version = typeof(BattleFrameController).Assembly.GetName().Version!.ToString(2);
        var minVersion = AppFiles.ReadXml(Path.Combine(AppFiles.Folder("content"), "world", "settings.xml")).Root!
            .Attribute(nameof(Setting.MinimumVersion))?.Value;
        if ((version, minVersion, sum) == (Version, Version, Sum)) return;
        // A new value that does nothing yet changes the draws, but needs no new version.
        Everything_that_does_nothing_in_battles_is_listed();
        Assert.True(version != Version || sum == Sum,
            $"Battles end differently than in version {Version}: older games would show victories that the server counts as defeats. If you didn't mean to change a rule, one has changed by mistake. If you did, raise <Version> in Directory.Build.props and MinimumVersion in content/world/settings.xml, and run this test again.");
        Assert.True(version == minVersion,
            $"<Version> in Directory.Build.props is {version}, and MinimumVersion in content/world/settings.xml {minVersion}. Write the higher one in both, or older games will go on fighting by the old rules.");
        Assert.Fail(
            $"Version {version} has no known battles yet. At the top of tests/Game/Battle/KnownBattleTests.cs write Version = \"{version}\" and Sum = \"{sum}\".");
    }

    /// <summary>
    /// Whatever crew and modules can do must change a battle. The known ones then draw it often enough, and leave out
    /// what is <see cref="Lot.Idle"/>.
    /// </summary>
    [Fact]
    public void Everything_that_does_nothing_in_battles_is_listed()
    {
        var without = Acts.ToDictionary(static type => type, static type => Enumerable.Range(0, BattlesForActive)
            .Select(i => new Lazy<ulong>(() => Fight(i, (Enum)Enum.ToObject(type, 0)))).ToArray());
        var kinds = Acts.SelectMany(static type => Enum.GetValues(type).Cast<Enum>().Skip(1)).ToList();
        var idle = kinds.AsParallel().AsOrdered().Where(kind =>
            Enumerable.Range(0, Lot.Idle.Contains(kind) ? BattlesForIdle : BattlesForActive)
                .All(i => Fight(i, kind) == without[kind.GetType()][i].Value)).ToList();
        var (unknown, busy) = (Listed(idle.Except(Lot.Idle)), Listed(Lot.Idle.Except(idle)));
        Assert.True(unknown.Length == 0,
            $"{unknown} changes no battle. If it has nothing to do there, add it to Idle in tests/Game/Battle/Lot.cs: then it needs no new version. Otherwise it doesn't work yet, or {nameof(RandomFight)} never gives it a chance.");
        Assert.True(busy.Length == 0,
            $"{busy} does something in battles now: take it out of Idle in tests/Game/Battle/Lot.cs.");

        static string Listed(IEnumerable<Enum> kinds) =>
            string.Join(", ", kinds.Select(static kind => $"{kind.GetType().Name}.{kind}"));
    }

    /// <summary>A session belongs to its thread, so a battle is fought to its end there.</summary>
    private static ulong Fight(int number, Enum? everywhere = null)
    {
        using var fight = new RandomFight(number, everywhere);
        return fight.Fight();
    }
}
