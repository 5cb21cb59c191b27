using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Challenges: the current ones, the ladders that players climb by winning, and all calls about them.
/// </summary>
public partial class ChallengeManager : SingletonManager<ChallengeManager>
{
    public const int NoRank = -1;

    /// <summary>Used in place of a number of players that can't be read.</summary>
    private const int ManyUsers = 1000;

    /// <summary>The players' places on the ladders, by challenge and entry.</summary>
    public Dictionary<int, Dictionary<int, UserChallengeLadder>> userChallengeLaddersDict { get; } = [];

    /// <summary>The time at which each challenge's ladder was last fetched, for the panel that shows it.</summary>
    public Dictionary<int, DateTime> lastUserChallengeUpdateDatesDict { get; } = [];

    /// <summary>The player's rank in each challenge, and the number of players with one.</summary>
    public Dictionary<int, int> challengeRankDict { get; } = [];
    public Dictionary<int, int> challengeTotalUsersDict { get; } = [];

    public static List<ChallengeDesign> AvailableChallenges =>
        GetChallengeDesigns().FindAll(static design => design.IsAvailable);
    public static List<ChallengeDesign> AvailableVisibleChallenges =>
        GetChallengeDesigns().FindAll(static design => design.IsVisible);
    public static List<ChallengeDesign> AvailableActiveChallenges =>
        GetChallengeDesigns().FindAll(static design => design is { IsActive: true, IsVisible: true });

    public static bool HasVisible(ChallengeType type) =>
        AvailableVisibleChallenges.Exists(design => design.ChallengeType == type);

    /// <summary>The number of rewards from a finished challenge that the player can collect.</summary>
    public static int RewardsToCollect => CurrentPlayer.Instance.User is { } user
        && GetChallengeDesignById(user.ChallengeDesignId) is { } joined && joined.IsOverFor(user)
        ? Math.Max(0, user.ChallengeWins - user.ChallengeWinsPaid) : 0;

    public static List<ChallengeDesign> GetChallengeDesigns() => [.. DesignTables.ChallengeDesigns.All];
    public static List<ChallengeDesign> GetActiveGalaxyMapChallengeDesigns() =>
        AvailableChallenges.FindAll(static design => design.ChallengeType == ChallengeType.GalaxyMap);
    public static ChallengeDesign? GetChallengeDesignById(int id) => DesignTables.ChallengeDesigns.Find(id);

    /// <summary>
    /// Whether a challenge that leads to this achievement was completed. The player's wins are from the last challenge
    /// joined.
    /// </summary>
    public static bool AchievementSync(int achievementId) => GetChallengeDesigns()
        .Exists(design => achievementId > 0 && design.RootAchievementDesignId == achievementId
            && design.ChallengeType != ChallengeType.GalaxyMap && CurrentPlayer.Instance.User is { } user
            && user.LastChallengeDesignId == design.ChallengeDesignId
            && user.ChallengeWins >= design.ChallengeScoringArgument);

    /// <summary>Fetches the ladder of a challenge, and the player's place on it.</summary>
    public void DownloadUserChallengeLadders(int challengeDesignId, Action<QVServerMessage?>? endAction)
    {
        userChallengeLaddersDict.GetValueOrDefault(challengeDesignId)?.Clear();
        Call("/ChallengeService/ListChallengeLadder", "ListChallengeLadder")
            .With("challengeDesignId", challengeDesignId).Token().Retry(times: 1)
            .Root(value =>
            {
                if (value("Rank") is { } rank) challengeRankDict[challengeDesignId] = Number(rank, NoRank);
                if (value("TotalUsers") is { } total)
                    challengeTotalUsersDict[challengeDesignId] = Number(total, ManyUsers);
            })
            .ReadList<UserChallengeLadder>("UserChallengeLadders",
                ladder => ladder.ForEach(ParseUserChallengeLadder))
            .Then(() => lastUserChallengeUpdateDatesDict[challengeDesignId] = Clock.Current.MonotonicUtc)
            .Send(endAction);
    }

    public void ParseUserChallengeLadder(UserChallengeLadder entry)
    {
        if (!userChallengeLaddersDict.TryGetValue(entry.ChallengeDesignId, out var ladder))
        {
            ladder = [];
            userChallengeLaddersDict[entry.ChallengeDesignId] = ladder;
        }
        ladder[entry.UserChallengeLadderId] = entry;
    }

    /// <summary>Forgets everything, since another player may log in next.</summary>
    public override void ClearData()
    {
        userChallengeLaddersDict.Clear();
        lastUserChallengeUpdateDatesDict.Clear();
        challengeRankDict.Clear();
        challengeTotalUsersDict.Clear();
    }

    private static int Number(string text, int otherwise) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : otherwise;
}
