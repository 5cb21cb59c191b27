namespace Quorvane.Game;

public partial class ChallengeManager
{
    /// <summary>Takes what a finished challenge has brought. The player's stocks have it already.</summary>
    public void CollectChallengeReward(int challengeDesignId, Action<QVServerMessage?, List<QVResourceGroup>?>? endAction)
    {
        List<QVResourceGroup> rewards = [];
        Call("/ChallengeService/CollectReward").With("challengeDesignId", challengeDesignId).CheckedByTime().Token().Post()
            .Root(value => rewards = [.. SharedManager.ParseRewardStrings(value("rewards"))])
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .Send(error => endAction?.Invoke(error, rewards));
    }
}
