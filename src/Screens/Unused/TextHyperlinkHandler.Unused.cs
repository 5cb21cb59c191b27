/*
 * Maps link keys to actions: a later registration replaces an earlier one, and a tap on no link,
 * or on one without an action, does nothing.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Runs an action for a tapped link of its label.</summary>
public sealed class TextHyperlinkHandler : Component
{
    private readonly Dictionary<string, Action> actionsDictionary = [];

    public void SetLinkAction(string key, Action linkedAction) => actionsDictionary[key] = linkedAction;

    public void TextClicked()
    {
        if (Get<Label>()?.LinkAt(Input.Current.Pointer) is { } link
                && actionsDictionary.TryGetValue(link, out var action))
            action();
    }
}
