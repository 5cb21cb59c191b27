using Quorvane.Engine;

namespace Quorvane.Screens.Tests;

public sealed class BattleViewTests
{
    /// <summary>With the largest crew that there can be, and the largest ship.</summary>
    [Fact]
    public void Faces_above_the_weapons_hide_no_room()
    {
        using var world = new LookWorld();
        // The ships drift up and down a little.
        const float Drift = 8;
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (1920, 1080)])
        {
            float lowest = 0, faces = 0;
            world.Inspect(new BattleLargeCrew(), width, height, _ =>
            {
                var scene = BattleSceneController.Instance!;
                faces = height - scene.hud.crew.Top * Canvas.RootOf(scene.hud.crew.Object)!.ScaleFactor;
                lowest = scene.attackingShipEntity.Rooms.Max(room => height - scene.view.focusCamera.ToScreen(
                    room.Object.ToWorldPoint(new(0, room.Object.Rect.Y, 0))).Y);
            });
            Assert.InRange(lowest, height / 2f, faces + Drift);
        }
    }
}
