using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>One thing that can be set, and its state on the button. Amber: changed, not yet applied.</summary>
public sealed class SettingRow : Component
{
    public Label sentence = null!, stateText = null!;
    public Button state = null!;
    public Image lamp = null!;
    public Color on, off, pending;

    private Color? calm;

    public void Show(bool isOn, bool isPending = false) => Show(isOn, isOn ? "Enabled" : "Disabled", isPending);

    /// <summary>Shows a switch with a word of its own instead of "enabled" or "disabled".</summary>
    public void Show(bool isOn, string word, bool isPending = false)
    {
        state.IsSwitch = true;
        lamp.Object.Active = true;
        lamp.Color = isOn ? on : off;
        Show(word.Translate(), isPending);
    }

    /// <summary>Shows one choice of many.</summary>
    public void Show(string choice, bool isPending = false)
    {
        calm ??= stateText.Color;
        stateText.Text = choice;
        stateText.Color = isPending ? pending : calm.Value;
    }

    protected override void OnCreated() => sentence.Object.Active = sentence.Text.Length > 0;
}
