/*
 * Shows one day of legendary battles, attacks and defences apart, with their trophy totals, and
 * decides what the main button offers. ShowMenu first draws what is already known and then
 * requests the battles; PvPBattlesUpdateDel brings UpdateBattleHistory back when they change.
 * UpdateUI deals with today's buttons and price and reads the local user, while
 * UpdateBattleHistory deals with the day that dateModifier picks. Changing the day redraws from
 * the battles at hand, without a new request.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The legendary league's day: its battles, what they brought, and the days before.</summary>
public sealed partial class LegendaryPvPMenuPanel : MenuPanel
{
    /// <summary>Battles to fetch: more than there can be in the few days that the log keeps.</summary>
    private const int HistoryLength = 100;

    /// <summary>1 until the rules have been shown.</summary>
    internal const string FirstVisitPreference = "FirstLegendLeague";

    public Button previousDayButton = null!;
    public Button nextDayButton = null!;
    public Label dayText = null!;
    public Label trophyBalanceText = null!;
    public Label totalTrophiesWonText = null!;

    /// <summary>What others' attacks have brought; below 0, what they have cost.</summary>
    public Label totalTrophiesLostText = null!;
    public Label attackCountText = null!;
    public Label defenseCountText = null!;
    public SceneObject attackStarlogContainer = null!;
    public SceneObject defenseStarlogContainer = null!;
    public Template starlogPrefab = null!;
    public Button matchButton = null!;
    public Label matchButtonText = null!;
    public Label matchSubText = null!;
    public SceneObject pvpCostPanel = null!;
    public Image pvpCostIcon = null!;
    public Label pvpCostText = null!;

    /// <summary>The shown day: 0 for today, −1 for yesterday.</summary>
    private int dateModifier;

    /// <summary>The ordinary search, once the day's battles are fought.</summary>
    [NotCopied] public Action? pvpAction { get; set; }

    private static QVUser Self => UserManager.Instance.user;
    private static Setting Settings => SettingsManager.Instance.settings;
    /// <summary>
    /// Never below 0: with a limit of 8, 6 battles fought leave 2, and 9 leave 0.
    /// </summary>
    private static int BattlesLeft => Math.Max(0, Settings.LegendaryBattleCount - Self.LegendaryBattlesToday);

    public override void ShowMenu()
    {
        base.ShowMenu();
        // Must come before UpdateUI, which passes the task to the win streak's display.
        pvpTask = WinStreak.Task;
        UpdateUI();
        UpdateBattleHistory();
        BattleManager.Instance.GetPvPBattles(HistoryLength, skip: 0);
        var isFirstVisit = Preferences.Current.GetInt(FirstVisitPreference, otherwise: 1) == 1;
        // With no rules to show, the preference isn't written, so a later visit still counts as
        // the first.
        if (!isFirstVisit || Settings.LegendaryRulesText.Length == 0) return;
        ShowInfoPanel();
        Preferences.Current.SetInt(FirstVisitPreference, 0);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Listens only while enabled; OnDisabled takes the subscription away again.
        BattleManager.Instance.PvPBattlesUpdateDel.Add(this, UpdateBattleHistory);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        BattleManager.Instance.PvPBattlesUpdateDel.RemoveFor(this);
    }

    /// <summary>
    /// Midnight moves the meaning of dateModifier but not its value: a panel left on −1 now shows
    /// the new yesterday.
    /// </summary>
    protected override void DayChanged()
    {
        UpdateUI();
        UpdateBattleHistory();
    }

    public void UpdateUI()
    {
        // Collecting comes before fighting: any collectable amount shows this button and hides the
        // match button, so the two never appear together.
        collectButton.Interactable = Self.RewardsCollectableAmount > 0;
        collectButton.Object.Active = collectButton.Interactable;
        matchButton.Object.Active = !collectButton.Object.Active;
        matchButtonText.Text = (BattlesLeft > 0 ? "Match" : "PvP").Translate().Capitals();
        if (BattlesLeft > 0) PvPButtonPanel.DressForLegends(matchButton, "LegendaryPVPButton2");
        else matchButton.Dress("button.green");
        // The text and the price belong to the button for battles, and are hidden with it.
        matchSubText.Text = matchButton.Object.Active ? BattlesLeftText() : "";
        // A price is shown only for the ordinary search, once no legendary battles are left. When
        // it is null, the icon and text are emptied; a quantity of 0 hides the panel as well.
        var cost = matchButton.Object.Active && BattlesLeft == 0 ? Self.SearchPrice : null;
        pvpCostPanel.Active = cost is { quantity: > 0 };
        pvpCostIcon.SetImageSprite(cost?.GetSpriteForReward(), nativeSize: false);
        pvpCostText.Text = cost?.quantity.ToString(CultureInfo.InvariantCulture) ?? "";
        // Comes after the match button's state is settled, because the opt-out button depends on
        // it.
        ShowOptout();
        WinStreak.Show(pvpTask, pvpRewardPanel.Object, pvpRewardIcon, pvpRewardText);
    }

    private static string BattlesLeftText() => BattlesLeft > 0
        ? string.Create(CultureInfo.InvariantCulture,
            $"{BattlesLeft}/{Settings.LegendaryBattleCount} {"Battles Left".Translate()}")
        : "Daily Legendary Battles completed.".Translate();

    public void UpdateBattleHistory()
    {
        // A dateModifier of −3 reads "3 days ago".
        dayText.Text = dateModifier switch
        {
            0 => "Today".Translate(),
            -1 => "Yesterday".Translate(),
            _ => "{0} days ago".Filled(-dateModifier),
        };
        attackStarlogContainer.DestroyChildren();
        defenseStarlogContainer.DestroyChildren();
        // The span runs from midnight to midnight: on the 10th, a dateModifier of −2 covers the
        // 8th up to the start of the 9th.
        var day = SharedManager.CurrentTime().Date.AddDays(dateModifier);
        // Captains that the computer plays attack legends in ordinary ranked battles, which count as defences, too.
        var battles = BattleManager.Instance.GetPvPBattlesByStartAndEndDate(day, day.AddDays(1))
            .FindAll(static battle => battle.LeagueType == Self.LeagueType
                || (battle.IsRanked && battle.DefendingUserId == Self.Id));
        // The filter above lets ranked battles of another league type through only when the player
        // defended, so attacks here are those of the player's current league type.
        var attacks = battles.FindAll(static battle => battle.AttackingUserId == Self.Id);
        var defenses = battles.FindAll(static battle => battle.DefendingUserId == Self.Id);
        foreach (var battle in attacks) Add(attackStarlogContainer, battle);
        foreach (var battle in defenses) Add(defenseStarlogContainer, battle);
        var won = attacks.Sum(static battle => battle.WinTrophyResult);
        // Carries its own sign, so the balance is a plain sum: 90 won and −30 from defences give
        // 60.
        var kept = defenses.Sum(static battle => battle.DefenderTrophies);
        totalTrophiesWonText.Text = won.ToString(CultureInfo.InvariantCulture);
        totalTrophiesLostText.Text = kept.ToString(CultureInfo.InvariantCulture);
        // A total of 0 is red here, whereas the balance below turns red only under 0.
        totalTrophiesLostText.Color = kept > 0 ? Color.Of(70, 208, 122) : Markup.Red;
        var balance = won + kept;
        trophyBalanceText.Text = balance.ToString(CultureInfo.InvariantCulture);
        trophyBalanceText.Color = balance < 0 ? Markup.Red : Color.White;
        attackCountText.Text =
            string.Create(CultureInfo.InvariantCulture, $"{attacks.Count}/{Settings.LegendaryBattleCount}");
        defenseCountText.Text = defenses.Count.ToString(CultureInfo.InvariantCulture);
        // With a PurgePeriod of 3, the button shows on days 0, −1 and −2, so −3 is the oldest day
        // it leads to.
        previousDayButton.Object.Active = -dateModifier < Settings.PurgePeriod;
        nextDayButton.Object.Active = dateModifier < 0;
    }

    /// <summary>
    /// Only battles of the legendary type are told as bringing something on defeat; a ranked
    /// defence in the same list is not.
    /// </summary>
    private void Add(SceneObject list, QVBattle battle) => starlogPrefab.Make<StarlogMenuItem>(list)
        .SetBattleLog(battle, showButtons: false, showTime: false, showTrophyRewardsOnly: true,
            hasDefeatWins: battle.LeagueType == LeagueType.Legendary);

    /// <summary>
    /// Checks no limits itself: UpdateBattleHistory hides the button for a direction once its end
    /// is reached.
    /// </summary>
    private void ChangeDay(int by)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        dateModifier += by;
        UpdateBattleHistory();
    }

    private void ShowInfoPanel() => AlertController.ShowAlert("League".Translate(),
        $"{Settings.LegendaryRulesText.Translate()}\n\n{Settings.LegendaryRewardsText.Translate()}");
}
