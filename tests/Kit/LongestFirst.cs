using Xunit.Abstractions;

namespace Quorvane.Kit;

/// <summary>
/// Starts the longest classes first: tests that run in parallel take as long as the one that ends last.
/// </summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    private static readonly string[] Long =
    [
        "GreedTests", "NonsenseTests", "MarketTests", "LessonTests", "LessonRoadTests", "StoreTests", "MapTests",
        "StartupTests", "EarlyLessonTests", "BattleSceneTests", "WarTests", "ScenarioTests"
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderByDescending(static collection => Array.Exists(Long,
            name => collection.DisplayName.EndsWith("." + name, StringComparison.Ordinal)));
}
