using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Leads two players into a battle that both can see: finds it, loads it, and waits until both sides have everything.
/// </summary>
public sealed class LiveMatchPanel : MenuPanel
{
    private const int TimeLimit = 60, ParallelDownloads = 10, Full = 100;
    private const double StartDelay = 0.5, FirstRepeat = 1, NextRepeats = 5;

    /// <summary>Time to look at the other player, and to read what is different in a live battle.</summary>
    private const double LiveStartDelay = 2.5;

    public SceneObject searchPanel = null!;
    public SceneObject progressPanel = null!;
    public Button cancelButton = null!;
    public MatchSide player1 = null!;
    public MatchSide player2 = null!;
    public SceneObject rulesText = null!;

    private ChallengeDesign? challenge;
    private QVBattle? battle;
    private int attackerProgress, defenderProgress, filesDownloaded, requiredDownload;

    /// <summary>
    /// A battle was assigned, and the player can't leave; or all has failed, and closing the panel cancels nothing.
    /// </summary>
    private bool matched;

    /// <summary>The server has answered without a battle, and will name the opponent in a push.</summary>
    private bool isWaiting;

    private bool Attacks => battle?.AttackingUserId == UserManager.Instance.user.Id;
    private bool IsReady => attackerProgress >= Full && defenderProgress >= Full;

    /// <summary>Leads to the page from which it was opened.</summary>
    public override Action? WayBack => PageBelow.OrNull()?.WayBack;

    private MenuPanel? PageBelow => UIHierarchyController.GetHierarchyElements<MenuPanel>()
        .TakeWhile(panel => panel != this).LastOrDefault();

    public void Search(ChallengeDesign wanted)
    {
        challenge = wanted;
        BattleManager.runAwayClicked = false;
        Screen.Current.Window.KeepsAwake = true;
        MessageManager.newMessageDelegate.Add(this, news => Receive(news.Message, news.IsPusher));
        PusherManager.Instance.eventChannelsJoined.Add(this, AskAgain);
        ChallengeManager.Instance.CreateChallengeBattle(wanted.ChallengeDesignId, MatchComplete);
    }

    /// <summary>The search ends at once, not when the panel has faded: by then the player may search again.</summary>
    public override void CloseMenu(Action? endAction)
    {
        Withdraw();
        base.CloseMenu(endAction);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Screen.Current.Window.KeepsAwake = false;
        Withdraw();
    }

    /// <summary>An assigned battle would be lost by leaving.</summary>
    public override void HandleClose()
    {
        if (!matched) base.HandleClose();
    }

    /// <summary>Escape, or a tap outside the panel.</summary>
    public override void BackButtonPressed() => HandleClose();

    private void Withdraw()
    {
        if (matched || challenge is not { } sought) return;
        challenge = null;
        BattleManager.Instance.ClearBattleData();
        ChallengeManager.Instance.CancelChallenge(sought.ChallengeDesignId, endAction: null);
    }

    private void MatchComplete(QVServerMessage? error)
    {
        // The player may have left before this answer came, or a push may already have named the battle.
        if (!isShown || matched) return;
        // The server may have heard the call although its answer got lost, and may have found an opponent.
        if (error is { HasNoAnswer: true }) Withdraw();
        if (error != null) Fail(error);
        // An answer without a battle means that the server goes on searching. It announces the battle in a push.
        else if (BattleManager.Instance.currentBattle is { } found) InitializeMatch(found);
        else isWaiting = true;
    }

    /// <summary>
    /// A push that came while the line was broken is lost. A player who was matched then gets the same battle again.
    /// </summary>
    private void AskAgain()
    {
        if (!isShown || matched || !isWaiting || challenge is not { } sought) return;
        isWaiting = false;
        ChallengeManager.Instance.CreateChallengeBattle(sought.ChallengeDesignId, MatchComplete);
    }

    private void Receive(QVMessage message, bool isPusher)
    {
        if (!isPusher || !isShown) return;
        if (message.ActivityType == ActivityType.BattleLoadProgress) MatchProgressUpdate(message.ActivityArgument);
        else if (message.ActivityType == ActivityType.BattleMatched && !matched
            && message.ActivityArgument.ToNullableInt() is { } id)
        {
            matched = true;
            BattleManager.Instance.GetBattle(id, (text, success, _) =>
            {
                if (!success) AlertController.ShowReloadAlert(text);
                else if (this.IsAlive() && battle == null) InitializeMatch(BattleManager.Instance.currentBattle!);
            }, getLiveAI: true);
        }
    }

