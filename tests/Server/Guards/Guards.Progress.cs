/*
 * Lists refused requests about research, reward cards, tasks and training. Each row's function
 * brings the player to the point where the action must fail, then returns the request's body. Rows
 * whose state already fits only pick a design or an id. Rows that send an empty body rest wholly
 * on the state set before it.
 */
using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] progress =
    [
        new(ResearchActions.Begin, "Requirements not met.", static ask =>
        {
            // A stowed research room can't serve the request, though the player still owns it.
            Room(ask, RoomType.Research).RoomStatus = RoomStatus.Inventory;
            return Research("Boost Gauge");
        }),
        // Only starbases research this.
        new(ResearchActions.Begin, "Requirements not met.", static ask =>
        {
            Forget(ask, "Battle Plans");
            return Research("Battle Plans");
        }),
        new(ResearchActions.Cancel, "This research is already finished.",
            static ask => new { ask.Researches[0].ResearchId }),
        // A card of another season, and something that can be had once.
        new(RewardActions.Buy, RewardManager.EndObstacle, static ask => new
        {
            Designs.All<RewardDesign>().First(card => card.IsBattlePassReward
                && card.SeasonDesignId != ask.Player.UserSeason!.SeasonDesignId).RewardDesignId
        }),
        new(RewardActions.Buy, "This offer isn't available.", static ask =>
        {
            var offer = Designs.All<RewardDesign>().First(static offer => offer.RewardType == RewardType.Tournament);
            // The offer's own flags become status bits, which marks it as already had. Using |=
            // keeps the player's other status bits.
            ask.Player.UserStatus |= (UserStatus)offer.Flags;
            return new { offer.RewardDesignId };
        }),
        new(RewardActions.Rush, "You have already reached the last card.", static ask =>
        {
            ask.Player.UserSeason!.Points = 1_000_000;
            return new { };
        }),
        new(TaskActions.RerollAll, "This task can't be changed.", static ask =>
        {
            // All tasks are marked, since a single uncollected one would leave something to
            // reroll.
            foreach (var task in ask.Tasks)
            {
                task.Collected = true;
                ask.Save(task);
            }
            return new { };
        }),
        new(TaskActions.RerollAll, "You have reached today's limit.", static ask =>
        {
            // Set far above the limit, so the row holds without knowing its exact value.
            ask.Player.ServerTaskRerollCount = 1000;
            return new { };
        }),
        new(TrainingActions.Boost, "The boost gauge is too low.", static ask =>
        {
            // The crew member has to be in training before a boost makes sense. The empty gauge is
            // dated now, so that no time has passed since the last boost.
            Train(ask);
            (ask.Player.BoostAmount, ask.Player.LastBoostDate) = (0, ask.Now);
            return new { Crew(ask)[0].CharacterId };
        }),
    ];

    /// <summary>
    /// Looks the design up by its exact name. First throws when no design has it, so a renamed
    /// design breaks the row at once instead of sending a wrong id.
    /// </summary>
    private static object Research(string name) =>
        new { Designs.All<ResearchDesign>().First(design => design.ResearchName == name).ResearchDesignId };
}
