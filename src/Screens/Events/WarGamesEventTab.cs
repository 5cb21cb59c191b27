/*
 * Lists the war games and shows ladder, rewards and join state of the chosen one. Whenever the
 * page is enabled, UpdateWarGamesUI rebuilds the choices and selects the first. ChallengeSelected
 * then has GetChallengeLadder reuse the stored ladder or ask the server; unless the request fails,
 * both ways lead to LocalChallengeLadderUpdate, which draws the rows and derives rank, rewards and
 * buttons from them. Ladders, ranks and player counts are held by ChallengeManager under the
 * game's design id, so choosing another game doesn't discard them.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>War games: the ones that run, their ladder, what the player's place brings, and the next attempt.</summary>
public sealed partial class WarGamesEventTab : EventPage
{
    private const string Unknown = "???";

    public OpacityGroup eventsContainer = null!;
    public ScrollArea ladderScroller = null!;
    public Label titleText = null!;
    public Label descriptionText = null!;
    public Label scoreHeaderText = null!;
    public Label infoTitleText = null!;
    public SceneObject rewardPanel = null!;
    public SceneObject rewardList = null!;
    public RequirementsPanel requirementsPanel = null!;
    public Label attemptsText = null!;
    public Button joinButton = null!;
    public Image joinIcon = null!;
    public SceneObject feeIcon = null!;
    public Label joinText = null!;

    /// <summary>
    /// Null until a game has been chosen. LocalChallengeLadderUpdate compares against it to ignore
    /// calls about other games.
    /// </summary>
    private ChallengeDesign? selectedChallenge;
    /// <summary>
    /// Taken from the player's entry when the ladder is drawn. After a new choice it is still the
    /// former game's number until then, which is why the join button is off during a request.
    /// </summary>
    private int currentAttempts;

    private static ChallengeManager Challenges => ChallengeManager.Instance;

    public override ChallengeType? Kind => ChallengeType.WarGame;
    public override bool HasEvent => ChallengeManager.HasVisible(ChallengeType.WarGame);

    protected override void OnEnabled() => UpdateWarGamesUI();

    /// <summary>Running games come first; finished ones can be looked at for a few days.</summary>
    private void UpdateWarGamesUI()
    {
        // False sorts before true, which puts running games first; within each group the earliest
        // start leads.
        var games = ChallengeManager.AvailableVisibleChallenges.Where(static design =>
                design.ChallengeType == ChallengeType.WarGame)
            .OrderBy(static design => design.IsExpired).ThenBy(static design => design.StartDate).ToList();
        eventsContainer.Object.DestroyChildren();
        var choices = games.ConvertAll(_ =>
            Templates.Current.Get("Cells/GameChoice").Make<WarGamesEventSelection>(eventsContainer.Object));
        for (var i = 0; i < games.Count; i++)
        {
            // Copied into locals of this pass because the callbacks run later, when the shared i
            // has moved on.
            var game = games[i];
            var choice = choices[i];
            // The second callback redraws the ladder when the game ends, so that the join button
            // and the rewards match the finished state.
            choice.InitializeWarGameEvent(game, () => ChallengeSelected(game, choice),
                () => LocalChallengeLadderUpdate(game));
        }
        if (games.Count > 0) ChallengeSelected(games[0], choices[0]);
    }

    private void ChallengeSelected(ChallengeDesign game, WarGamesEventSelection chosen)
    {
        foreach (var choice in eventsContainer.Object.GetAll<WarGamesEventSelection>())
            choice.ToggleButtonState(choice != chosen);
        // Must precede GetChallengeLadder, as LocalChallengeLadderUpdate returns at once for a
        // game that isn't the selected one.
        selectedChallenge = game;
        titleText.Text = game.Name;
        descriptionText.Text = game.Description;
        scoreHeaderText.Text = string.IsNullOrWhiteSpace(game.ScoreTitle) ? "Score".Translate() : game.ScoreTitle;
        GetChallengeLadder(game);
    }

    /// <summary>Shows a game's ladder. The server is asked for it at most once in a while.</summary>
    private void GetChallengeLadder(ChallengeDesign game)
    {
        // With an interval of 60 seconds, a ladder updated 40 seconds ago is reused and one
        // updated 61 seconds ago is requested again. A game without a stored time is requested
        // too.
        if (Challenges.lastUserChallengeUpdateDatesDict.TryGetValue(game.ChallengeDesignId, out var last)
            && last.AddSeconds(FeatureManager.challengeLadderUpdateInterval) >= Clock.Current.MonotonicUtc)
        {
            LocalChallengeLadderUpdate(game);
            return;
        }
        // These texts are still about the game that was chosen before.
        joinButton.Interactable = false;
        attemptsText.Text = "";
        // Keeps the player from choosing another game while the request runs;
        // ChallengeLadderUpdated allows it again.
        eventsContainer.CatchesPointer = false;
        ladderScroller.Get<OpacityGroup>()!.Alpha = 0;
        Challenges.DownloadUserChallengeLadders(game.ChallengeDesignId, error => ChallengeLadderUpdated(game, error));
    }

    private void ChallengeLadderUpdated(ChallengeDesign game, QVServerMessage? error)
    {
        // Undone before the error is looked at, so the list and the ladder come back after a
        // failure as well.
        eventsContainer.CatchesPointer = true;
        ladderScroller.Get<OpacityGroup>()!.Alpha = 1;
        if (error == null)
        {
            LocalChallengeLadderUpdate(game);
            return;
        }
        // Each game can be chosen again, which repeats the request.
        foreach (var choice in eventsContainer.Object.GetAll<WarGamesEventSelection>())
            choice.ToggleButtonState(selectable: true);
        AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true);
    }

    private void LocalChallengeLadderUpdate(ChallengeDesign game)
    {
        // The timer of each listed game can call this, also for one that is not chosen.
        if (game != selectedChallenge) return;
        var player = UserManager.Instance.user;
        // A game without a stored ladder gives an empty list. ToList makes a new list, so the
        // entry added below doesn't get into the stored ladder.
        var entries =
            Challenges.userChallengeLaddersDict.GetValueOrDefault(game.ChallengeDesignId)?.Values.ToList() ?? [];
        var own = entries.Find(entry => entry.UserId == player.Id);
        // In a finished game the player gets no such entry: own stays null, no row is highlighted,
        // and UpdateCurrentRewards says that there are no rewards.
        if (own == null && !game.IsExpired)
        {
            // The player stands last among those without a score.
            own = new UserChallengeLadder
            {
                UserId = player.Id, Username = player.ShownName, ChallengeDesignId = game.ChallengeDesignId,
                CompleteDate = game.EndDate.AddDays(10), Score = UserChallengeLadder.NoScore
            };
            entries.Add(own);
        }
        currentAttempts = own?.NumberOfAttempts ?? 0;
        ladderScroller.ContentObject.DestroyChildren();
        var place = 0;
        var rank = ChallengeManager.NoRank;
        SceneObject? ownRow = null;
        foreach (var entry in game.Order(entries, static entry => entry.Score, static entry => entry.CompleteDate))
        {
            place++;
            var row = Templates.Current.Get("Cells/LadderRow")
                .Make<WarGamesEventLadderSelection>(ladderScroller.ContentObject);
            if (entry != own)
            {
                // With a LastExactRank of 10, the 4th row shows 4 and the 14th shows 10+.
                row.SetData(place <= game.LastExactRank ? Text(place) : Text(game.LastExactRank) + "+", entry.Username,
                    entry.DisplayedScoreString, highlighted: false);
                continue;
            }
            // OwnRank reads the stored rank, so it has to run before the next line replaces it.
            // RewardInfoButtonClicked later takes the new value from there.
            rank = OwnRank(game, place);
            Challenges.challengeRankDict[game.ChallengeDesignId] = rank;
            var isRanked = rank != ChallengeManager.NoRank;
            row.SetData(isRanked ? Text(rank) : Unknown, entry.Username,
                isRanked ? entry.DisplayedScoreString : Unknown, highlighted: true);
            ownRow = row.Object;
        }
        UpdateCurrentRewards(game, rank, own);
        CheckButtonStates(game);
        ScrollToCurrentRankOnLeaderboard(ownRow);
    }

    /// <summary>
    /// Places with rewards of their own are counted in the list; the server sends those below.
    /// </summary>
    private static int OwnRank(ChallengeDesign game, int place)
    {
        // Suppose LastExactRank is 10 and the stored rank 57. Place 4 in the list gives 4, and
        // place 14 gives 57. With a stored rank of 8, place 14 gives NoRank, since the two
        // contradict each other. A stored rank below 1 gives NoRank whatever the place.
        var rank = Challenges.challengeRankDict.GetValueOrDefault(game.ChallengeDesignId, ChallengeManager.NoRank);
        if (rank < 1) return ChallengeManager.NoRank;
        if (place <= game.LastExactRank) return place;
        return rank > game.LastExactRank ? rank : ChallengeManager.NoRank;
    }

    private void UpdateCurrentRewards(ChallengeDesign game, int rank, UserChallengeLadder? entry)
    {
        rewardList.DestroyChildren();
        // Without an entry there is nothing to win; with one, but unmet requirements, the title
        // heads the requirements that CheckButtonStates shows instead of the rewards.
        if (entry == null || !game.RequirementsMet)
        {
            infoTitleText.Text = entry == null ? "No Rewards Available".Translate() : "Requirements".Translate();
            return;
        }
        // Counts as one player if no number is stored.
        var total = Challenges.challengeTotalUsersDict.GetValueOrDefault(game.ChallengeDesignId, defaultValue: 1);
        var band = game.BandOf(rank, total);
        var isRanked = rank != ChallengeManager.NoRank;
        var head = isRanked ? "Current Reward" : "Lowest Reward";
        // Overrides both headings above: rewards that have been sent matter more than the rank.
        if (!string.IsNullOrWhiteSpace(entry.RewardString)) head = "Rewards Sent To Inbox";
        var places = isRanked && band != null
            ? $"{"Rank".Translate()} {RankBands.Places(game, band, total)}"
            : "Unranked".Translate();
        infoTitleText.Text = $"{head.Translate()} (<color=white>{places}</color>)";
        // Does not depend on isRanked: an unranked player also sees rewards if BandOf returns a
        // band for NoRank, under the heading Lowest Reward.
        if (band != null) RewardCell.Fill(rewardList, band.Rewards, cell: "Cells/LargeRewardCell");
    }

    /// <summary>
    /// Scrolls to the player's own place, otherwise to the first one: the previous ladder may have been scrolled
    /// elsewhere.
    /// </summary>
    private void ScrollToCurrentRankOnLeaderboard(SceneObject? row)
    {
        var view = ladderScroller.Object.Height;
        var content = ladderScroller.ContentObject.Height;
        // Nothing can be scrolled then, and the division below would have no positive divisor.
        if (content <= view) return;
        // How much must be above the window for the row to be in its middle.
        var above = row == null ? 0 : -row.LocalPosition.Y - view / 2;
        // Position 1 is the top. With a view of 400, content of 1000 and a row at -500, above is
        // 300, and 300 / 600 gives 0.5. A row near the top gives a negative value, which Clamp
        // turns into 0, so the list stays at its start.
        ladderScroller.VerticalPosition = 1 - Math.Clamp(above / (content - view), 0, 1);
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
