using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Green is the main thing to do, blue leads elsewhere, amber costs Vorazir, red cancels, steel is secondary.
/// </summary>
public enum ActionColor { Steel, Blue, Green, Amber, Red }

/// <summary>The place of a button in the selection bar: always in this order.</summary>
public enum ActionPlace { Details, Rules, Work, Second, Rush, Upgrade, Store }

/// <summary>
/// One thing that can be done with what is selected. Parts of the
/// home scene offer theirs through <see cref="HomePart.ActionsFor"/>.
/// </summary>
/// <param name="Name">A translation key.</param>
/// <param name="Icon">A built-in sprite or the key of one of the world.</param>
public sealed record SelectionAction(ActionPlace Place, string Name, string Icon, ActionColor Color, Action Do)
{
    public QVResourceGroup? Cost { get; init; }
    public bool IsUsable { get; init; } = true;
}
