using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// How the battle ended, and what it brought: one band over the window, the beaten ship above it. The way home opens once the
/// server has the result.
/// </summary>
public sealed partial class BattleEndPanel : BattlePart, IBattleEnd
{
    private const string Membership = "SubscriptionInfoPanel";
    private const double EnterTime = 0.35;
    private const float Sentence = 26, Spoils = 126;

    private static readonly Color Gold = Color.Of(255, 184, 48), Red = Color.Of(229, 72, 77), Steel = Color.Of(125, 156, 192);

    private readonly List<SpoilColumn> columns = [];

    public OpacityGroup panel = null!;
    public Image shade = null!;
    public Image emblem = null!;
    public BigTitle title = null!;
    public Label sentenceText = null!;
    public SceneObject band = null!;
    public List<Image> edges = [];
    public SceneObject spoils = null!;
    public SceneObject membersRow = null!;
    public Label membersText = null!;
    public SceneObject repairText = null!;
    public Button victoryRewardsVIPJoinButton = null!;
    public Template column = null!;

    public Button reportButton = null!;

    private bool isShown, isFailedEscape;
    private (ShipReport Own, ShipReport Enemy)? report;

    public void ShowVictory()
    {
        SoundManager.Instance.PlayMusic("Win");
        Show("VICTORY", "victory", Gold, "");
        Scene.view.LookUpTo(Frames.CurrentBattle is { OutcomeType: OutcomeType.DefenderWon } ? Own : Enemy);
    }

    public void ShowDefeat(bool showButtons)
    {
        SoundManager.Instance.PlayMusic("Loose");
        Show("DEFEAT", "defeat", Red, isFailedEscape ? "The escape has failed." : BattleAdvice.AfterLoss());
        if (Frames.CurrentBattle is not { isReplay: false } battle) return;
        Scene.view.LookUpTo(Own);
        // There nobody loses anything by an attack.
        if (battle.LeagueType == LeagueType.Legendary) return;
        var ship = Own.QVShip;
        AddLoss("icon.mineral.large", "Minerals", battle.AttackerLoseMineralsResult, ship.MineralQvItem?.Quantity ?? 0, ship.MineralCapacity);
        AddLoss("icon.gas.large", "Gas", battle.AttackerLoseGasResult, ship.GasQvItem?.Quantity ?? 0, ship.GasCapacity);
        AddLoss("icon.trophy.large", "Trophies", battle.LoseTrophyResult, CurrentPlayer.Instance.User?.Trophy ?? 0, 0);
        repairText.Active = spoils.Children.Count > 0;
    }

    public void ShowTimeout(bool showResults) => Show("DRAW", "AI_Battle_Draw", Steel, BattleAdvice.AfterDraw());
    public void ShowEscape(bool showResults) => Show("ESCAPED", "AI_Battle_Draw", Steel, "Your ship got away.");

    public void ShowDefeatText()
    {
        isFailedEscape = true;
        Scene.battle.Effects.ShowFloatingText(TargetCorners.MiddleOf(Own.Object), "The escape has failed.".Translate(), Red);
    }

    /// <summary>One after the other, from the stock before the gains.</summary>
    public void AnimateVictoryRewards(VictoryRewards rewards)
    {
        var isMember = rewards.Battle.AttackingQvUser?.VipExpiryDate > rewards.Battle.BattleDate;
        var (minerals, gas) = (rewards.Minerals + rewards.MineralLeagueBonus, rewards.Gas + rewards.GasLeagueBonus);
        var ship = Own.QVShip;
        Add("icon.mineral.large", "Minerals", minerals, Half(minerals), rewards.MineralLeagueBonus, rewards.OriginalMinerals, ship.MineralCapacity);
        Add("icon.gas.large", "Gas", gas, Half(gas), rewards.GasLeagueBonus, rewards.OriginalGas, ship.GasCapacity);
        Add("icon.xp.large", "EXP", rewards.XpGains, rewards.XpVipBonus, 0, 0, 0);
        Add("icon.trophy.large", "Trophies", rewards.Trophies, 0, 0, 0, 0);
        if (rewards.EngagementPoints > 0) Add("icon.medal.large", "Points", rewards.EngagementPoints, 0, 0, 0, 0);
        membersRow.Active = minerals + gas > 0;
        membersText.Text = string.Format(LocalizationStringExtension.NumberCulture, (isMember ? "Members' bonus: {0} minerals, {1} gas" : "Members would get {0} minerals and {1} gas more").Translate(), minerals / 2, gas / 2);
        membersText.Alpha = isMember ? 1 : 0.7f;
        victoryRewardsVIPJoinButton.Object.Active = !isMember && MenuPanelController.Exists(Membership);
        Run(CountUp());

        int Half(int won) => isMember ? won / 2 : 0;
    }

