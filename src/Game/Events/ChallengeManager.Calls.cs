namespace Quorvane.Game;

/// <summary>The calls of a challenge: join, fight, collect.</summary>
public partial class ChallengeManager
{
    public void JoinChallenge(int challengeDesignId, Action<QVServerMessage?>? endAction) =>
        Challenge("/ChallengeService/JoinChallenge2", challengeDesignId)
            .Costs((GetChallengeDesignById(challengeDesignId)?.JoiningFee ?? 0).ToVorazirObject())
            .Read<QVUser>("User", static newest => UserManager.Instance.user.MapChallengeDataFromUser(newest))
            .Read<QVMainShip>("Ship", static ship => ShipManager.Instance.PlayerShip?.MapChallengeDataFromShip(ship))
            .Read<QVUserStarSystem>("UserStarSystem", GalaxyManager.StoreUserStarSystem).Send(endAction);

    /// <summary>
    /// Asks for a battle, which becomes the current one. If the reply has none, the server is still looking for an
    /// opponent, and pushes the battle later.
    /// </summary>
    public void CreateChallengeBattle(int challengeDesignId, Action<QVServerMessage?>? endAction)
    {
        BattleManager.Instance.currentBattle = null;
        var clearedBefore = BattleManager.Instance.timesCleared;
        QVBattle? found = null;
        Challenge(FeatureManager.finalizeBattleCompression
            ? "/ChallengeService/CreateChallengeBattle2"
            : "/ChallengeService/CreateChallengeBattle", challengeDesignId)
            .Read<QVBattle>("Battle", battle => found = battle)
            .Read<UserChallengeLadder>("UserChallengeLadder", ParseUserChallengeLadder).Send(failure =>
            {
                // The player may have left the search while it ran.
                if (failure == null && found != null && clearedBefore == BattleManager.Instance.timesCleared)
                {
                    if (found.AttackingQVShip != null && found.DefendingQVShip != null)
                        BattleManager.Instance.currentBattle = found;
                    else failure = new QVServerMessage("An error has occurred. Please try again later.".Translate());
                }
                endAction?.Invoke(failure);
            });
    }

    /// <summary>Leaves the search for an opponent.</summary>
    public void CancelChallenge(int challengeDesignId, Action<QVServerMessage?>? endAction) =>
        Challenge("/ChallengeService/CancelChallengeBattle", challengeDesignId).Send(endAction);

    /// <summary>Tells the opponent how much of the battle is loaded, in percent.</summary>
    public void UpdateChallengeLoading(int battleId, int loadingPercentage, Action<QVServerMessage?>? endAction) =>
        Timed(Call("/ChallengeService/UpdateLoadingPercentage").With("battleId", battleId)
            .With("loadingPercentage", loadingPercentage)).Send(endAction);

    /// <summary>Gives up a battle that loads for too long.</summary>
    public void CancelChallengeLoading(int battleId, Action<QVServerMessage?>? endAction) =>
        Timed(Call("/ChallengeService/UpdateLoadingPercentage", nameof(CancelChallengeLoading))
            .With("battleId", battleId)).Send(endAction);

    /// <summary>Collects the rewards of a finished challenge. The player's stocks contain them already.</summary>
    public void CollectChallengeReward(int challengeDesignId,
        Action<QVServerMessage?, List<QVResourceGroup>?>? endAction)
    {
        List<QVResourceGroup> rewards = [];
        new RewardHelper.Gains().Read(Challenge("/ChallengeService/CollectReward", challengeDesignId))
            .Root(value => rewards = [.. SharedManager.ParseRewardStrings(value("rewards"))])
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Send(failure => endAction?.Invoke(failure, rewards));
    }

    private static ServerCall Timed(ServerCall call) => call.CheckedByLogin().Token().Post();

    private ServerCall Challenge(string path, int challengeDesignId,
        [System.Runtime.CompilerServices.CallerMemberName] string name = "") =>
            Timed(Call(path, name).With("challengeDesignId", challengeDesignId));
}
