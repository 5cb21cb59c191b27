/*
 * Shows the attacks, earnings, trained crew, sales and mining drones since the player was last
 * here, with a line for each count above zero. It works in two steps: the static
 * CalculateSummaries stores the counts for the session, and ShowMenu later displays them without
 * counting again. Call CalculateSummaries first, or HasSummaries and the panel go by old or empty
 * counts. Crew, sales and drones are counted and kept by AnnouncementsMenuPanel, which shows the
 * same numbers in its log.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Welcomes the player back and sums up what happened in the meantime.</summary>
public sealed partial class LoginSummaryMenuPanel : MenuPanel
{
    public Image profileImage = null!;
    public Label defenseBattlesSummaryText = null!;
    public SceneObject awayEarningsPanel = null!;
    public SceneObject awayEarningsMineralsPanel = null!;
    public Label awayEarningsMineralsText = null!;
    public SceneObject awayEarningsGasPanel = null!;
    public Label awayEarningsGasText = null!;
    public Label trainingSummaryText = null!;
    public Label marketSaleSummaryText = null!;
    public Label miningDronesSummaryText = null!;
    public Label noNewsText = null!;

    [PerSession] public static partial int defenseBattlesCount { get; private set; }
    [PerSession] public static partial int totalMineralsGained { get; private set; }
    [PerSession] public static partial int totalGasGained { get; private set; }

    /// <summary>
    /// The earnings needn't be tested, as they come from attacks that defenseBattlesCount already
    /// includes.
    /// </summary>
    public static bool HasSummaries() => defenseBattlesCount > 0 || AnnouncementsMenuPanel.HasSummaries();

    /// <summary>Counts what happened. The panel shows what was counted last.</summary>
    public static void CalculateSummaries()
    {
        // Attacks before the last login were reported then. A player who never reads the log would hear of them every
        // day.
        var attacks = BattleManager.Instance.GetUnseenStarlogBattles()
            .FindAll(static battle => battle.BattleEndDate > UserManager.Instance.PreviousLastLoginDate);
        // A battle names what a victory would have brought, even if it was lost.
        var won = attacks.FindAll(static battle => battle.OutcomeType == OutcomeType.DefenderWon);
        // Lost attacks count here but add nothing to the sums below. Three attacks, two of them
        // won for 100 and 250 minerals, give a count of 3 and 350 minerals. Each run replaces the
        // earlier numbers, so running it twice doubles nothing.
        defenseBattlesCount = attacks.Count;
        totalMineralsGained = won.Sum(static battle => battle.DefenderWinMineralsResult);
        totalGasGained = won.Sum(static battle => battle.DefenderWinGasResult);
        // This also sets summariesCalculated, so the log doesn't count again when it opens.
        AnnouncementsMenuPanel.CalculateSummaries();
    }

    /// <summary>
    /// The lines are filled at every showing, while the title is set once in OnCreated.
    /// </summary>
    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateSummaries();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var user = UserManager.Instance.user;
        // The name goes through Markup.Plain because it lands in a text whose colour tags are
        // interpreted.
        titleText.Text = "Welcome back, {0}!".Filled(
            $"<color=lime>{AllianceManager.GetTitle(user)}{Markup.Plain(user.ShownName)}</color>");
    }

    private void UpdateSummaries()
    {
        Show(defenseBattlesSummaryText, defenseBattlesCount, "You've been attacked {0} times since last login."
            .Filled($"<color=yellow>{defenseBattlesCount}</color>"));
        ShowEarnings(awayEarningsMineralsPanel, awayEarningsMineralsText, totalMineralsGained);
        ShowEarnings(awayEarningsGasPanel, awayEarningsGasText, totalGasGained);
        // Has to follow both ShowEarnings calls, since it reads what they have just switched. If
        // every attack was lost, both amounts are 0 and the whole block disappears, though the
        // attack line stays.
        awayEarningsPanel.Active = awayEarningsMineralsPanel.Active || awayEarningsGasPanel.Active;
        Show(trainingSummaryText, AnnouncementsMenuPanel.totalTrainingCompletedCrews,
            AnnouncementsMenuPanel.TrainingNews);
        Show(marketSaleSummaryText, AnnouncementsMenuPanel.totalSoldItems, AnnouncementsMenuPanel.MarketNews);
        Show(miningDronesSummaryText, AnnouncementsMenuPanel.totalMiningDronesCompleted,
            AnnouncementsMenuPanel.MiningNews);
        // Matches the lines above: it appears exactly when none of the counts is above zero. A new
        // kind of line has to be added to HasSummaries too, or this text would stand beside it.
        noNewsText.Object.Active = !HasSummaries();
        // The fallback serves both a player without a captain design and a captain without a
        // profile sprite.
        profileImage.SetImageSprite(UserManager.Instance.user.CaptainCharacterDesign?.ProfileSprite
            ?? SpriteDesign.ByKey("New-AI-Assistant"));
    }

    /// <summary>
    /// The text is set even when the line is hidden, so callers may pass a sentence built for a
    /// count of 0.
    /// </summary>
    private static void Show(Label line, int count, string sentence)
    {
        line.Object.Active = count > 0;
        line.Text = sentence;
    }

    private static void ShowEarnings(SceneObject panel, Label text, int amount)
    {
        panel.Active = amount > 0;
        text.Text = amount.ToFormattedString(roundUp: true);
    }
}
