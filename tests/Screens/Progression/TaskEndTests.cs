using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class TaskEndTests
{
    /// <summary>The server counts it a moment later: a look in between must not forget it.</summary>
    [Fact]
    public void A_construction_that_ends_while_the_player_watches_counts()
    {
        using var game = new HomeGame();
        game.Give("gas:600|mineral:600");
        var room = game.Room(RoomType.Bedroom);
        game.Hud.StartRoomUpgrade(room, null, RoomUpgrades.Of(room.RoomDesign!).First(), null, null);
        game.Settle();
        // The game checks after each jump, and then every two seconds: half a second after the end.
        game.PlayOn(TimeSpan.FromSeconds(room.Room!.ConstructionTimeRemaining - 1.5));
        game.Game.Frames(300);
        game.Settle();
        Assert.Contains(TaskManager.GetAllTasks(), static task =>
            task is { TaskDesign.ObjectiveType: ObjectiveType.UpgradeRooms, ProgressValue: > 0 });
    }
}
