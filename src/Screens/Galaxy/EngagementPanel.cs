/*
 * Draws a fleet war from one Engagement object and keeps it current until the result is shown.
 * Open hands over the war, ShowMenu draws it, starts the clock and subscribes to changes, and
 * TakeNews swaps in newer data while time remains. UpdateEngagementUI is the full redraw: it calls
 * ShowJoining, fills both lists through Fill and ends with ShowRewards. When the outcome is known,
 * ShowResults runs that redraw once more and lays the result over it. Much of the state lives in
 * engagement, which is replaced as a whole, so values should be read from it afresh.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A fleet war: both sides, what they have left, and how the points stand. Here members join
/// and choose their opponents.
/// </summary>
public sealed partial class EngagementPanel : MenuPanel
{
    public Image attackerGroupIcon = null!;
    public Image defenderGroupIcon = null!;
    public Label attackerGroupNameText = null!;
    public Label defenderGroupNameText = null!;
    public Label attackerGroupCountText = null!;
    public Label defenderGroupCountText = null!;
    public Label attackerGroupAttacksText = null!;
    public Label defenderGroupAttacksText = null!;
    public Label attackerGroupLivesText = null!;
    public Label defenderGroupLivesText = null!;
    public Label attackerGroupPointsText = null!;
    public Label defenderGroupPointsText = null!;
    public Image attackerPointsBar = null!;
    public Image defenderPointsBar = null!;
    public Image star = null!;
    public Button engagementBattleLogButton = null!;
    public Label engagementTimerText = null!;
    public OpacityGroup membersPanel = null!;
    public SceneObject attackerMembersContainer = null!;
    public SceneObject defenderMembersContainer = null!;
    public Template attackerMember = null!;
    public Template defenderMember = null!;
    public Label middleText = null!;
    public Button joinButton = null!;
    public SceneObject joinLimitPanel = null!;
    public Label joinLimitText = null!;
    public SceneObject rewardPanel = null!;
    public Label rewardPanelTitleText = null!;
    public SceneObject rewardContainer = null!;
    public Template reward = null!;
    public SceneObject resultPanel = null!;
    public SceneObject explosions = null!;
    public Image resultImage = null!;
    public BigTitle resultTitle = null!;

    /// <summary>The panel's opener sets it.</summary>
    [NotCopied] public Engagement engagement { get; set; } = null!;

    /// <summary>The member whose attack button is shown: it stays when the lists are filled again.</summary>
    [NotCopied] public int ChosenGroupUserId { get; set; }

    private static readonly Color Own = new(0, 1, 0), Neither = Color.Of(255, 235, 4), Over = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// This goes by the clock, not the outcome: after time runs out it is false while OutcomeType
    /// may still be Waiting.
    /// </summary>
    private bool IsRunningWar => engagement.DurationRemaining > 0;
    private static int Fleet => CurrentPlayer.Instance.AllianceId;
    /// <summary>
    /// The test for 0 keeps a player whose AllianceId is 0 from counting as a side's member if the
    /// war holds a 0 too.
    /// </summary>
    private bool IsAttacker => Fleet != 0 && engagement.AttackingAllianceId == Fleet;
    private bool IsDefender => Fleet != 0 && engagement.DefendingAllianceId == Fleet;

    /// <summary>
    /// The war has to be set before ShowMenu runs, since the first redraw reads it without a null
    /// check.
    /// </summary>
    public static void Open(Engagement war) =>
        MenuPanelController.Open<EngagementPanel>(panel => panel.engagement = war, "FleetWar/EngagementPanel");

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateEngagementUI();
        StartEngagementTimer();
        BattleManager.Instance.EngagementChanged.Add(this, TakeNews);
        if (IsRunningWar) TutorialTips.ShowTip(TutorialTip.JoinEngagement);
    }

    /// <summary>
    /// Can be called repeatedly: Fill and ShowRewards empty their containers before they add
    /// anything.
    /// </summary>
    public void UpdateEngagementUI()
    {
        var place = GalaxyManager.GetStarSystemDesignById(engagement.StarSystemId ?? 0);
        titleText.Text = engagement.TitleAt(place);
        star.SetImageSprite(SystemNodeEntity.PictureOf(place));
        ShowJoining();
        var attackers = engagement.AttackingEngagementGroup;
        var defenders = engagement.DefendingEngagementGroup;
        attackerGroupIcon.ShowBadge(attackers?.EngagementGroupIconSprite);
        defenderGroupIcon.ShowBadge(defenders?.EngagementGroupIconSprite);
        attackerGroupNameText.Text = Markup.Plain(engagement.AttackingEngagementGroupName);
        // Without a defending fleet the star defends itself, so its title stands in for the
        // group's name, or nothing if the star isn't found.
        defenderGroupNameText.Text = engagement.DefendingAllianceId == null
            ? place?.StarSystemTitle ?? ""
            : Markup.Plain(engagement.DefendingEngagementGroupName);
        // The player's own side is green and the opposing one red. To a player on neither side the
        // attackers are yellow and the defenders red.
        var attackerColor = IsAttacker ? Own : IsDefender ? Markup.Red : Neither;
        attackerGroupNameText.Color = attackerColor;
        attackerPointsBar.Color = attackerColor;
        var defenderColor = IsDefender ? Own : Markup.Red;
        defenderGroupNameText.Color = defenderColor;
        defenderPointsBar.Color = defenderColor;
        // A side counts as hostile only if the player's fleet is on the other side and not on
        // both. To an onlooker neither list is hostile.
        var attacking =
            Fill(attackers, attackerMembersContainer, attackerMember, isEnemy: IsDefender && !IsAttacker);
        var defending =
            Fill(defenders, defenderMembersContainer, defenderMember, isEnemy: IsAttacker && !IsDefender);
        // Until the outcome is known the members' scores added up by Fill are shown. After that
        // the war's own totals take their place, and these are also what ShowResults compares.
        if (engagement.OutcomeType != OutcomeType.Waiting)
        {
            attacking = engagement.AttackingPoints;
            defending = engagement.DefendingPoints;
        }
        attackerGroupPointsText.Text = $"{attacking}";
        defenderGroupPointsText.Text = $"{defending}";
        // The attackers' share of all points: 30 against 10 fills 0.75. With no points on either
        // side it rests at 0.5, which also avoids dividing by zero.
        attackerPointsBar.Fill = attacking + defending < 1 ? 0.5f : (float)attacking / (attacking + defending);
        (attackerGroupCountText.Text, attackerGroupAttacksText.Text, attackerGroupLivesText.Text) = Strength(attackers);
        (defenderGroupCountText.Text, defenderGroupAttacksText.Text, defenderGroupLivesText.Text) = Strength(defenders);
        ShowRewards();
    }

    /// <summary>
    /// Shows that a member has joined or fought. The end of the war is asked for when the time is up.
    /// </summary>
    private void TakeNews(Engagement news)
    {
        // News of other wars is dropped, and so is news that comes after the time is up, when
        // EngagementTimer fetches the outcome itself.
        if (news.EngagementId != engagement.EngagementId || !IsRunningWar) return;
        // Stored even if it ends the war: the running EngagementTimer then sees IsRunningWar turn
        // false, leaves its countdown and asks for the outcome.
        engagement = news;
        // The news may be that the war is over.
        if (IsRunningWar) UpdateEngagementUI();
    }

    /// <summary>The ships that still fight, and the attacks and lives of all together.</summary>
    private static (string Ships, string Attacks, string Lives) Strength(EngagementGroup? group)
    {
        // A missing group counts as empty and gives "0/0", "0" and "0". Three ships with 2, 1 and
        // 0 lives give "2/3" ships and "3" lives.
        var members = group?.EngagementGroupUsers ?? [];
        return ($"{members.Count(static each => each.LivesLeft > 0)}/{members.Count}",
            $"{members.Sum(static each => each.AttacksLeft)}", $"{members.Sum(static each => each.LivesLeft)}");
    }

    /// <summary>
    /// Lists one side's ships, and adds up their points. The player comes first, then those who can still fight, with
    /// people before the star's own guards.
    /// </summary>
    private int Fill(EngagementGroup? group, SceneObject container, Template row, bool isEnemy)
    {
        // The old cards go, along with their shown choice; InitializeMember restores it from
        // ChosenGroupUserId.
        container.DestroyChildren();
        var members = group?.EngagementGroupUsers ?? [];
        // False sorts before true, so the descending key puts the player first, even with no lives
        // left, and the ascending keys put eliminated ships and guards later.
        foreach (var member in members.OrderByDescending(static each => each.UserId == CurrentPlayer.Instance.Id)
            .ThenBy(static each => each.LivesLeft < 1).ThenBy(static each => each.UserType == UserType.Mission))
            row.Make<EngagementMember>(container).InitializeMember(this, member, isEnemy);
        // Eliminated ships still count towards the points.
        return members.Sum(static each => each.ClientScore);
    }

    private void ShowRewards()
    {
        rewardContainer.DestroyChildren();
        rewardPanelTitleText.Text = (engagement.EngagementType == EngagementType.Invasion
            ? "Fleet Rewards"
            : "Personal Rewards").Translate() + ":";
        // Made into a list because it is both walked through and counted.
        var rewards = SharedManager.ParseRewardStrings(engagement.RewardString).ToList();
        foreach (var each in rewards) reward.Make<MarkerInfoReward>(rewardContainer).InitializeReward(each);
        // Set afresh on each redraw for attackers with something to win; ShowResults narrows it
        // further afterwards.
        rewardPanel.Active = rewards.Count > 0 && IsAttacker;
    }

    private void ShowResults()
    {
        // The redraw must come first: it resets the middle text, the reward panel and the opacity
        // of the members, which are then overwritten here.
        UpdateEngagementUI();
        engagementTimerText.Text = "Completed".Translate();
        engagementTimerText.Color = Over;
        // The attackers need strictly more points: 120 against 120 goes to the defenders. If the
        // star defended itself the winner is null, which matches no fleet.
        var winner = engagement.DefendingPoints < engagement.AttackingPoints
            ? engagement.AttackingAllianceId
            : engagement.DefendingAllianceId;
        var isWon = Fleet != 0 && winner == Fleet;
        // Personal rewards come by letter, to members who have scored. Defenders win nothing: they keep their star.
        var goesToFleet = engagement.EngagementType == EngagementType.Invasion;
        // This can only hide the panel, never show it again. Fleet rewards need a victory;
        // personal ones also need a score above 0.
        rewardPanel.Active &= isWon && (goesToFleet || engagement.PlayerEngagementGroupUser is { Score: > 0 });
        var sentence = Engagement.EndObstacle.Translate();
        if (rewardPanel.Active)
            sentence += "\n" + (goesToFleet
                ? "All rewards have been sent to the Fleet."
                : "All rewards have been sent to your Inbox.").Translate();
        middleText.Text = sentence;
        // Onlookers get the finished war without the result on top, so their member list and
        // battle log button stay in sight.
        resultPanel.Active = IsAttacker || IsDefender;
        // The cards of the members would shine through the result.
        if (resultPanel.Active)
        {
            membersPanel.Alpha = 0;
            engagementBattleLogButton.Object.Active = false;
        }
        resultImage.SetImageSprite(SpriteDesign.ByKey(isWon ? "victory" : "defeat"));
        if (isWon) resultTitle.Show("Victory".Translate(), Color.Of(255, 240, 160), Color.Of(255, 184, 48));
        else resultTitle.Show("Defeat".Translate(), Color.Of(255, 170, 160), Color.Of(229, 72, 77));
        // The bursts start after 1 second and take about 1.5 seconds in all, 15 of them 0.1
        // seconds apart.
        if (resultPanel.Active)
            Run(AnimateGameOverExplosions(explosions, interval: 0.1, repeats: 15, delay: 1), "Explosions");
    }

    /// <summary>Lets explosions flare up behind the word, here and there.</summary>
    private static IEnumerator<Wait> AnimateGameOverExplosions(SceneObject target, double interval, int repeats,
        double delay)
    {
        yield return Wait.Seconds(delay);
        var animation = AnimationManager.Instance.GetAnimationByKey("LaserHitExplosion");
        // Half the size, because Between gives -1 to 1 around the centre: a target 200 wide gets
        // bursts from -100 to 100.
        var range = target.Size / 2;
        // The loop also ends early when the target leaves the scene, as when the player closes the
        // result.
        for (var i = 0; i < repeats && target.ActiveInScene; i++)
        {
            var burst = AnimationManager.CreateAnimationObject(animation, "AnimationObject", position: default, target);
            burst.LocalPosition = new(MathF.Round(range.X * Between()), MathF.Round(range.Y * Between()), 0);
            yield return Wait.Seconds(interval);
        }

        // NextSingle gives 0 up to but not including 1, so 0.75 becomes 0.5 and 0 becomes -1.
        static float Between() => Random.Shared.NextSingle() * 2 - 1;
    }

    /// <summary>
    /// Undoes what ShowResults hid: the battle log button returns, and the members go from opacity
    /// 0 to 1 and can be pressed.
    /// </summary>
    private void CloseResultsImage()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        resultPanel.Active = false;
        engagementBattleLogButton.Object.Active = true;
        SetMembersPanelsState(active: true);
    }

    /// <summary>
    /// Sets the opacity too, so a call after ShowResults would bring the cards back behind the
    /// result.
    /// </summary>
    private void SetMembersPanelsState(bool active)
    {
        membersPanel.Interactable = active;
        membersPanel.Alpha = active ? 1 : 0.5f;
    }

    internal void InfoButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Each paragraph is translated separately and then joined, with a blank line between them.
        string[] parts =
        [
            "Engagements are a special event that pits two groups of ships against each other. Each participating ship is allocated a certain amount of Attacks and Lives. Attacks will be spent every time an attack is made against an opponent ship, and Lives will be deducted from the defender if they are defeated in battle.".Translate(),
            "When a player joins an Engagement event, their current ship configuration will be recorded and will persist for the duration of the Engagement. Their ship HP will also be retained after each battle and will only be reset after being defeated.".Translate(),
            "To win an engagement, each group needs to earn a higher total number of points, based on all successful attacks and remaining lives, than the opposing force. Ships with a higher power rating will contribute more points. In the event of a tie, the defending group will win the engagement.".Translate(),
        ];
        AlertController.ShowAlert(new AlertContent
        {
            Title = "Engagement Battles".Translate(), Message = string.Join("\n\n", parts), Width = 500,
        });
    }

    private void ShowMemberCountInfo() => WarFacts.ExplainShips();
    private void ShowAttacksInfo() => WarFacts.ExplainAttacks();
    private void ShowLivesInfo() => WarFacts.ExplainLives();
    private void ShowPowerScoreInfo() => WarFacts.ExplainPower();

    private void ShowBattleLog()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The id is handed over in the callback because the log panel requests its first page as
        // soon as it is shown.
        MenuPanelController.Open<EngagementBattleLogPanel>(panel => panel.engagementId = engagement.EngagementId,
            "FleetWar/EngagementBattleLogPanel");
    }
}
