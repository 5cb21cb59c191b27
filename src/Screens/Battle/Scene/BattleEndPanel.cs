using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// How the battle ended, and what it brought: one band over the window, the beaten ship
/// above it, once that has burst. The button there leads home once the server has the result.
/// </summary>
public sealed partial class BattleEndPanel : BattlePart, IBattleEnd
{
    private const double BurstTime = 1.8;
    private const float Shade = 0.375f;

    public OpacityGroup panel = null!;
    public Image shade = null!;
    public ResultBand result = null!;
    public SceneObject repairText = null!;
    public Button reportButton = null!;

    private bool isFailedEscape, isSeen;

    /// <summary>Steps that wait until the result is seen.</summary>
    private Action? afterBurst;

    /// <summary>The advice under the outcome. The score of a challenge comes below it.</summary>
    private string advice = "";
    private (ShipReport Own, ShipReport Enemy)? report;

    /// <summary>It is all over. Until the result is shown, a ship is bursting.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>
    /// A player who was attacked while away sees the defeat here for the first time. After a defence that held there is
    /// nothing to explain.
    /// </summary>
    private static bool IsLostDefense =>
        Frames.CurrentBattle is { isReplay: true, ChallengeDesign: null, OutcomeType: OutcomeType.AttackerWon } battle
        && CurrentPlayer.Instance.Ship?.ShipId == battle.DefendingShipId;

    /// <summary>The first victory is a lesson: what it brought stays in the light.</summary>
    protected override void OnCreated() => continueButton.Object.Get<TutorialObject>()!.about = result.spoils;

    public void ShowVictory()
    {
        Prepare("VICTORY", "victory", ResultBand.Gold, sentence: "");
        WatchLoser("Win");
    }

    /// <param name="showButtons">Unused: the way home opens by itself.</param>
    public void ShowDefeat(bool showButtons)
    {
        Prepare("DEFEAT", "defeat", ResultBand.Red, ReasonForDefeat());
        WatchLoser("Loose");
        if (Frames.CurrentBattle is not { isReplay: false } battle) return;
        // A lost attack in the legendary league costs nothing.
        if (battle.LeagueType == LeagueType.Legendary) return;
        var ship = Own.QVShip;
        result.ShowLoss("icon.mineral.large", "Minerals", battle.AttackerLoseMineralsResult,
            ship.MineralQvItem?.Quantity ?? 0, ship.MineralCapacity);
        result.ShowLoss("icon.gas.large", "Gas", battle.AttackerLoseGasResult, ship.GasQvItem?.Quantity ?? 0,
            ship.GasCapacity);
        result.ShowLoss("icon.trophy.large", "Trophies", battle.LoseTrophyResult,
            CurrentPlayer.Instance.User?.Trophy ?? 0, capacity: 0);
        repairText.Active = result.spoils.Children.Count > 0;
    }

    private string ReasonForDefeat()
    {
        if (isFailedEscape) return "The escape failed.";
        return IsLostDefense ? BattleAdvice.AfterLostDefense() : Advice(BattleAdvice.AfterLoss);
    }

    /// <param name="showResults">Unused: the result is always shown.</param>
    public void ShowTimeout(bool showResults)
    {
        Prepare("DRAW", "AI_Battle_Draw", ResultBand.Steel, Advice(BattleAdvice.AfterDraw));
        ShowResult();
    }

    /// <param name="showResults">Unused: the result is always shown.</param>
    public void ShowEscape(bool showResults)
    {
        // Only the attacker can escape. The defender, or a friend, may watch it later.
        var isOwnShip = Frames.CurrentBattle is not { isReplay: true } battle
            || CurrentPlayer.Instance.Ship?.ShipId == battle.AttackingShipId;
        Prepare("ESCAPED", "AI_Battle_Draw", ResultBand.Steel, isOwnShip ? "Your ship got away." : "");
        ShowResult();
    }

    public void ShowDefeatText()
    {
        isFailedEscape = true;
        Hud.answer.Show(Own.Object, "The escape failed.");
    }

    public void AnimateVictoryRewards(VictoryRewards rewards) => result.ShowGains(rewards);

    /// <summary>
    /// Shows the experience in a replay. It is the attacker's, so it is there only if the attacker has won.
    /// </summary>
    public void AnimateExpText(int exp)
    {
        if (exp > 0 && Frames.CurrentBattle is { isReplay: true, OutcomeType: OutcomeType.AttackerWon })
            result.Say("EXP +{0}".Filled(exp));
    }

