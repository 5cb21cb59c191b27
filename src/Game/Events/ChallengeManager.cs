namespace Quorvane.Game;

/// <summary>Ladders that players climb by winning.</summary>
public partial class ChallengeManager : SingletonManager<ChallengeManager>
{
    /// <summary>Who stands where, by challenge and entry.</summary>
    public Dictionary<int, Dictionary<int, UserChallengeLadder>> userChallengeLaddersDict { get; } = [];

    public static ChallengeDesign? GetChallengeDesignById(int id) => DesignTables.ChallengeDesigns.Find(id);

    public void ParseUserChallengeLadder(UserChallengeLadder entry)
    {
        if (!userChallengeLaddersDict.TryGetValue(entry.ChallengeDesignId, out var ladder)) userChallengeLaddersDict[entry.ChallengeDesignId] = ladder = [];
        ladder[entry.UserChallengeLadderId] = entry;
    }
}
