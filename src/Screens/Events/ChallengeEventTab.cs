using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// One challenge: leads the player from the entry through its fights
/// to the rewards. A page of the events menu, or the whole of a panel.
/// </summary>
public sealed partial class ChallengeEventTab : EventPage
{
    internal const string MapSign = "icon.planet.large";

    /// <summary>The kind of challenge on the page that is shown.</summary>
    [PerSession] public static partial ChallengeType selectedChallengeType { get; set; }

    public ChallengeType kind;

    public Image challengeImage = null!;
    public Label titleText = null!;
    public Label descriptionText = null!;
    public SceneObject timePanel = null!;
    public SceneObject eventParametersPanel = null!;
    public Label winParameterText = null!;
    public Label loseParameterText = null!;
    public SceneObject roadPanel = null!;
    public SceneObject road = null!;
    public SceneObject shipChallengeProgressPanel = null!;
    public SceneObject shipChallengeProgressContainer = null!;
    public SceneObject achievementPanel = null!;
    public Label achievementText = null!;
    public Image rewardIcon = null!;
    public SceneObject joinPanel = null!;
    public Button joinButton = null!;
    public Image joinCostIcon = null!;
    public Label joinButtonText = null!;
    public Label joinInfoText = null!;
    public Label joinTimerText = null!;
    public SceneObject matchButton = null!;
    public Image matchIcon = null!;
    public Label matchText = null!;
    public SceneObject collectButton = null!;
    public Image collectIcon = null!;
    public Label collectText = null!;

    /// <summary>The page has a panel to itself, which says what it is about.</summary>
    public bool isStandalone;

    private GameTask? countdown;

    /// <summary>The challenge that is shown.</summary>
    [NotCopied] public ChallengeDesign? currentChallenge { get; set; }

    private static QVUser Player => UserManager.Instance.user;
    private static bool HasNewWins => Player.ChallengeWins > Player.ChallengeWinsPaid;

    public override ChallengeType? Kind => kind;
    public override bool HasEvent => ChallengeManager.HasVisible(kind);

    protected override void OnEnabled()
    {
        // The server ends a joined challenge when its next round begins. The player's record shows it.
        UserManager.Instance.Refreshed.Add(this, RefreshChallengeUI);
        // The panel around a page that stands alone fills it.
        if (isStandalone) return;
        selectedChallengeType = kind;
        RefreshChallengeUI();
    }

    protected override void OnDisabled()
    {
        if (UserManager.HasInstance) UserManager.Instance.Refreshed.RemoveFor(this);
    }

    /// <summary>A finished challenge is collected before another one of its kind is shown.</summary>
    public void RefreshChallengeUI()
    {
        var joined = ChallengeManager.GetChallengeDesignById(Player.ChallengeDesignId);
        var candidate = isStandalone ? currentChallenge ?? joined
            : ChallengeManager.AvailableVisibleChallenges.Where(static design =>
                design.ChallengeType == selectedChallengeType).MinBy(static design => design.StartDate);
        var isOver = joined != null
            && (candidate == null || isStandalone || joined.ChallengeType == selectedChallengeType)
            && joined.IsOverFor(Player);
        currentChallenge = isOver ? joined : candidate ?? joined;
        Fill(joined);
        if (currentChallenge == null)
        {
            countdown?.Stop();
            timePanel.Active = false;
            Arrange(shown: null);
        }
        else if (currentChallenge.ChallengeType == ChallengeType.GalaxyMap)
        {
            // All players work on a challenge of the map, without joining. Joining it would end the challenge that the
            // player is in.
            ShowMatchButton();
            matchIcon.Sprite = Sprites.Current.Find(MapSign);
            matchText.Text = "Galaxy".Translate();
        }
        else if (isOver) ShowCollectButton();
        else if (joined == currentChallenge && joined.IsActive
                && Player.LastChallengeDesignId == joined.ChallengeDesignId)
            ShowMatchButton();
        else ShowJoinButton();
    }

    public void ShowJoinButton()
    {
        if (currentChallenge is not { } challenge) return;
        Arrange(joinPanel);
        countdown?.Stop();
        var canJoin = JoinObstacle(challenge) == null && !challenge.IsExpired;
        timePanel.Active = canJoin;
        joinButton.Object.Active = canJoin;
        if (!canJoin)
        {
            joinInfoText.Text =
                (challenge.IsExpired ? "Event Expired" : "You have completed this challenge!").Translate();
            return;
        }
        var hasBegun = challenge.IsActive;
        var isFree = challenge.JoiningFee == 0;
        joinButton.Interactable = hasBegun;
        joinCostIcon.Object.Active = !isFree;
        joinCostIcon.SetImageSprite(SpriteDesign.ByKey("iconCash"));
        joinButtonText.Text =
            isFree ? "FREE".Translate() : challenge.JoiningFee.ToString(LocalizationStringExtension.NumberCulture);
        joinInfoText.Text = isFree ? "First entry free".Translate() : "Entry fee".Translate();
        if (hasBegun) CountDown("Expires in:".Translate(), challenge.EndDate);
        else CountDown("Starts in:".Translate(), challenge.StartDate);
    }

    public void ShowMatchButton()
    {
        Arrange(matchButton);
        if (currentChallenge is { } challenge) CountDown("Expires in:".Translate(), challenge.EndDate);
    }

