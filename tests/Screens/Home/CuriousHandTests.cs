/*
 * Lets a seeded generator play the game for up to 500 turns, so a failing run can be tried again
 * with its seed. Each turn draws one action, sends it through the simulated hand or lets frames
 * pass, then waits out a loading scene. Nothing is asserted in the loop, so the test fails by an
 * exception raised while it plays.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

/// <summary>A child at the mouse: whatever is pressed, dragged and turned, the game logs no error.</summary>
public sealed class CuriousHandTests
{
    [Theory]
    [InlineData(101)]
    [InlineData(102)]
    [InlineData(103)]
    public void Pressing_everything_breaks_nothing(int seed)
    {
        using var home = new HomeGame();
        home.Hand.MayMiss = true;
        home.Give("character:12|character:13|item:40x2|item:70x2|item:90x1|mineral:3000|gas:3000");
        var random = new Random(seed);
        for (var i = 0; i < 500 && !GameController.WantsToQuit; i++)
        {
            // The draw is 0 to 10: five of eleven turns press a button, and each other action gets
            // one.
            switch (random.Next(11))
            {
                case < 5: PressSomething(home, random); break;
                case 5: home.Hand.Click(random.Next(2) == 0 ? Anywhere(random) : SomeRoom(home, random)); break;
                case 6: home.Hand.Drag(Anywhere(random), Anywhere(random), random.Next(2, 40)); break;
                case 7: home.Hand.Scroll(Anywhere(random), random.Next(2) * 2 - 1); break;
                case 8: home.Hand.Key(Key.Escape); break;
                case 9: DragAndMaybeCancel(home, random); break;
                default: home.Game.Frames(random.Next(60)); break;
            }
            // There are things to press in other scenes, too.
            home.Game.Until(static () => Scenes.Current.ActiveName != "LoadingScene" || GameController.WantsToQuit, 60);
        }
    }

    /// <summary>A drag that may end with a key, or not at all.</summary>
    private static void DragAndMaybeCancel(HomeGame home, Random random)
    {
        home.Hand.Press(Anywhere(random));
        // Between 0 and 19 moves, so the drag may have no way at all.
        for (var i = random.Next(20); i > 0; i--) home.Hand.MoveTo(Anywhere(random));
        if (random.Next(2) == 0) home.Hand.Key(Key.Escape);
        home.Hand.MoveTo(Anywhere(random));
        // One time in three the button stays down, and the next turn starts with it held.
        if (random.Next(3) > 0) home.Hand.Release();
    }

    /// <summary>Rooms offer most of what can be done.</summary>
    private static Vector2 SomeRoom(HomeGame home, Random random) =>
        MainSceneController.Instance.OrNull() is { IsCurrent: true } scene
        && scene.playerShipEntity.OrNull()?.roomEntities is { Count: > 0 } rooms
            && home.Seen(rooms[random.Next(rooms.Count)].Object) is var at && IsInWindow(at) ? at : Anywhere(random);

    /// <summary>Rooms and planets leave it when the view is dragged.</summary>
    private static bool IsInWindow(Vector2 at) => at is { X: >= 0 and < 1280, Y: >= 0 and < 720 };

    private static Vector2 Anywhere(Random random) => new(random.Next(1280), random.Next(720));

    private static void PressSomething(HomeGame home, Random random)
    {
        var shown = World.Current.FindAll<Pressable>().Where(static button => button.IsRunning && button.IsUsable
            && button.Object.ActiveInScene && IsInWindow(Hand.Middle(button.Object))).ToList();
        // With nothing to press the turn is skipped, since indexing the empty list would throw.
        if (shown.Count > 0) home.Hand.Click(Hand.Middle(shown[random.Next(shown.Count)].Object));
    }
}
