using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An action and its two slots of keys; a pressed slot waits for new ones.</summary>
public sealed class KeyRow : Component
{
    public Label action = null!, firstText = null!, secondText = null!;
    public Button first = null!, second = null!;

    private static readonly Color Keys = new(0, 1, 0.9f), KeysUnderPointer = new(6 / 255f, 1, 0.8f),
        KeysPressed = new(18 / 255f, 0.7f, 0.7f), NothingPressed = Color.Of(149, 149, 149);

    public void Show(string name, QVSKeyInput input)
    {
        action.Text = name.Translate();
        second.Get<KeyboardControlButton>()!.ActionName = name;
        first.Get<KeyboardControlButton>()!.ActionName = name;
        Show(first, firstText, input.Primary);
        Show(second, secondText, input.Secondary);
    }

    /// <param name="captured">Called with the new keys of one slot, and null for the other.</param>
    public void OnCapture(Action<Key[]?, Key[]?> captured)
    {
        first.Get<KeyboardControlButton>()!.OnKeyCapture = keys => captured(keys, null);
        second.Get<KeyboardControlButton>()!.OnKeyCapture = keys => captured(null, keys);
    }

    private static void Show(Button slot, Label text, Key[] chord)
    {
        text.Text = chord.Length == 0
            ? "Click to assign a key".Translate()
            : string.Join(" + ", chord.Select(QVSKeyBindings.GetDescription));
        if (chord.Length == 0) slot.Tint(Color.White, Color.White, NothingPressed);
        else slot.Tint(Keys, KeysUnderPointer, KeysPressed);
    }
}
