namespace Quorvane.Game;

/// <summary>
/// Research, and all calls about it. The server uses the same methods for the player whose call it answers.
/// </summary>
public partial class ResearchManager : SingletonManager<ResearchManager>
{
    private const int PlayerMask = 1, StarbaseMask = 2;

    public static ResearchDesign? GetResearchDesignById(int id) => DesignTables.ResearchDesigns.Find(id);
    public static List<ResearchDesign> GetResearchDesigns() =>
        [.. DesignTables.ResearchDesigns.All.OrderBy(static design => design.ResearchDesignType)
            .ThenBy(static design => design.RequiredLabLevel)];

    /// <summary>Says which research opens something: the first one of its type.</summary>
    public static string Wanted(ResearchDesignType type)
    {
        var first = GetResearchDesigns().Where(design => design.ResearchDesignType == type)
            .MinBy(static design => design.Level);
        return "{0} Research is required".Filled($"<color=yellow>{first?.ResearchName}</color>");
    }

    public static QVResearch? GetResearch(int researchDesignId) => Designs.Find<QVResearch>(researchDesignId);
    public static List<QVResearch> GetAllResearches() => [.. Designs.All<QVResearch>()];

    /// <summary>Unlike <see cref="QVResearch.IsCompleted"/>, false for 0, which stands for no research.</summary>
    public static bool HasCompletedResearch(int researchDesignId) =>
        GetResearch(researchDesignId)?.ResearchState == ResearchState.Completed;

    /// <summary>Research that has ended by itself since a date.</summary>
    public static IEnumerable<ResearchDesign> CompletedSince(DateTime date) =>
        from research in Designs.All<QVResearch>()
        let design = research.ResearchDesign
        where design != null && research.ResearchState == ResearchState.Completed
        let end = research.ResearchStartDate.AddSeconds(design.ResearchTime)
        where end > date && end <= SharedManager.CurrentTime()
        select design;

    public static int GetTotalCompletedResearch() => Completed(static _ => true).Count();

    /// <summary>The player's completed research of a type that has the highest level.</summary>
    public static QVResearch? GetHighestCompletedResearchOfType(ResearchDesignType type) =>
        Completed(design => design.ResearchDesignType == type).MaxBy(static research => research.ResearchDesign!.Level);

    /// <summary>The last research that the player has completed in a line.</summary>
    public static QVResearch? GetHighestCompletedResearchOfSameRootDesignId(int rootResearchDesignId) =>
        Completed(design => design.RootResearchDesignId == rootResearchDesignId)
            .MaxBy(static research => research.ResearchDesignId);

    /// <summary>The research under way.</summary>
    /// <param name="getFirstResearchIfNull">
    /// Whether to return other research that isn't completed if none is under way.
    /// </param>
    public static QVResearch? GetCurrentResearch(bool getFirstResearchIfNull = false) =>
        Designs.All<QVResearch>().FirstOrDefault(static research => research.ResearchState == ResearchState.Researching)
        ?? (getFirstResearchIfNull ? GetFirstUncompletedResearch() : null);

    /// <summary>The reason why the laboratory can't begin more research.</summary>
    public static string? ResearchObstacle => GetCurrentResearch() == null
        ? null
        : "There is currently a research in progress. Try again later once the research is completed.";

    /// <summary>The reason why an item can't speed research up.</summary>
    public static string? SpeedUpObstacle =>
        GetCurrentResearch() != null ? null : "You are not currently researching anything!";

    public static QVResearch? GetFirstUncompletedResearch() =>
        Designs.All<QVResearch>().FirstOrDefault(static research => research.ResearchState != ResearchState.Completed);

    /// <summary>Whether a laboratory of this level can begin the research.</summary>
    public static bool AvailableForResearch(ResearchDesign researchDesign, int currentLabLevel) =>
        (researchDesign.AvailabilityMask & (CurrentPlayer.Instance.IsAtStarbase ? StarbaseMask : PlayerMask)) != 0
        && currentLabLevel >= researchDesign.RequiredLabLevel
        && !HasCompletedResearch(researchDesign.ResearchDesignId)
        && QVResearch.IsCompleted(researchDesign.RequiredResearchDesignId) && HasRequiredItem(researchDesign);

    /// <summary>Whether the ship has the item that the research needs, if any. The item stays aboard.</summary>
    public static bool HasRequiredItem(ResearchDesign researchDesign) => researchDesign.RequiredItemDesignId == 0
        || CurrentPlayer.Instance.Item(researchDesign.RequiredItemDesignId) is { Quantity: > 0 };

    /// <summary>The number of rooms that can be under construction at once.</summary>
    public static int GetMaxConstructionLimit() =>
        Completed(static design => design.ResearchDesignType == ResearchDesignType.ConcurrentConstruction)
            .Select(static research => research.ResearchDesign!.Argument)
            .Append(CurrentPlayer.Instance.IsAtStarbase ? 1 : 2).Max();

    private static IEnumerable<QVResearch> Completed(Predicate<ResearchDesign> wanted) => Designs.All<QVResearch>()
        .Where(research => research.ResearchState == ResearchState.Completed && research.ResearchDesign is { } design
            && wanted(design));
}
