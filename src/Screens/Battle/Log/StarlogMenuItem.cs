/*
 * Draws one battle as a log entry and handles its buttons. SetBattleLog stores the battle and
 * refreshes everything from it: art, text, spoils and the state of the buttons. BattleLine decides
 * the wording and whose gains or losses count, and ShowSpoils turns that choice into figures. The
 * button handlers later read the stored battle, so SetBattleLog has to run before they are of use.
 * Sharing goes through shareReplayAction for fleet members and straight to the friend panel for
 * others.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One battle of a log: who fought whom, what it brought, and what can still be done about it.</summary>
public sealed class StarlogMenuItem : Component
{
    /// <summary>The league whose badge isn't shown here: the badge of the league below takes its place.</summary>
    private const int HiddenLeague = 16;

    private Image frame => Object.Get<Image>()!;
    public Image background = null!;
    public Image infoIcon = null!;
    public Label infoText = null!;
    public SceneObject resultPanel = null!;
    public Label resultText = null!;
    public SceneObject mineralResults = null!;
    public SceneObject gasResults = null!;
    public SceneObject supplyResults = null!;
    public SceneObject trophyResults = null!;
    public SceneObject starResults = null!;
    public SceneObject powerScoreResults = null!;
    public Label mineralText = null!;
    public Label gasText = null!;
    public Label supplyText = null!;
    public Label trophyText = null!;
    public Label starText = null!;
    public Label powerScoreText = null!;
    public Image challengeResultIcon = null!;
    public SceneObject buttonsPanel = null!;
    public Button replayButton = null!;
    public Button inspectButton = null!;
    public Button shareButton = null!;
    public Button revengeButton = null!;
    public Image revengeIcon = null!;

    /// <summary>
    /// What sharing does for a member of a fleet, who can choose between the fleet and a friend. The list that holds
    /// the row sets it.
    /// </summary>
    [NotCopied] public Action? shareReplayAction { get; set; }
    /// <summary>
    /// Starts as an empty battle rather than null, so the properties below can read it before
    /// SetBattleLog has run.
    /// </summary>
    [NotCopied] public QVBattle QvBattle { get; private set; } = new();

    /// <summary>
    /// Falls back to 0 while no ship is loaded.
    /// </summary>
    private static int OwnShip => ShipManager.Instance.PlayerShip?.ShipId ?? 0;
    private bool IsAttacker => QvBattle.AttackingShipId == OwnShip;

    /// <summary>
    /// A battle needs a random seed other than 0. Beyond that, a friendly battle passes at once,
    /// while others need the same outcome from client and server, unless MayWatchDisputed lifts
    /// that condition.
    /// </summary>
    private bool IsReplayable => QvBattle.RandomSeed != 0
        && (QvBattle.BattleType == BattleType.Friendly || QvBattle.ClientOutcomeType == QvBattle.ServerOutcomeType
            || MayWatchDisputed);

    /// <summary>Whether battles can be watched even if they ended differently on the server than in the game.</summary>
    private static bool MayWatchDisputed => !FeatureManager.disableDesyncReplay || !Configuration.IsProdEnvironment
        || UserManager.Instance.user.IsAdmin;

    /// <summary>
    /// Sets every visible part anew, including parts to hide, so an item that showed another battle
    /// before keeps nothing of it. It also makes the inspect and replay buttons clickable again
    /// after a click disabled them.
    /// </summary>
    public void SetBattleLog(QVBattle battle, bool showButtons, bool showTime, bool showTrophyRewardsOnly,
        bool hasDefeatWins)
    {
        QvBattle = battle;
        infoIcon.Object.Active = showButtons;
        buttonsPanel.Active = showButtons;
        ShowArt(battle);
        var line = BattleLine.Of(battle, OwnShip, hasDefeatWins);
        infoText.Text = showTime ? "{0} ago".Filled(Elapsed(battle)).WithValue(line.Text) : line.Text;
        challengeResultIcon.Object.Active = battle.ChallengeDesign != null;
        if (battle.ChallengeDesign != null)
            challengeResultIcon.SetImageSprite(SpriteDesign.ByKey(line.ChallengeArt ?? ""));
        // A challenge shows its own icon instead of spoils: Hidden matches no case in ShowSpoils,
        // so all amounts stay 0 and the result panel disappears.
        ShowSpoils(battle, battle.ChallengeDesign == null ? line.Spoils : Spoils.Hidden, showTrophyRewardsOnly);
        inspectButton.Interactable = true;
        replayButton.Interactable = true;
        shareButton.Interactable = IsReplayable;
        revengeButton.Interactable = battle.CanBeRevenged;
        revengeIcon.Color = Color.White.WithAlpha(battle.CanBeRevenged ? 1 : 0.4f);
    }

    /// <summary>
    /// Seconds aren't shown, so the time is raised to at least 60: a battle that ended 20 seconds
    /// ago counts as one minute. This also covers a battle date slightly ahead of the current time.
    /// </summary>
    private static string Elapsed(QVBattle battle) =>
        SharedManager.ConvertTimeToString((int)Math.Max(60,
                (SharedManager.CurrentTime() - battle.BattleDate).TotalSeconds),
            TimeFormat.Suffix, showSeconds: false).TrimEnd();

    private void ShowArt(QVBattle battle)
    {
        // Only a defeat of the player's own side counts as lost. A draw, a retreat or a battle in
        // which the own ship took no part gets the ordinary frame.
        var hasLost = IsAttacker
            ? battle.OutcomeType == OutcomeType.DefenderWon
            : battle.DefendingShipId == OwnShip && battle.OutcomeType == OutcomeType.AttackerWon;
        var frameKey = hasLost ? "BattleLogLose" : "chatTextBox";
        // Comes after the choice by result because a star battle has the same frame whether won or
        // lost.
        if (battle.IsStarBattle) frameKey = "TourBattleStarlog";
        frame.SetImageSprite(SpriteDesign.ByKey(frameKey), nativeSize: false, ImageKind.Sliced);
        background.Object.Active = battle.IsStarBattle || battle.BattleType == BattleType.PVPRevenge;
        if (background.Object.Active)
            background.SetImageSprite(
                SpriteDesign.ByKey(battle.IsStarBattle ? "TourBattleStarlogBg" : "RevengeBattleStarlogBg"),
                nativeSize: false, battle.IsStarBattle ? ImageKind.Tiled : ImageKind.Sliced);
        infoIcon.SetImageSprite(BadgeOf(battle), nativeSize: false);
    }

    /// <summary>
    /// The first match wins: star battle, then Legendary battle, then the player's own present
    /// league. For ordinary battles the badge therefore tells nothing about the league at the time
    /// of the battle. Without a league the result is null.
    /// </summary>
    private static SpriteDesign? BadgeOf(QVBattle battle)
    {
        if (battle.IsStarBattle) return SpriteDesign.ByKey("GxyTournamentIcon");
        if (battle.LeagueType == LeagueType.Legendary) return SpriteDesign.ByKey("PvP_Badge_Legend");
        var league = UserManager.Instance.user.QvLeague;
        if (league?.LeagueId == HiddenLeague) league = LeagueManager.GetBehindLeagueFromLeague(league);
        return league?.LogoSprite;
    }

    /// <summary>
    /// Amounts for one side, used for gains and losses alike so that both can be passed to Show in
    /// pairs.
    /// </summary>
    private readonly record struct Haul(int Minerals, int Gas, int Supplies, int Trophies, int Stars, int PowerScore);

    /// <summary>
    /// Fills at most one of the two hauls; the other stays at zero. Trophies are named from the
    /// attacker's view: with WinTrophyResult 15 and LoseTrophyResult 10, a winning defender gains
    /// 10 and a losing defender loses 15. Losses carry no stars.
    /// </summary>
    private void ShowSpoils(QVBattle b, Spoils spoils, bool trophiesOnly)
    {
        Haul gains = default, losses = default;
        switch (spoils)
        {
            case Spoils.AttackerWin:
                gains = new(b.AttackerWinMineralsResult, b.AttackerWinGasResult, b.AttackerWinSupplyResult,
                    b.WinTrophyResult, b.AttackerWinScoreResult, b.AttackerWinPowerScoreResult);
                break;
            case Spoils.DefenderWin:
                gains = new(b.DefenderWinMineralsResult, b.DefenderWinGasResult, b.DefenderWinSupplyResult,
                    b.LoseTrophyResult, b.DefenderWinScoreResult, b.DefenderWinPowerScoreResult);
                break;
            case Spoils.AttackerLoss:
                losses = new(b.AttackerLoseMineralsResult, b.AttackerLoseGasResult, b.AttackerLoseSupplyResult,
                    b.LoseTrophyResult, Stars: 0, b.AttackerLosePowerScoreResult);
                break;
            case Spoils.DefenderLoss:
                losses = new(b.DefenderLoseMineralsResult, b.DefenderLoseGasResult, b.DefenderLoseSupplyResult,
                    b.WinTrophyResult, Stars: 0, b.DefenderLosePowerScoreResult);
                break;
        }
        Show(mineralResults, mineralText, gains.Minerals, losses.Minerals, trophiesOnly);
        Show(gasResults, gasText, gains.Gas, losses.Gas, trophiesOnly);
        Show(supplyResults, supplyText, gains.Supplies, losses.Supplies, trophiesOnly);
        // Trophies ignore trophiesOnly, since they are what remains when the other entries are
        // hidden.
        Show(trophyResults, trophyText, gains.Trophies, losses.Trophies, isHidden: false);
        Show(starResults, starText, gains.Stars, losses.Stars, trophiesOnly);
        Show(powerScoreResults, powerScoreText, gains.PowerScore, losses.PowerScore, trophiesOnly);
        // Reads the states that the calls to Show have just set, so it must follow them. With no
        // entry left, the whole panel goes.
        resultPanel.Active = mineralResults.Active || gasResults.Active || supplyResults.Active
            || trophyResults.Active || starResults.Active || powerScoreResults.Active;
        resultText.Text = "Battle Spoils".Translate() + ":";
    }

    /// <summary>
    /// A gain takes precedence over a loss, and an entry without either is hidden. Gain 0 and loss
    /// 262 give a red 262 without a minus sign; the colour alone marks it as a loss.
    /// </summary>
    private static void Show(SceneObject entry, Label text, int gain, int loss, bool isHidden)
    {
        entry.Active = !isHidden && (gain > 0 || loss > 0);
        text.Text = gain > 0 ? gain.ToFormattedString(roundUp: false) : $"<color=red>{loss}</color>";
    }

    private void ViewReplay()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The replay button stays clickable for such a battle, unlike the share button, so that a
        // click can explain why there is nothing to watch.
        if (!IsReplayable)
        {
            AlertController.ShowAlert("Replay Unavailable".Translate(), QVBattle.ReplayObstacle.Translate());
            return;
        }
        // Keeps a second click from starting the replay twice; SetBattleLog enables the button
        // again.
        replayButton.Interactable = false;
        MatchStart.Replay(QvBattle.BattleId);
    }

    private void InspectShip()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        inspectButton.Interactable = false;
        // Picks the other side: the defender if the own ship attacked, otherwise the attacker.
        MatchStart.Inspect(IsAttacker ? QvBattle.DefendingUserId : QvBattle.AttackingUserId);
    }

    private void Revenge()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The button is disabled and the match started only inside the callback, so until AskArmed
        // calls it the player can click again.
        ShipReadiness.AskArmed(() =>
        {
            revengeButton.Interactable = false;
            MatchStart.Revenge(QvBattle);
        });
    }

    private void ShareReplay()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // An AllianceId other than 0 means membership of a fleet. The holder of the row must then
        // have set shareReplayAction, or the click does nothing more. Without a fleet, the friend
        // panel opens only if there is somebody to choose.
        if (UserManager.Instance.user.AllianceId != 0) shareReplayAction?.Invoke();
        else if (ShareReplayFriends.Friends.Count > 0) ShareReplayToFriend(QvBattle);
        else AlertController.ShowAlert("No Friends Available".Translate(),
            "You have no available friends to share this replay with!".Translate());
    }

    /// <summary>
    /// Static because ShareReplayControlPanel calls it too, with a battle of its own. If the panel
    /// can't be created, it returns without a message.
    /// </summary>
    public static void ShareReplayToFriend(QVBattle battle)
    {
        if (MenuPanelController.CreateMenuPanel("shareReplayFriendPanel",
                    GameController.CurrentSceneController?.GetMenuPanel())
                .OrNull()?.Get<ShareReplayFriendPanel>() is not { } panel)
            return;
        // The battle is handed over before the panel becomes active, so the friend list has it by
        // the time a friend can be clicked.
        panel.friendsTab.selectedReplay = battle;
        panel.Object.Active = true;
        panel.ShowMenu();
    }
}
