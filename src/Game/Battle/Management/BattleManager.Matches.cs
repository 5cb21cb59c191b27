namespace Quorvane.Game;

/// <summary>Asks for the next battle, takes it or turns it down.</summary>
public partial class BattleManager
{
    /// <summary>Added to an action's name in logs.</summary>
    private const string Success = " Success";

    private const string NoShips = "An error has occurred. Please try again later.";

    /// <summary>Sent in place of the player's stars where searches don't go by them.</summary>
    private const int NoScore = -1;

    /// <summary>A battle was asked for, and the answer isn't in yet. The next search waits for it.</summary>
    public bool isCreating { get; private set; }

    /// <summary>Searches for an opponent near the player's own trophies.</summary>
    public void CreateBattle(QVSDownloadCompletionHandler? handler, int clientHp, bool isTournamentMatch)
    {
        StopAllCreateBattleCoroutines();
        var call = isTournamentMatch
            ? Timed("/BattleService/CreateStarBattle5", clientHp).With("searchNumber", SearchNumber)
                .With("value", FeatureManager.tournamentDynamicSearch ? starBattleBaseSearchValue : NoScore)
            : Timed(Newest("/BattleService/CreateBattle9", "/BattleService/CreateBattle8"), clientHp);
        starChance = 0;
        Create(call.Once().Secure().Costs(UserManager.Instance.user.SearchPrice)
                .Root(static value => starChance = value("ChanceToFindStarBattles").ToNullableInt() ?? 0),
            handler, "CreateBattle", tellsCode: true);
    }

    public void CreateFriendlyBattle(QVSDownloadCompletionHandler? handler, int friendUserId, int clientHp) =>
        Create(Timed(Newest("/BattleService/CreateFriendlyBattle6", "/BattleService/CreateFriendlyBattle5"), clientHp)
            .With("friendUserId", friendUserId).Once().Secure(), handler, "CreateFriendlyBattle");

    public void CreateRaidBattle(QVSDownloadCompletionHandler? handler, int allianceId, int clientHp) =>
        Create(Timed(Newest("/BattleService/CreateRaidBattle6", "/BattleService/CreateRaidBattle4"), clientHp)
            .With("allianceId", allianceId).Once().Secure(), handler, "CreateRaidBattle");

    public void CreateBattleFromMarker(QVSDownloadCompletionHandler? handler, int starSystemMarkerId, int clientHp) =>
        Create(
            Timed(Newest("/BattleService/CreateBattleFromMarker2", "/BattleService/CreateBattleFromMarker"), clientHp)
                .With("starSystemMarkerId", starSystemMarkerId).Once().Secure(),
            handler, "CreateBattleFromMarker");

    public void CreateTestBattle(int defendingShipId, int clientHp, QVSDownloadCompletionHandler? handler) =>
        Create(
            Call("/BattleService/CreateTestBattle").With("defendingShipId", defendingShipId).With("clientHp", clientHp),
            handler, "CreateTestBattle");

    public void RevengeBattle(int battleId, int clientHp, QVSDownloadCompletionHandler? handler) =>
        Create(Call(Newest("/BattleService/RevengeBattle7", "/BattleService/RevengeBattle6")).With("battleId", battleId)
            .With("clientHp", clientHp), handler, "RevengeBattle", needsShips: false);

    /// <summary>Accepts the battle on offer: from now on it counts.</summary>
    public void AcceptBattle(QVSDownloadCompletionHandler? handler, int battleId, int itemDesignId) =>
        Begin(Call(Newest("/BattleService/AcceptBattle5", "/BattleService/AcceptBattle4")).With("battleId", battleId)
            .With("itemDesignId", itemDesignId).Checked(ServerCall.LoginToken, battleId, ServerCall.Time),
            failure => handler?.Invoke(failure));

    /// <summary>
    /// Searches for a battle and accepts it at once. In the legendary league players don't see the opponent beforehand.
    /// </summary>
    public void CreateAndAcceptBattle(int clientHp, int itemDesignId,
        QVSTypedActionCompletionHandler<QVServerMessage>? handler) =>
            Begin(
                Timed(Newest("/BattleService/CreateAndAcceptBattle4", "/BattleService/CreateAndAcceptBattle3"),
                        clientHp)
                    .With("itemDesignId", itemDesignId).Secure().LostWithStatus(),
                failure => handler?.Invoke(failure!));

    /// <summary>
    /// Turns the battle on offer down. With <paramref name="markAsRejected"/> the search is over, and
    /// later answers are dropped.
    /// </summary>
    public void RejectBattle(int battleId, QVSDownloadCompletionHandler? endAction, bool markAsRejected)
    {
        battleRejected = markAsRejected;
        Call("/BattleService/RejectBattle2").With("battleId", battleId)
            .Checked(ServerCall.LoginToken, battleId, ServerCall.Time).Token().Post().Send(endAction);
    }

