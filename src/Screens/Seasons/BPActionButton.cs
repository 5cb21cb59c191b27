using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What a panel that explains something offers to do about it. Hidden when there is nothing.</summary>
public sealed class BPActionButton : Component
{
    private Action? buttonAction;

    public Label actionButtonText = null!;
    public Label actionDescriptionText = null!;

    public void SetActionButton(Action? action, string text, string description)
    {
        Object.Active = action != null;
        buttonAction = action;
        actionButtonText.Text = text;
        actionDescriptionText.Text = description;
        actionDescriptionText.Object.Active = description.Length > 0;
    }

    /// <summary>Closes the panel around the button, and then does the button's action.</summary>
    private void ActionButtonClicked() => Object.GetAbove<MenuPanel>()?.CloseMenu(buttonAction);
}