    internal void InitializeMatch(QVBattle found)
    {
        battle = found;
        matched = true;
        PusherManager.Instance.SubscribeToChannel(PusherManager.PusherChannelType.Battle, "message",
            found.BattleId.ToString(CultureInfo.InvariantCulture));
        SoundManager.Instance.PlaySound("found.ogg");
        titleText.Text = "Opponent found".Translate();
        player1.Show(UserManager.Instance.user);
        player2.Show(Attacks ? found.DefendingQvUser : found.AttackingQvUser);
        if (!Attacks)
        {
            // The attacker stands on the left, as in the battle.
            player2.Object.SetFirst();
            player1.Object.SetLast();
        }
        searchPanel.Active = false;
        progressPanel.Active = true;
        rulesText.Active = found.IsLive;
        Run(DownloadTimeLimiter());
        DownloadAssetFiles(MatchPictures.Of(found));
    }

    private void DownloadAssetFiles(HashSet<int> ids)
    {
        var missing = new Stack<QVFile>(ids.Select(FileManager.GetFileById).OfType<QVFile>()
            .Where(static file => !file.DoesFileExist()));
        requiredDownload = missing.Count;
        if (missing.Count == 0) Run(ReportLoaded());
        else AssetFileManager.Instance.downloadAssets(missing,
            new(Object, (_, progress, _, _, _, _, _) => AssetFilesDownloaded(progress)), downloadSeed: 0,
            ParallelDownloads);
    }

    /// <summary>A file that failed counts, too: a missing picture stops no battle.</summary>
    private void AssetFilesDownloaded(int progress)
    {
        if (progress < Full || !this.IsAlive() || battle == null) return;
        filesDownloaded++;
        var percentage = filesDownloaded * Full / requiredDownload;
        if (filesDownloaded == requiredDownload) Run(ReportLoaded());
        // Only round figures are reported: not every file is worth a call.
        else if (percentage % 10 == 0)
            ChallengeManager.Instance.UpdateChallengeLoading(battle.BattleId, percentage, endAction: null);
    }

    /// <summary>
    /// Repeats the call until both sides are ready, since the first one may come before the battle's channel is joined.
    /// </summary>
    private IEnumerator<Wait> ReportLoaded()
    {
        for (var wait = FirstRepeat; !IsReady && battle != null; wait = NextRepeats)
        {
            ChallengeManager.Instance.UpdateChallengeLoading(battle.BattleId, Full, endAction: null);
            yield return Wait.Seconds(wait);
        }
    }

    /// <summary>"1:40|2:100": the attacking side first.</summary>
    private void MatchProgressUpdate(string argument)
    {
        if (battle == null || IsReady) return;
        var sides =
            argument.Split('|').Select(static side => side[(side.IndexOf(':') + 1)..].ToNullableInt()).ToList();
        if (sides is not [{ } attacker, { } defender, ..]) return;
        attackerProgress = Math.Max(attackerProgress, attacker);
        defenderProgress = Math.Max(defenderProgress, defender);
        player1.ShowLoaded(Attacks ? attackerProgress : defenderProgress);
        player2.ShowLoaded(Attacks ? defenderProgress : attackerProgress);
        if (!IsReady) return;
        // A captain that the computer plays says nothing during the battle, so its channel isn't needed.
        if (!battle.IsLive) PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Battle);
        Motion.After(this, battle.IsLive ? LiveStartDelay : StartDelay, () => MatchStart.Live(battle));
    }

    private IEnumerator<Wait> DownloadTimeLimiter()
    {
        yield return Wait.Seconds(TimeLimit);
        if (IsReady || battle == null) yield break;
        ChallengeManager.Instance.CancelChallengeLoading(battle.BattleId, endAction: null);
        PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Battle);
        var page = PageBelow;
        Fail(new QVServerMessage($"{"Session timed out.".Translate()} {"Please try again.".Translate()}"),
            () => page.OrNull()?.CloseMenu());
    }

    private void CancelChallengeClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        HandleClose();
    }

    /// <summary>The page below stays as it was, unless the end of the message closes it.</summary>
    private void Fail(QVServerMessage message, Action? closed = null)
    {
        battle = null;
        // The server has ended the search or the battle, so closing the panel must not cancel it once more.
        matched = true;
        BattleManager.Instance.ClearBattleData();
        CloseMenu();
        AlertController.ShowRefusal(message, closed);
    }
}
