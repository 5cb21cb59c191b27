using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class KeyBindingTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Hand hand;

    public KeyBindingTests() => hand = new Hand(game);

    public void Dispose() => game.Dispose();

    private static QVSKeyBindings Keys => QVSKeyBindings.Instance;
    private static string Stored(string action) =>
        Preferences.Current.GetString(QVSKeyBindings.GetActionFormatted(action));

    [Fact]
    public void A_tap_within_one_slow_frame_counts()
    {
        game.Window.Input = static frame =>
        {
            frame.KeysDown.Add(Key.Escape);
            frame.KeysUp.Add(Key.Escape);
        };
        game.Frame();
        Assert.True(QVSKeyBindings.GetButtonDown("Quit/Cancel"));
    }

    [Fact]
    public void A_new_player_has_all_keys_and_either_slot_works()
    {
        Assert.Equal(19, Keys.Map.Count);
        Assert.Equal("""{"Action":"Pan Camera Up","Primary":[119],"Secondary":[273]}""", Stored("Pan Camera Up"));
        foreach (var key in (Key[])[Key.W, Key.UpArrow])
        {
            Assert.False(QVSKeyBindings.GetButton("Pan Camera Up"));
            hand.Key(key, hold: true);
            Assert.True(QVSKeyBindings.GetButton("Pan Camera Up"));
            hand.ReleaseKey(key);
        }
        Assert.False(QVSKeyBindings.GetButton("Nothing"));
    }

    /// <summary>
    /// Nobody presses two keys in the same frame, and a player who presses both doesn't mean just one.
    /// </summary>
    [Fact]
    public void A_key_combination_triggers_with_its_last_key()
    {
        Keys.SaveAction("Weapon 1", null, [Key.LeftShift, Key.Alpha2]);
        string Pressed() => string.Join(' ', Keys.Map.Keys.Where(QVSKeyBindings.GetButtonDown));
        hand.Key(Key.LeftShift, hold: true);
        Assert.Equal("", Pressed());
        hand.Key(Key.Alpha2, hold: true);
        Assert.Equal("Weapon 1", Pressed());
        game.Frame();
        Assert.Equal("", Pressed());
        hand.ReleaseKey(Key.Alpha2);
        hand.ReleaseKey(Key.LeftShift);
        hand.Key(Key.Alpha2, hold: true);
        Assert.Equal("Weapon 2", Pressed());
    }

    [Fact]
    public void The_negative_key_of_an_axis_wins()
    {
        hand.Key(Key.PageDown, hold: true);
        Assert.Equal(1, QVSKeyBindings.GetAxis("Change Weapon Page"));
        hand.Key(Key.PageUp, hold: true);
        Assert.Equal(-1, QVSKeyBindings.GetAxis("Change Weapon Page"));
        Assert.Equal(0, QVSKeyBindings.GetAxis("Nothing"));
    }

    [Fact]
    public void Keys_can_be_in_only_one_slot()
    {
        Keys.SaveAction("Weapon 2", null, [Key.Alpha1]);
        Assert.Equal((0, 1), (Keys.Map["Weapon 1"].Primary.Length, Keys.Map["Weapon 2"].Secondary.Length));
        Assert.Contains("\"Primary\":[]", Stored("Weapon 1"), StringComparison.Ordinal);

        // Saving the same keys again clears them; the other slot's move over.
        Keys.SaveAction("Weapon 3", [Key.Alpha3], null);
        Assert.Empty(Keys.Map["Weapon 3"].Primary);
        Keys.SaveAction("Pan Camera Up", [Key.UpArrow], null);
        Assert.Empty(Keys.Map["Pan Camera Up"].Secondary);

        Keys.ResetToDefault();
        Assert.Equal([Key.Alpha1], Keys.Map["Weapon 1"].Primary);
    }
}
