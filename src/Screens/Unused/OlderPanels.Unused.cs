/*
 * Holds two dialogs that are filled and shown by one call and hidden by another, which then runs
 * the caller's actions. PopupPanel reports the state of an optional check box before it runs its
 * close action. OptionPanelController passes on a yes or no, and its yes button goes through a
 * countdown first. Each panel has one set of fields, so a new call replaces what is on show.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An alert of its own, for templates that bring one.</summary>
public sealed class PopupPanel : Component
{
    public Label title = null!;
    public Label message = null!;
    public Image icon = null!;
    public SceneObject button = null!;
    public Toggle checkBoxPanel = null!;
    public Label checkBoxText = null!;

    private Action? closeAction;
    private Action<bool>? checkBoxAction;

    public void ShowPopupPanel(string titleString, string messageString, bool isError = false,
        Action? newCloseAction = null, Sprite? sprite = null,
        Action<bool>? newCheckBoxAction = null, string checkBoxMessage = "")
    {
        SoundManager.Instance.PlaySound(isError ? "error.ogg" : "menuOpen.ogg");
        icon.Object.Active = sprite != null;
        icon.SetImageSprite(sprite);
        // Replaced even by null, so the close action of an alert that is still open is dropped
        // without being called.
        closeAction = newCloseAction;
        Object.Active = true;
        title.Text = titleString;
        message.Text = messageString;
        checkBoxPanel.Object.Active = newCheckBoxAction != null;
        // Without a new one the last action stays until the panel closes.
        if (newCheckBoxAction != null)
        {
            checkBoxAction = newCheckBoxAction;
            checkBoxText.Text = checkBoxMessage;
        }
    }

    public void HidePopupPanel()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The next alert has a button, even if it was hidden for this one.
        button.Active = true;
        Object.Active = false;
        // Both actions are taken out and cleared before they run. An action may open this panel
        // again, and clearing afterwards would wipe out the actions of that new alert.
        var (check, close) = (checkBoxAction, closeAction);
        checkBoxAction = null;
        closeAction = null;
        // The check box comes first, so the close action can rely on the choice having been passed
        // on.
        check?.Invoke(checkBoxPanel.IsOn);
        close?.Invoke();
    }
}

/// <summary>A question of its own, for templates that bring one.</summary>
public sealed class OptionPanelController : Component
{
    public Label title = null!;
    public Label content = null!;
    public Image icon = null!;
    public Button okButton = null!;
    public Label okButtonText = null!;
    public Label noButtonText = null!;
    public InputField inputField = null!;

    private Action<bool>? doneAction;
    private GameTask? countdown;

    /// <param name="contentString">Null keeps the text of the last question.</param>
    public void UpdateMessage(string newTitle, string? contentString, string yesString = "", string noString = "",
        string? spriteKey = "", float delay = 0,
        Action<bool>? afterAction = null, bool showInputField = false, string inputFieldPlaceholderText = "")
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        Object.Active = true;
        title.Text = newTitle;
        if (contentString != null) content.Text = contentString;
        icon.ShowOrHide(spriteKey == null ? null : SpriteDesign.ByKey(spriteKey));
        inputField.Object.Active = showInputField;
        inputField.SetPlaceholderText(inputFieldPlaceholderText);
        noButtonText.Text = noString.Length > 0 ? noString : "No".Translate();
        // A countdown left from the last question would go on working on the same button and text.
        countdown?.Stop();
        countdown = this.CountDown(okButton, okButtonText, delay, yesString.Length > 0 ? yesString : "Yes".Translate());
        doneAction = afterAction;
    }

    public void OkButtonClicked(bool ok)
    {
        // Yes and no both end here, with ok telling them apart.
        okButton.Interactable = false;
        SoundManager.Instance.PlaySound("Click.ogg");
        Object.Active = false;
        // Runs after the panel is hidden, so that the action can ask the next question in it
        // without having it closed again.
        doneAction?.Invoke(ok);
    }
}