    /// <summary>
    /// Where the player stands now in the challenge. The score is known only when everything is over.
    /// </summary>
    public void ShowChallengeResults()
    {
        if (Frames.CurrentBattle is not { isReplay: false, ChallengeDesign: { } challenge } battle) return;
        // In a live battle the other player's game may have reported the end first, so only the
        // server's count is right.
        if (battle.IsLive && !isCounted) return;
        var player = UserManager.Instance.user;
        if (challenge.ChallengeType != ChallengeType.WarGame)
            result.Say(advice, "Wins: {0} of {1}. Losses: {2} of {3}.".Filled(player.ChallengeWins,
                challenge.ChallengeScoringArgument, player.ChallengeLosses, challenge.Lives));
        else if (BattleManager.Instance.currentBattleReport is { battleOutcome: not OutcomeType.Playing } fought)
            result.Say(advice, (string.IsNullOrWhiteSpace(challenge.ScoreTitle)
                ? "Score".Translate()
                : challenge.ScoreTitle).WithValue(new UserChallengeLadder
                {
                    ChallengeDesignId = challenge.ChallengeDesignId, Score = challenge.ScoreOf(fought)
                }.DisplayedScoreString));
    }

    /// <summary>Shows the chat, which only a live battle has.</summary>
    public void SetChatUIState(bool on)
    {
        if (World.Current.Find<BattleChatPanel>() is { } chat) chat.Object.Active = on;
    }

    /// <summary>A watched battle is shown again.</summary>
    public void Hide()
    {
        continueButton.Object.Active = false;
        panel.Object.Active = false;
        repairText.Active = false;
        isFailedEscape = false;
        isSeen = false;
        HasEnded = false;
        result.Clear();
    }

    /// <summary>Advice is only for players who gave orders themselves.</summary>
    private static string Advice(Func<string> find) =>
        Frames.CurrentBattle is { isReplay: false, TakesOrders: true } ? find() : "";

    private void Prepare(string word, string sprite, Color color, string sentence)
    {
        if (HasEnded) return;
        HasEnded = true;
        // The lessons would explain again how to fight, and an open menu would cover the result.
        Hud.lessons.Active = false;
        GuideTip.Dismiss();
        AlertController.HideEscapeMenu();
        Hud.ToggleBattleControls(on: false);
        var battleReport = Configuration.BattleReportEnabled ? BattleManager.Instance.currentBattleReport : null;
        report = battleReport?.GetShipReport(Own.QVShip.ShipId) is { } own
                && battleReport.GetShipReport(Enemy.QVShip.ShipId) is { } enemy
            ? (own, enemy)
            : null;
        reportButton.Object.Active = report != null;
        // The shade would cover the controls of a watched battle, which are still needed.
        shade.Object.Active = Frames.CurrentBattle is { isReplay: false };
        shade.Alpha = 0;
        panel.Alpha = 0;
        panel.CatchesPointer = false;
        panel.Object.Active = true;
        result.Prepare(word, sprite, color, sentence);
        advice = sentence.Translate();
    }

    /// <summary>
    /// The loser bursts in plain sight, and burns above the result. In a replay the player already knows the end.
    /// </summary>
    private void WatchLoser(string music)
    {
        Scene.view.LookUpAt(Enemy.Hp > 0 ? Own : Enemy);
        afterBurst += () => SoundManager.Instance.PlayMusic(music);
        if (Frames.IsRerun)
        {
            ShowResult();
            return;
        }
        AlertController.HoldNotifications(hold: true);
        Motion.After(this, BurstTime, ShowResult);
    }

    private void ShowResult()
    {
        if (isSeen) return;
        isSeen = true;
        panel.CatchesPointer = true;
        shade.FadeTo(Shade, ResultBand.EnterTime);
        panel.FadeTo(1, ResultBand.EnterTime);
        result.Enter();
        AlertController.HoldNotifications(hold: false);
        ShowWayHome();
        afterBurst?.Invoke();
        afterBurst = null;
    }

    /// <summary>Numbers of the battle, for players who want to know more than the outcome.</summary>
    private void ShowReport()
    {
        if (report is { } ships)
            MenuPanelController.Open<BattleReportPanel>(table => table.Show(Hud.playerStatus.nameText.Text, ships.Own,
                Hud.enemyStatus.nameText.Text, ships.Enemy));
    }

    /// <summary>
    /// A tap anywhere: enough has burst, or been counted. Taps in the
    /// first half second were meant for the fight, and do nothing.
    /// </summary>
    private void Hurry()
    {
        if (isSeen) result.FinishCounting();
        else if (mayLeave) ShowResult();
    }

    /// <summary>Notices are held back until the result is seen or the scene is left.</summary>
    protected override void OnDisabled()
    {
        if (HasEnded && !isSeen) AlertController.HoldNotifications(hold: false);
    }
}
