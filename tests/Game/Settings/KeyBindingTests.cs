/*
 * Presses and releases Escape within a single frame and checks that the Quit/Cancel binding still
 * reports the press after that frame.
 */
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class KeyBindingTests
{
    [Fact]
    public void A_tap_within_one_slow_frame_counts()
    {
        using var game = new TestGame();
        game.Window.Input = static frame =>
        {
            frame.KeysDown.Add(Key.Escape);
            frame.KeysUp.Add(Key.Escape);
        };
        game.Frame();
        Assert.True(QVSKeyBindings.GetButtonDown("Quit/Cancel"));
    }
}