    public void AnimateExpText(int exp)
    {
        if (exp > 0 && Frames.CurrentBattle is { isReplay: true }) sentenceText.Text = string.Format(LocalizationStringExtension.NumberCulture, "EXP +{0}".Translate(), exp);
    }

    /// <summary>A watched battle is shown again.</summary>
    public void Hide()
    {
        isShown = isFailedEscape = continueButton.Object.Active = panel.Object.Active = membersRow.Active = repairText.Active = false;
        columns.Clear();
        spoils.DestroyChildren();
    }

    private void Show(string word, string sprite, Color color, string sentence)
    {
        if (isShown) return;
        isShown = true;
        Hud.ToggleBattleControls(false);
        var told = Configuration.BattleReportEnabled ? BattleManager.Instance.currentBattleReport : null;
        report = told?.GetShipReport(Own.QVShip.ShipId) is { } own && told.GetShipReport(Enemy.QVShip.ShipId) is { } enemy ? (own, enemy) : null;
        reportButton.Object.Active = report != null;
        panel.Object.Active = true;
        panel.Alpha = 0;
        panel.FadeTo(1, EnterTime);
        title.Show(word.Translate(), Color.Lerp(color, Color.White, 0.75f), color);
        emblem.SetImageSprite(SpriteDesign.ByKey(sprite));
        sentenceText.Text = sentence.Translate();
        band.Height = Sentence;
        // The controls of a watched battle stay at hand.
        shade.Enabled = Frames.CurrentBattle is { isReplay: false };
        foreach (var edge in edges) edge.Color = color;
        Motion.Count(band, 0, 1, EnterTime, size => band.DrawOffset.Scale = new(1, size)).With(Ease.QuadOut);
        Motion.Count(title, 1.6f, 1, EnterTime, size => title.Object.DrawOffset.Scale = new(size)).With(Ease.QuadIn);
    }

    private void Add(string icon, string title, int gained, int members, int league, int before, int capacity)
    {
        if (gained == 0) return;
        band.Height = Spoils;
        var made = column.Make<SpoilColumn>(spoils);
        made.Prepare(icon, title.Translate(), gained + members, league, before, capacity);
        columns.Add(made);
    }

    private void AddLoss(string icon, string title, int lost, int stock, int capacity)
    {
        if (Math.Min(lost, stock) is not (> 0 and var taken)) return;
        band.Height = Spoils;
        column.Make<SpoilColumn>(spoils).ShowLoss(icon, title.Translate(), taken, stock, capacity);
    }

    private IEnumerator<Wait> CountUp()
    {
        yield return Wait.Seconds(EnterTime);
        foreach (var next in columns) yield return Wait.For(Run(next.Count()));
    }

    private void Join()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        MenuPanelController.OpenMenuPanel(Membership, Hud.menuRoot);
    }

    /// <summary>For who wants to know more than the outcome.</summary>
    private void ShowReport()
    {
        if (report is var (own, enemy)) AlertController.ShowAlert("Battle report".Translate(), BattleSummary.Of(own, enemy));
    }

    /// <summary>A tap on the band.</summary>
    private void FinishCounting()
    {
        foreach (var each in columns) each.Finish();
    }
}
