using Quorvane.Game;

namespace Quorvane.Screens.Tests;

public sealed class BattleViewTests
{
    /// <summary>With the largest crew that there can be, and the largest ship.</summary>
    [Fact]
    public void Faces_above_the_weapons_hide_no_room()
    {
        using var world = new LookWorld();
        // Where the status panels leave too little space, a room's lower edge may be hidden.
        const float Edge = 16;
        // In the widest window all faces stand beside the weapons, until the player makes it narrower.
        foreach (var (opened, width, height) in ((int, int, int)[])
            [(1280, 1280, 720), (1920, 1920, 1080), (2560, 1280, 720)])
        {
            float lowest = 0, faces = 0;
            world.Inspect(new BattleLargeCrew(), opened, height, game =>
            {
                game.Window.Width = width;
                for (var i = 0; i < 10; i++) game.Frame();
                var scene = BattleSceneController.Instance!;
                faces = height - scene.hud.crew.Object.GetAll<BattleCrewCell>().Max(static face =>
                    face.Object.ToWorldPoint(new(0, face.Object.Rect.YMax, 0)).Y);
                // The ship drifts up and down a little about its middle height.
                var own = scene.attackingShipEntity;
                var drifted = own.Risen - (float)ShipBattleEntity.Drift / 2;
                lowest = own.Rooms.Max(room => height - scene.view.focusCamera.ToScreen(
                    room.Object.ToWorldPoint(new(0, room.Object.Rect.Y - drifted, 0))).Y);
            });
            Assert.InRange(lowest, height / 2f, faces + Edge);
        }
    }

    /// <summary>Nobody commands there, so no faces are shown.</summary>
    [Fact]
    public void In_a_replay_the_ships_are_in_the_middle_however_large_the_crew_is()
    {
        using var world = new LookWorld();
        world.Inspect(new BattleLargeCrewWatched(), 1280, 720, static _ =>
        {
            var scene = BattleSceneController.Instance!;
            var own = scene.attackingShipEntity;
            var middle = scene.view.focusCamera.ToScreen(own.Object.ToWorldPoint(new(0, -own.Risen, 0))).Y;
            Assert.InRange(middle, 350, 370);
        });
    }
}