    public void ShowCollectButton()
    {
        Arrange(collectButton);
        // Without new wins there is nothing to collect: the button only leaves the challenge.
        collectIcon.Object.Active = HasNewWins;
        collectText.Text = (HasNewWins ? "Collect" : "Continue").Translate();
        countdown?.Stop();
        // An expired challenge says so. Nothing else would explain why there are no more fights.
        timePanel.Active = currentChallenge?.IsExpired == true;
        if (timePanel.Active) joinTimerText.Text = "Event Expired".Translate();
    }

    /// <summary>After collecting, the player begins again with no wins, but what was paid stays paid.</summary>
    private static string? JoinObstacle(ChallengeDesign challenge) =>
        challenge.JoinObstacle(Player.LastChallengeDesignId == challenge.ChallengeDesignId
            ? Math.Max(Player.ChallengeWins, Player.ChallengeWinsPaid)
            : 0);

    private void Fill(ChallengeDesign? joined)
    {
        var challenge = currentChallenge;
        var isSeries = challenge?.ChallengeType == ChallengeType.ShipChallenge;
        challengeImage.SetImageSprite(challenge?.PosterSprite);
        titleText.Text = challenge?.Name ?? "";
        descriptionText.Text = challenge?.Description ?? "";
        // In a panel of its own, a war game or a challenge of the map shows no wins: none are counted there.
        var isScoredOtherwise =
            isStandalone && challenge?.ChallengeType is ChallengeType.WarGame or ChallengeType.GalaxyMap;
        eventParametersPanel.Active = !isSeries && !isScoredOtherwise;
        roadPanel.Active = challenge?.ChallengeType == ChallengeType.AI;
        shipChallengeProgressPanel.Active = isSeries;
        var isJoined = challenge != null && challenge == joined;
        var (wins, losses) = isJoined ? (Player.ChallengeWins, Player.ChallengeLosses) : (0, 0);
        winParameterText.Text = Fraction(wins, challenge?.ChallengeScoringArgument ?? 0);
        loseParameterText.Text = Fraction(losses, challenge?.Lives ?? 0);
        var step = challenge?.RootAchievementDesignId is { } root
            ? AchievementManager.GetLowestAchievementDesigns().Find(design => design.RootAchievementDesignId == root)
            : null;
        achievementPanel.Active = step != null;
        achievementText.Text = step?.AchievementTitle ?? "";
        if (step != null) rewardIcon.SetImageSprite(step.Sprite);
        // Wins are paid once they are collected. What was paid in this round stays paid, even if
        // the player enters again.
        var paid = challenge != null && Player.LastChallengeDesignId == challenge.ChallengeDesignId
            ? Player.ChallengeWinsPaid
            : 0;
        // A player who has collected everything must not see the way from its beginning again.
        var hasAll = paid >= challenge?.ChallengeScoringArgument;
        var reached = hasAll ? paid : wins;
        if (isSeries)
            UpdateShipChallengeProgress(isJoined || hasAll ? Player.ChallengeShipDesignIds : [], reached, paid);
        else if (roadPanel.Active)
            ShowRoad(reached, paid, isOver: isJoined && challenge!.IsOverFor(Player));
    }

    private void ShowRoad(int wins, int paid, bool isOver)
    {
        road.DestroyChildren();
        var rewards = currentChallenge?.Rewards ?? [];
        for (var i = 0; i < rewards.Count; i++)
            Templates.Current.Get("Cells/RoadStep").Make<RoadStep>(road)
                .Show(i, rewards.Count, wins, paid, rewards[i], isOver);
    }

    /// <param name="met">
    /// The player's own opponents so far. After them come those that the challenge has for all players, if any.
    /// </param>
    private void UpdateShipChallengeProgress(List<int> met, int wins, int paid)
    {
        shipChallengeProgressContainer.DestroyChildren();
        var ships = met.Concat((currentChallenge?.ChallengeMetadata?.ShipDesignIdsList ?? []).Skip(met.Count)).ToList();
        var rewards = currentChallenge?.Rewards ?? [];
        var count = Math.Max(ships.Count, rewards.Count);
        for (var i = 0; i < count; i++)
        {
            Templates.Current.Get("Cells/ShipChallengeProgress")
                .Make<ShipChallengeProgress>(shipChallengeProgressContainer)
                .Initialize(i < ships.Count ? ShipManager.GetShipDesignById(ships[i]) : null,
                    rewards.ElementAtOrDefault(i), isRevealed: wins >= i, isBeaten: wins > i, rewardClaimed: paid > i,
                    lastReward: i >= count - 1);
        }
    }

    private void Arrange(SceneObject? shown)
    {
        foreach (var each in new[] { joinPanel, matchButton, collectButton }) each.Active = each == shown;
    }

    /// <summary>The date is kept, since the challenge goes on to the next round when this one ends.</summary>
    private void CountDown(string label, DateTime end)
    {
        countdown?.Stop();
        timePanel.Active = true;
        countdown = Run(Count());

        IEnumerator<Wait> Count()
        {
            do
            {
                joinTimerText.Text = $"{label} {SharedManager.ConvertTimeToString((int)(end - SharedManager.CurrentTime()).TotalSeconds)}";
                yield return Wait.Seconds(1);
            }
            while (end >= SharedManager.CurrentTime());
            RefreshChallengeUI();
        }
    }

    private static string Fraction(int part, int whole) =>
        string.Create(CultureInfo.InvariantCulture, $"{part}/{whole}");
}
