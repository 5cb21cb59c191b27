using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An action and its two slots of keys; a pressed slot waits for new ones.</summary>
public sealed class KeyRow : Component
{
    public Label action = null!, firstText = null!, secondText = null!;
    public Button first = null!, second = null!;
    public Color keys, nothing;

    public void Show(string name, QVSKeyInput input)
    {
        action.Text = name.Translate();
        first.Get<KeyboardControlButton>()!.ActionName = second.Get<KeyboardControlButton>()!.ActionName = name;
        Show(firstText, input.Primary);
        Show(secondText, input.Secondary);
    }

    public void OnCapture(Action<Key[]?, Key[]?> captured)
    {
        first.Get<KeyboardControlButton>()!.OnKeyCapture = keys => captured(keys, null);
        second.Get<KeyboardControlButton>()!.OnKeyCapture = keys => captured(null, keys);
    }

    private void Show(Label slot, Key[] chord)
    {
        slot.Text = chord.Length == 0
            ? "Click to assign a key".Translate()
            : string.Join(" + ", chord.Select(QVSKeyBindings.GetDescription));
        slot.Color = chord.Length == 0 ? nothing : keys;
    }
}
