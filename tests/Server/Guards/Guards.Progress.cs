using Quorvane.Game;

namespace Quorvane.Server.Tests;

internal static partial class Guards
{
    private static readonly Guard[] progress =
    [
        new(ResearchActions.Begin, Unmet, static ask =>
        {
            Room(ask, RoomType.Research).RoomStatus = RoomStatus.Inventory;
            return new { researchDesignId = 168 };
        }),
        // Only starbases research this.
        new(ResearchActions.Begin, Unmet, static ask =>
        {
            Forget(ask, 22);
            return new { researchDesignId = 22 };
        }),
        new(ResearchActions.Cancel, "This research is already finished.",
            static ask => new { ask.Researches[0].ResearchId }),
        new(RewardActions.Rush, "You have already reached the last card.", static ask =>
        {
            ask.Player.UserSeason!.Points = 1_000_000;
            return new { };
        }),
        new(TaskActions.RerollAll, "This task can't be changed.", static ask =>
        {
            foreach (var task in ask.Tasks.Where(TaskProgressions.IsOfTheDay))
            {
                task.Collected = true;
                ask.Save(task);
            }
            return new { };
        }),
        new(TaskActions.RerollAll, "You have reached today's limit.", static ask =>
        {
            ask.Player.ServerTaskRerollCount = 1000;
            return new { };
        }),
        new(TrainingActions.Boost, "The boost gauge is too low.", static ask =>
        {
            Train(ask);
            (ask.Player.BoostAmount, ask.Player.LastBoostDate) = (0, ask.Now);
            return new { Crew(ask)[0].CharacterId };
        }),
    ];
}