    /// <summary>Does nothing: a request that was sent can't be taken back, and its answer is dropped.</summary>
    public void StopAllCreateBattleCoroutines() { }

    /// <summary>Fetches one battle of the past for a replay, or a live one that an AI fights.</summary>
    public void GetBattle(int battleId, DownloadDelegate? done, bool getLiveAI)
    {
        var asked = timesCleared;
        QVBattle? found = null;
        Call(getLiveAI
            ? Newest("/BattleService/GetLiveAIBattle2", "/BattleService/GetLiveAIBattle")
            : Newest("/BattleService/GetBattle3", "/BattleService/GetBattle2"))
            .With("battleId", battleId).Token()
            .Read<QVBattle>("Battle", battle => found = battle)
            .Send((message, success, _) =>
            {
                if (runAwayClicked || asked != timesCleared) return;
                if (found != null)
                {
                    found.isReplay = !getLiveAI;
                    currentBattle = found;
                }
                if (success && !HasShips(found))
                {
                    message = NoShips.Translate();
                    success = false;
                }
                done?.Invoke(success ? "GetBattle" + Success : message, success);
            });
    }

    /// <summary>
    /// The number of tournament searches, rounded down to whole steps, so that not every search sends a new number.
    /// </summary>
    private static int SearchNumber => FeatureManager.tournamentSearchParameterUpdateInterval is not 0 and var interval
        ? starBattleSearches - starBattleSearches % interval
        : 0;

    private ServerCall Timed(string path, int clientHp,
        [System.Runtime.CompilerServices.CallerMemberName] string action = "") =>
            Call(path, action).With("clientHp", clientHp).Checked(ServerCall.Time, Configuration.ChecksumKey);

    private void Create(ServerCall call, QVSDownloadCompletionHandler? handler, string action, bool tellsCode = false,
        bool needsShips = true)
    {
        runAwayClicked = false;
        battleRejected = false;
        isCreating = true;
        var asked = timesCleared;
        QVBattle? found = null;
        call.Token().Post().Read<QVBattle>("Battle", battle => found = battle)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Refused<QVBattle>("Battle", battle => found = battle)
            .Refused<QVUser>("User", UserManager.Instance.TakeNewest)
            .Then(() => End(isAnswered: true)).Failed(failure => End(isAnswered: failure.IsRefusal))
            .Send((message, isDone, code) =>
            {
                if (IsDropped()) return;
                if (!isDone) handler?.Invoke(message, success: false, tellsCode ? code : ErrorCode.NoError);
                else if (found == null)
                    handler?.Invoke(QVServerMessage.BrokenOnTheWay.Translate(), success: false,
                        tellsCode ? ErrorCode.NonCriticalError : ErrorCode.NoError);
                // After a revenge search its caller reports that a ship is missing.
                else if (!needsShips || HasShips(found)) handler?.Invoke(action + Success, success: true);
                else AlertController.ShowAlert("Error".Translate(),
                    $"{"An error has occurred.".Translate()} {"Missing required ship data.".Translate()}",
                    isError: true,
                    closeAction: static () => GameController.CurrentSceneController?.LoadNextScene(
                        nameof(GameSceneName.MainScene), "Returning from battle...".Translate()));
            });

        bool IsDropped() => runAwayClicked || battleRejected || asked != timesCleared;

        void End(bool isAnswered)
        {
            isCreating = false;
            if (isAnswered && !IsDropped()) currentBattle = found;
        }
    }

    /// <summary>Begins the battle that the server sends. It is fought at once, so both ships must be there.</summary>
    private void Begin(ServerCall call, Action<QVServerMessage?> done)
    {
        QVBattle? found = null;
        call.Token().Post().Read<QVBattle>("Battle", battle => found = battle)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Read<UserChallengeLadder>("UserChallengeLadder", ChallengeManager.Instance.ParseUserChallengeLadder)
            .Then(() => currentBattle = found)
            .Failed(failure =>
            {
                if (failure.IsRefusal) currentBattle = null;
            })
            .Send(failure =>
            {
                if (failure == null && found == null)
                    failure = new QVServerMessage(QVServerMessage.BrokenOnTheWay.Translate())
                    {
                        ErrorCode = ErrorCode.CriticalError,
                    };
                else if (failure == null
                        && (!HasShips(found) || found!.AttackingQVShip == null || found.DefendingQVShip == null))
                    failure = new QVServerMessage(NoShips.Translate()) { ErrorCode = ErrorCode.CriticalError };
                done(failure);
                if (found != null) QVSDebug.LogWarning($"Battle {found.BattleId} now starting");
            });
    }

    private static bool HasShips(QVBattle? battle) =>
        battle is { AttackingShipXml.Length: > 0, DefendingShipXml.Length: > 0 };
}
