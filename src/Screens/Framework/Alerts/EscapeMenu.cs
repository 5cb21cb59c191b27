/*
 * Offers the choices of the escape menu and carries out the one that is tapped. The buttons pass
 * their index to ActivateOption, which closes the menu before acting, and Escape takes the same
 * path as the back button.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads back to the game, to the settings, or out.</summary>
public sealed class EscapeMenu : Component, IEscapeMenu
{
    [TemplateName("settingsButton")] public SceneObject SettingsButton = null!;

    /// <summary>In the order of the buttons.</summary>
    private enum Option { Back, Settings, Quit }

    public bool IsOpen() => Object.Active;
    public void Close() => Object.Active = false;

    public void ActivateOption(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.HideEscapeMenu();
        // The index must match the order of Option: 0 is Back, which has nothing left to do. Any
        // index from 3 on only logs a warning, with the menu already closed.
        switch ((Option)index)
        {
            case Option.Back: break;
            case Option.Settings: GameController.CurrentUIManager?.OpenMenuPanel("SettingsMenuPanel"); break;
            case Option.Quit: AlertController.PromptQuitDialogue(); break;
            default: Log.Warning("An unhandled escape menu option call was attempted."); break;
        }
    }

    /// <summary>
    /// Decided anew whenever the menu is enabled, so a change in the tutorial shows at the next
    /// opening.
    /// </summary>
    protected override void OnEnabled() => SettingsButton.Active = !TutorialManager.ShortcutsDisabled;

    protected override void OnKey(Key key)
    {
        if (AlertController.TakeEscape(this, key)) ActivateOption((int)Option.Back);
    }
}
