using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The day's rewards and offers, and the questions that show that no program is playing.</summary>
public partial class UserManager
{
    /// <summary>The question that the player has to answer next, to show that no program is playing.</summary>
    [PerSession] public static partial QVQuiz? currentQuiz { get; set; }

    /// <param name="argument">Today's offer, as the live operations give it.</param>
    public void CollectDailyReward(DailyRewardStatus reward, int argument, Action<CollectDailyRewardResponse>? done)
    {
        var response = new CollectDailyRewardResponse();
        Call("/UserService/CollectDailyReward2").Shared().With("dailyRewardStatus", reward).With("argument", argument)
            .Token().Post().Costs(SettingsManager.Instance.liveOps.PriceOf(reward, ShipManager.Instance.PlayerShip))
            .Read<QVMainCharacter>("Character", crew =>
            {
                response.Character = crew;
                CharacterManager.Instance.AddCharacter(crew);
            })
            .Read<QVMainItem>("Item", item =>
            {
                response.Items.Add(item);
                ShipManager.Instance.PlayerShip?.AddItemToShip(item);
            })
            .Read<QVUser>("User", newest =>
            {
                user.ServerDailyRewardStatus = newest.ServerDailyRewardStatus;
                user.UnlockedCharacterDesignIds = newest.UnlockedCharacterDesignIds;
                user.LastVipClaimDate = newest.LastVipClaimDate;
                user.MapDayFromUser(newest);
            })
            .Send(failure => done?.Invoke(failure == null ? response : new CollectDailyRewardResponse(failure)));
    }

    public void SubmitQuiz(int quizId, string answer, Action<QVServerMessage?, ErrorCode>? done) =>
        Call("/UserService/SubmitQuiz").Field("quizId", quizId).Field("answer", answer).Token()
            .Read<QVUser>("User", Replace).Refused<QVUser>("User", Replace)
            .Read<QVQuiz>("Quiz", static quiz => currentQuiz = quiz).Send(HandOn(done));
}
