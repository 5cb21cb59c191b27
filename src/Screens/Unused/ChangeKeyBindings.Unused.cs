/*
 * Reads the action's key from the preferences on start, with E as the default, and shows it.
 * Rebind makes the component take the next key press, which goes into the manager's newKeys and
 * reaches the preferences only through SaveKeyBindings.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Shows the key of one action, and replaces it with the next one pressed.</summary>
public sealed class ChangeKeyBindings : Component
{
    public string ActionName = "";
    public Label boundKey = null!;

    private KeyBindingsManager? keyManager;
    private bool changing;

    public Key thisKeyBind { get; private set; }

    public void Rebind() => changing = true;

    protected override void OnStart()
    {
        keyManager = World.Current.Find<KeyBindingsManager>();
        Show((Key)Preferences.Current.GetInt(ActionName, (int)Key.E));
    }

    protected override void OnKey(Key key)
    {
        if (!changing) return;
        changing = false;
        Show(key);
        keyManager.OrNull()?.newKeys[ActionName] = key;
    }

    private void Show(Key key)
    {
        thisKeyBind = key;
        // A number key such as Alpha1 reads as 1.
        boundKey.Text = key.ToString().Replace("Alpha", "", StringComparison.Ordinal);
    }
}
