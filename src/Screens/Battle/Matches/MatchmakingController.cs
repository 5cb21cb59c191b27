/*
 * Takes a match from the request that MatchStart left in static values to the moment when the
 * ship's view can be built. InitializeMatchmaking chooses between a visit and SetupMatchmaking,
 * which in turn chooses a replay, a known opponent or a new search. Battles come back through
 * MatchFound and BattleReady, visits and scans through InspectSuccess; both set the target user
 * and ship. Once the pictures are loaded, AssetsLoaded calls startShipCreationDel, and the scene
 * and the ShipCreated, RoomsCreated and CrewInitialized steps take turns from there.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Finds the opponent of a coming battle, or another ship to look at, and has the hosting
/// scene build it step by step: the scene answers the hooks and owns everything that is seen.
/// </summary>
public sealed partial class MatchmakingController : TempSingleton<MatchmakingController>
{
    private const double SearchInterval = 1;

    // These values tell the next scene what it is to do. MatchStart clears them all before it sets its own.
    [PerSession] public static partial int inspectedUserId { get; set; }
    /// <summary>
    /// A fleet war's battle needs this and the target below together, as CreateBattle shows. The
    /// target alone is enough to have its ship shown first.
    /// </summary>
    [PerSession] public static partial Engagement? engagement { get; set; }
    [PerSession] public static partial EngagementGroupUser? engagementGroupUserTarget { get; set; }
    [PerSession] public static partial bool isInspectingStarbase { get; set; }
    [PerSession] public static partial int battleMarkerId { get; set; }
    [PerSession] public static partial bool isTournamentMatching { get; set; }

    /// <summary>An opponent or a replay is awaited. A ship that is only looked at doesn't count.</summary>
    [PerSession] public static partial bool searchingForEnemyPlayer { get; set; }

    /// <summary>A scan is running: from the press until its findings have replaced the shown ship.</summary>
    [PerSession] public static partial bool isScanning { get; set; }

    /// <summary>
    /// The hosting scene sets these hooks. They are called with ?., so one that isn't set is passed
    /// over silently, and a chain that depends on it, such as the building of the ship, ends there.
    /// </summary>
    [NotCopied] public Action? createMatchBGDel { get; set; }
    [NotCopied] public Action? initInspectDel { get; set; }
    [NotCopied] public Action<bool>? showMatchmakingUIDel { get; set; }
    [NotCopied] public Action<string>? goToSceneDel { get; set; }
    [NotCopied] public Action? animateMatchmakingBackgroundDel { get; set; }
    [NotCopied] public Action? checkInspectReadyDel { get; set; }
    [NotCopied] public Action<QVShip>? startShipCreationDel { get; set; }
    [NotCopied] public Action<ShipEntity>? createRoomsDel { get; set; }
    [NotCopied] public Action<ShipEntity>? createCrewsDel { get; set; }
    [NotCopied] public Action? shipInitCompleteDel { get; set; }
    [NotCopied] public Action? battleCanceledDel { get; set; }
    [NotCopied] public Action? exitInspectDel { get; set; }

    /// <summary>
    /// Handlers of the battle requests sent by CreateBattle, kept so that cancelling or destroying
    /// the controller can invalidate them.
    /// </summary>
    private readonly List<CompletionHandler> downloadHandlers = [];
    /// <summary>
    /// Start of the span that is logged when a star battle turns up. It is set when the player's
    /// ship is loaded and again after each star battle.
    /// </summary>
    private DateTime matchmakingStartDate;
    /// <summary>
    /// Steady clock reading of the last usable battle. Negative infinity makes the first delay
    /// negative, so the first search doesn't wait.
    /// </summary>
    private double lastMatchReturned = double.NegativeInfinity;

    [NotCopied] public QVUser? TargetQvUser { get; private set; }
    [NotCopied] public QVShip? TargetQVShip { get; private set; }

    /// <summary>The opponent's rooms can be seen.</summary>
    public bool shipScanned { get; set; }

    private static BattleManager Battles => BattleManager.Instance;

    /// <summary>
    /// Leaves searchingForEnemyPlayer and isScanning alone; OnCreated resets those two for each new
    /// controller.
    /// </summary>
    public static void ClearStaticMatchmakingData()
    {
        inspectedUserId = 0;
        battleMarkerId = 0;
        isTournamentMatching = false;
        isInspectingStarbase = false;
        engagement = null;
        engagementGroupUserTarget = null;
    }

    /// <summary>Starts the search, the replay or the visit, once the hosting scene has its data.</summary>
    /// <param name="galaxyState">Whether the search begins on the map, where the music changes almost at once.</param>
    public void InitializeMatchmaking(bool galaxyState)
    {
        if (engagementGroupUserTarget != null && inspectedUserId == 0)
            BattleManager.currentBattleType = BattleType.Engagement;
        // A visit that was asked for wins over the target of a war: with inspectedUserId 12 and a
        // target whose UserId is 30, ship 12's owner is shown. Zero means that there is nobody to
        // visit.
        var shownUserId = inspectedUserId != 0 ? inspectedUserId : engagementGroupUserTarget?.UserId ?? 0;
        if (shownUserId != 0)
        {
            // The visit goes on in InspectSuccess. No music is started here and no battle is asked
            // for.
            ShipManager.Instance.InspectShipByUserId(shownUserId, isInspectingStarbase, new(Object, InspectSuccess));
            return;
        }
        if (galaxyState) SoundManager.Instance.PlayMusic("Searching", transitionOverride: 0.1f);
        else SoundManager.Instance.PlayMusic("Searching");
        SetupMatchmaking();
    }

    public void SetupMatchmaking()
    {
        var challenge = Battles.currentBattle?.ChallengeDesign;
        var showsOpponent = challenge?.ChallengeType is ChallengeType.ShipChallenge or ChallengeType.WarGame;
        // A challenge of another type has no opponent to present, so it goes straight to the
        // battle scene. A replay is exempt, since it still has to be loaded.
        if (challenge != null && !showsOpponent && Battles.currentBattle is { isReplay: false })
        {
            goToSceneDel?.Invoke(nameof(GameSceneName.BattleScene));
            return;
        }
        createMatchBGDel?.Invoke();
        // The replay is tested first, so a replay id wins over any challenge that is still the
        // current battle.
        if (BattleManager.replayId != 0) InitializeReplay();
        else if (showsOpponent)
        {
            ShowMatchmakingUI(isReplay: false);
            // The battle is already there, so its answer is given at once. searchingForEnemyPlayer
            // stays false, which keeps MatchFound from counting this as a search.
            MatchFound(message: "", success: true, ErrorCode.NoError);
        }
        else if (challenge == null)
        {
            // Stays on through the whole search and is taken back in OnDestroyed.
            Screen.Current.Window.KeepsAwake = true;
            ShowMatchmakingUI(isReplay: false);
            if (ShipManager.Instance.PlayerShip?.UserId == UserManager.Instance.user.Id)
                PlayerShipLoaded(success: true, message: "");
            else ShipManager.Instance.DownloadShip(UserManager.Instance.user.Id,
                (message, success, _) => PlayerShipLoaded(success, message));
        }
        else AlertController.ShowReloadAlert("An error has occurred.".Translate(), "Error");
    }

    /// <summary>
    /// A player aboard the fleet's starbase still fights with their own ship, which has now been loaded.
    /// </summary>
    private void PlayerShipLoaded(bool success, string message)
    {
        if (!success)
        {
            AlertController.ShowReloadAlert(message);
            return;
        }
        // Taken only now, so the time spent on loading the player's ship isn't counted as
        // searching.
        matchmakingStartDate = Clock.Current.DeviceUtc;
        StartEnemySearch();
    }

    public void InitializeReplay()
    {
        searchingForEnemyPlayer = true;
        ShowMatchmakingUI(isReplay: true);
        animateMatchmakingBackgroundDel?.Invoke();
        Battles.GetBattle(BattleManager.replayId, (message, success, code) => MatchFound(message, success, code),
            getLiveAI: false);
    }

    /// <summary>Begins a search, at the earliest a second after the last answer.</summary>
    public void StartEnemySearch()
    {
        searchingForEnemyPlayer = true;
        animateMatchmakingBackgroundDel?.Invoke();
        // A mission's battle is already known and needs no request. Otherwise the rest of the
        // second is waited for: an answer 0.3 seconds ago leaves a delay of 0.7, one 5 seconds ago
        // gives -4 and no wait.
        if (Battles.currentBattle is { MissionDesignId: not 0 })
            MatchFound(message: "", success: true, ErrorCode.NoError);
        else Run(DelayCreateBattle(SearchInterval - (Clock.Current.Steady - lastMatchReturned)), "Search");
    }

    private IEnumerator<Wait> DelayCreateBattle(double delay)
    {
        // Lets a battle that is still being created finish first, so that two requests don't
        // overlap. The delay was worked out before this wait and is added after it.
        yield return Wait.Until(static () => !Battles.isCreating);
        if (delay > 0) yield return Wait.RealSeconds(delay);
        CreateBattle();
    }

    public void CreateBattle()
    {
        // The player's ship must be loaded by now, which is why the search starts from
        // PlayerShipLoaded. Without it no request is sent.
        if (ShipManager.Instance.PlayerShip is not { } own) return;
        var hp = (int)own.ConvertedHp;
        var handler = NewHandler((message, success, code) => MatchFound(message, success, code));
        // A test and a revenge both carry the type PVPRevenge, which has no case in the switch
        // below, so they have to be recognised by their own values first.
        if (BattleManager.forceTargetShipId != 0)
            Battles.CreateTestBattle(BattleManager.forceTargetShipId, hp, handler);
        else if (BattleManager.RevengeQvBattle is { } lost) Battles.RevengeBattle(lost.BattleId, hp, handler);
        else
        {
            // The guarded cases need their data as well as their type: a raid its fleet, an
            // engagement the war, the player's place in it and the target. MatchStart sets these
            // before the scene opens.
            switch (BattleManager.currentBattleType)
            {
                case BattleType.PVP:
                    Battles.CreateBattle(handler, hp, isTournamentMatching);
                    break;
                case BattleType.Friendly: Battles.CreateFriendlyBattle(handler, BattleManager.friendUserId, hp); break;
                case BattleType.Raid when BattleManager.RaidedQvAlliance is { } fleet:
                    Battles.CreateRaidBattle(handler, fleet.AllianceId, hp);
                    break;
                case BattleType.PVE: Battles.CreateBattleFromMarker(handler, battleMarkerId, hp); break;
                case BattleType.Engagement when engagement is { PlayerEngagementGroupUser: { } self } fight
                    && engagementGroupUserTarget is { } target:
                    Battles.CreateEngagementBattle(fight.EngagementId, self.EngagementGroupUserId,
                        target.EngagementGroupUserId, handler);
                    break;
            }
        }
    }

    public void MatchFound(string message, bool success, ErrorCode errorCode)
    {
        // The answer may arrive after the scene is gone, when neither alerts nor hooks should
        // follow.
        if (IsDestroyed) return;
        // Read before it is cleared, because the steps below must tell a search or replay that was
        // awaited from a challenge whose opponent was known.
        var wasSearching = searchingForEnemyPlayer;
        searchingForEnemyPlayer = false;
        if (!success)
        {
            AlertController.ShowAlert("Oops".Translate(), message, isError: true, closeAction: () => Leave(errorCode));
            return;
        }
        // The avenged battle is locked only once the revenge has succeeded, so a failed request
        // leaves it as it was.
        if (wasSearching && BattleManager.RevengeQvBattle is { } avenged) avenged.BattleType = BattleType.PVPLocked;
        // Counts the opponents found for the tournament. CancelBattle sets it back to 0 when a
        // star battle is turned down.
        if (wasSearching && isTournamentMatching) BattleManager.starBattleSearches++;
        BattleReady(() => Leave(errorCode));
    }

    public void BattleReady(Action errorHandle)
    {
        // A successful answer can still lack the battle or one of its ships. It is then treated as
        // a failure, since the steps below need both ships.
        if (Battles.currentBattle is not { } battle || battle.AttackingQVShip == null || battle.DefendingQVShip == null)
        {
            AlertController.ShowAlert("Error".Translate(),
                $"{"Failed to find a match.".Translate()} {"Please try again later.".Translate()}", isError: true,
                closeAction: errorHandle);
            return;
        }
        if (battle.BattleType == BattleType.Engagement) AnalyticsHelper.LogEvent("engagement_battle_started");
        // Only a complete battle restarts the one-second interval; a failed answer leaves the
        // earlier time in place.
        lastMatchReturned = Clock.Current.Steady;
        if (battle.IsStarBattle)
        {
            AnalyticsHelper.LogEvent("time_to_get_star_battle",
                ("division_id", battle.AttackingQvUser?.AllianceQualifyDivisionDesignId ?? 0),
                ("seconds_since_start", (Clock.Current.DeviceUtc - matchmakingStartDate).TotalSeconds));
            // The next star battle is timed from here. If one turns up 40 seconds after the start
            // and another 25 seconds later, 40 and 25 are logged, not 40 and 65.
            matchmakingStartDate = Clock.Current.DeviceUtc;
        }
        MatchedShipLoaded(battle);
    }

    /// <summary>Shows the opponent's ship, which is the attacker's if the player defends.</summary>
    private void MatchedShipLoaded(QVBattle battle)
    {
        // Happens when the battle was begun by somebody else, as in the replay of an attack on the
        // player. User and ship must be switched together, or the name wouldn't fit the ship.
        var isDefender = ShipManager.Instance.PlayerShip?.ShipId == battle.DefendingShipId;
        TargetQvUser = isDefender ? battle.AttackingQvUser : battle.DefendingQvUser;
        TargetQVShip = isDefender ? battle.AttackingQVShip : battle.DefendingQVShip;
        DownloadAssetFiles(MatchPictures.Of(battle));
    }

    /// <summary>Handles the answer to a visit or a scan.</summary>
    public void InspectSuccess(InspectData? data, string message, bool success, ErrorCode errorCode)
    {
        // The two failures lead to different places: a failed request to the loading scene, an
        // answer without user or ship out of the inspection.
        if (!success)
        {
            AlertController.ShowAlert("Oops".Translate(), message, isError: true,
                closeAction: () => goToSceneDel?.Invoke(nameof(GameSceneName.LoadingScene)));
            return;
        }
        if (data is not { user: { } user, ship: { } ship })
        {
            AlertController.ShowAlert("Error".Translate(),
                "Unable to inspect this ship currently, please try again later.".Translate(), isError: true,
                closeAction: () => exitInspectDel?.Invoke());
            return;
        }
        TargetQvUser = user;
        // At this point the user is already the new one while TargetQVShip is still the former
        // ship, or null on a first visit.
        initInspectDel?.Invoke();
        TargetQVShip = ship;
        // The answer to a scan arrives here, too, when the buttons are already there.
        if (engagementGroupUserTarget != null && !isScanning) ShowMatchmakingUI(isReplay: false);
        ship.InitializeShip();
        // No download begins here. The pictures wait until StartDownloadInspectAssets is called.
        checkInspectReadyDel?.Invoke();
    }

    /// <summary>
    /// Loads the pictures of the one ship only, as a visit has no battle with a second ship or a
    /// background. Without a target it does nothing.
    /// </summary>
    public void StartDownloadInspectAssets()
    {
        if (TargetQVShip is { } ship) DownloadAssetFiles(MatchPictures.Of(ship));
    }

    /// <summary>Turns the opponent down and leaves.</summary>
    public void CancelBattle()
    {
        // Also runs when the player leaves during the download of the pictures, as
        // DownloadAssetFiles passes it on for that.
        battleCanceledDel?.Invoke();
        foreach (var step in (TutorialStep[])
            [
                TutorialStep.FirstBattleStart, TutorialStep.AdvancedBattleIntro, TutorialStep.MidBreak
            ])
            TutorialManager.DropTutorialStep(step);
        TutorialManager.FadeOutTutorial();
        // Done before leaving, so that a battle request still under way doesn't report to a search
        // that was given up.
        InvalidateDownloadHandlers();
        // A replay was fought long before and has nothing to reject, so it is only left.
        if (Battles.currentBattle is not { } battle || BattleManager.replayId != 0)
        {
            exitInspectDel?.Invoke();
            return;
        }
        if (battle.IsStarBattle) BattleManager.starBattleSearches = 0;
        // The id is needed for the rejection, so the current battle is forgotten only afterwards.
        Battles.RejectBattle(battle.BattleId, endAction: null, markAsRejected: true);
        Battles.currentBattle = null;
        exitInspectDel?.Invoke();
    }

    public void InvalidateDownloadHandlers()
    {
        downloadHandlers.ForEach(static handler => handler.Invalidate());
        downloadHandlers.Clear();
    }

    protected override void OnCreated()
    {
        // Both flags are static and outlive a controller, so what the last one left behind is
        // cleared here.
        isScanning = false;
        searchingForEnemyPlayer = false;
    }

    protected override void OnDestroyed()
    {
        InvalidateDownloadHandlers();
        Screen.Current.Window.KeepsAwake = false;
    }

    /// <summary>
    /// Runs when the player closes the alert of a failed match. A critical error cuts the
    /// connection instead of leaving the scene, and a required update goes through GetNewVersion
    /// first, with the exit as its callback.
    /// </summary>
    private void Leave(ErrorCode errorCode)
    {
        if (errorCode == ErrorCode.CriticalError) AlertController.ForceDisconnect(clearCache: false);
        else if (errorCode == ErrorCode.RequireClientUpdate)
            SharedManager.GetNewVersion(() => exitInspectDel?.Invoke());
        else exitInspectDel?.Invoke();
    }

    private void ShowMatchmakingUI(bool isReplay) => showMatchmakingUIDel?.Invoke(isReplay);

    private QVSDownloadCompletionHandler NewHandler(Action<string, bool, ErrorCode> done)
    {
        // Drops the fourth value of the answer, which MatchFound has no use for, and keeps the
        // handler so that it can be invalidated later.
        var handler =
            new QVSDownloadCompletionHandler(Object, (message, success, code, _) => done(message, success, code));
        downloadHandlers.Add(handler);
        return handler;
    }

    private void DownloadAssetFiles(HashSet<int> files)
    {
        // With nothing to fetch the next step follows at once, within the same call, and no
        // download is started.
        if (files.Count == 0) AssetsLoaded(success: true);
        else AlertController.StartAssetDownload(files, endAction: AssetsLoaded, leave: CancelBattle);
    }

    private void AssetsLoaded(bool success)
    {
        // The download may end after the controller is destroyed, and the ship must not be built
        // then.
        if (IsDestroyed) return;
        if (success && TargetQVShip is { } ship) startShipCreationDel?.Invoke(ship);
        else if (!success) AlertController.ShowReloadAlert("An error has occurred.".Translate(), "Error");
    }
}
