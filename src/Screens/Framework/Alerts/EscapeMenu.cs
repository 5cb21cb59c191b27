using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Leads back to the game, to the settings, or out.</summary>
public sealed class EscapeMenu : Component, IEscapeMenu
{
    [TemplateName("settingsButton")] public SceneObject SettingsButton = null!;

    public bool IsOpen() => Object.Active;
    public void Close() => Object.Active = false;

    public void ActivateOption(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.HideEscapeMenu();
        switch (index)
        {
            case 0: break;
            case 1: GameController.CurrentUIManager?.OpenMenuPanel("SettingsMenuPanel"); break;
            case 2: AlertController.PromptQuitDialogue(); break;
            default: Log.Warning("An unhandled escape menu option call was attempted."); break;
        }
    }

    protected override void OnEnabled() => SettingsButton.Active = !TutorialManager.ShortcutsDisabled;

    protected override void OnKey(Key key)
    {
        if (AlertController.TakeEscape(this, key)) ActivateOption(0);
    }
}
