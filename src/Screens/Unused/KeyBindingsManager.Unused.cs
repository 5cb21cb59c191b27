using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Keeps a single key for each action of a screen that has its own; the game's keys are <see cref="QVSKeyBindings"/>.
/// </summary>
[NotInTemplates]
public sealed class KeyBindingsManager : Component
{
    /// <summary>Chosen, but not kept yet.</summary>
    public Dictionary<string, Key> newKeys { get; } = [];

    public void SaveKeyBindings()
    {
        foreach (var (action, key) in newKeys) Preferences.Current.SetInt(action, (int)key);
    }
}
