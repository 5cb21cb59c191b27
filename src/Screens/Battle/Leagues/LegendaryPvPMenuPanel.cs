using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The legendary league's day: its battles, what they brought, and the days before.</summary>
public sealed partial class LegendaryPvPMenuPanel : MenuPanel
{
    private const string SeenPreference = "FirstLegendLeague";

    public Button previousDayButton = null!;
    public Button nextDayButton = null!;
    public Label dayText = null!;
    public Label trophyBalanceText = null!;
    public Label attackCountText = null!;
    public Label defenseCountText = null!;
    public SceneObject attackStarlogContainer = null!;
    public SceneObject defenseStarlogContainer = null!;
    public Template starlogPrefab = null!;
    public Button optoutButton = null!;
    public Button matchButton = null!;
    public Label matchButtonText = null!;
    public Label matchSubText = null!;
    public Button collectButton = null!;

    private int dateModifier;

    /// <summary>The ordinary search, once the day's battles are fought.</summary>
    [NotCopied] public Action? pvpAction { get; set; }

    private static QVUser Self => UserManager.Instance.user;
    private static Setting Settings => SettingsManager.Instance.settings;
    private static int Left => Math.Max(0, Settings.LegendaryBattleCount - Self.DailyPVPAttacks);

    public override void ShowMenu()
    {
        base.ShowMenu();
        UpdateUI();
        UpdateBattleHistory();
        if (Preferences.Current.GetInt(SeenPreference, 1) != 1 || Settings.LegendaryRulesText.Length == 0) return;
        ShowInfoPanel();
        Preferences.Current.SetInt(SeenPreference, 0);
    }

    public void UpdateUI()
    {
        collectButton.Object.Active = Self.RewardsCollectableAmount > 0;
        matchButton.Object.Active = !collectButton.Object.Active;
        optoutButton.Object.Active = matchButton.Object.Active && Left > 0;
        matchButtonText.Text = (Left > 0 ? "Match" : "PvP").Translate().ToUpperInvariant();
        matchSubText.Text = Left > 0 ? string.Create(CultureInfo.InvariantCulture, $"{Left}/{Settings.LegendaryBattleCount} {"Battles Left".Translate()}") : "Daily Legendary Battles completed.".Translate();
    }

    public void UpdateBattleHistory()
    {
        dayText.Text = dateModifier switch
        {
            0 => "Today".Translate(),
            -1 => "Yesterday".Translate(),
            _ => string.Format(CultureInfo.InvariantCulture, "{0} days ago".Translate(), -dateModifier),
        };
        attackStarlogContainer.DestroyChildren();
        defenseStarlogContainer.DestroyChildren();
        var day = SharedManager.CurrentTime().Date.AddDays(dateModifier);
        var battles = BattleManager.Instance.GetPvPBattlesByStartAndEndDate(day, day.AddDays(1)).FindAll(static battle => battle.LeagueType == Self.LeagueType);
        var (attacks, defences) = (battles.FindAll(static battle => battle.AttackingUserId == Self.Id), battles.FindAll(static battle => battle.DefendingUserId == Self.Id));
        foreach (var battle in attacks) Add(attackStarlogContainer, battle);
        foreach (var battle in defences) Add(defenseStarlogContainer, battle);
        var balance = attacks.Sum(static battle => battle.WinTrophyResult) - defences.Where(static battle => battle.OutcomeType == OutcomeType.AttackerWon).Sum(static battle => battle.WinTrophyResult);
        (trophyBalanceText.Text, trophyBalanceText.Color) = (balance.ToString(CultureInfo.InvariantCulture), balance < 0 ? Color.Of(255, 0, 0) : Color.White);
        attackCountText.Text = string.Create(CultureInfo.InvariantCulture, $"{attacks.Count}/{Settings.LegendaryBattleCount}");
        defenseCountText.Text = defences.Count.ToString(CultureInfo.InvariantCulture);
        previousDayButton.Interactable = -dateModifier < Settings.PurgePeriod;
        nextDayButton.Interactable = dateModifier < 0;
    }

    private void Add(SceneObject list, QVBattle battle) => starlogPrefab.Make<StarlogMenuItem>(list).SetBattleLog(battle, false, false, true, true);

    private void ChangeDay(int by)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        dateModifier += by;
        UpdateBattleHistory();
    }

    private void ShowInfoPanel() => AlertController.ShowAlert("League".Translate(), $"{Settings.LegendaryRulesText}\n\n{Settings.LegendaryRewardsText}");
}
