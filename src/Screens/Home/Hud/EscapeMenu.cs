using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A pause over the whole game: back to it, to the settings, or out.</summary>
public sealed class EscapeMenu : Component
{
    public SceneObject SettingsButton = null!;

    public bool IsOpen() => Object.Active;

    public void ActivateOption(int index)
    {
        AlertController.HideEscapeMenu();
        switch (index)
        {
            case 0: break;
            case 1: GameController.CurrentUIManager?.OpenMenuPanel("SettingsMenuPanel"); break;
            case 2: AlertController.PromptQuitDialogue(); break;
            default: Log.Warning("An unhandled escape menu option call was attempted."); break;
        }
    }

    protected override void OnCreated()
    {
        AlertController.escapePanel = Object;
        SettingsButton.Active = !TutorialManager.ShortcutsDisabled && HudMenus.Exists("SettingsMenuPanel");
    }
}
