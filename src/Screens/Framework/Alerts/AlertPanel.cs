using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The one alert of the game: a text, what may stand beside it, and a button.</summary>
public sealed class AlertPanel : Component, IAlertPanel
{
    public static bool blockShortcuts => AlertController.blockShortcuts;

    public SceneObject frame = null!;
    public Label title = null!;
    public Image icon = null!;
    public Image TitleIcon = null!;
    public Label message = null!;
    public Label urlText = null!;
    public Button button = null!;
    public Label buttonText = null!;
    public Toggle checkBoxPanel = null!;
    public Label checkBoxText = null!;
    public SceneObject requirementsFrame = null!;
    public RequirementsPanel requirementsPanel = null!;

    private Action? closeAction;
    private Action<bool>? checkBoxAction;
    private bool externalClickable = true;
    private string? urlLink;
    private GameTask? countdown;

    public void ShowAlertPanel(string? titleString, string? messageString, bool isError = false, Action? newCloseAction = null, SpriteDesign? sprite = null,
        Action<bool>? newCheckBoxAction = null, string checkBoxMessage = "", string? okString = "", float delay = 0, Color? titleColor = null,
        bool canClickExterior = true, List<QVRequirementSet>? requirements = null, string? urlTextString = null, string? url = null, float alertWidth = 264)
    {
        SoundManager.Instance.PlaySound(isError ? "error.ogg" : "menuOpen.ogg");
        externalClickable = canClickExterior;
        closeAction = newCloseAction;
        Object.Active = true;

        TitleIcon.Object.Active = false;
        (title.Text, title.Color) = (titleString ?? "", titleColor ?? Color.White);
        message.Text = messageString ?? "";
        frame.Width = alertWidth;
        frame.Get<Image>()!.Sprite = Sprites.Current.Find(isError ? "alert" : "window");
        icon.ShowOrHide(sprite);

        urlText.Object.Active = urlTextString != null;
        if (urlTextString != null) (urlText.Text, urlLink) = (urlTextString, url);
        requirementsFrame.Active = requirements != null;
        if (requirements != null) requirementsPanel.InitializeRequirementsDisplay(requirements);
        checkBoxPanel.Object.Active = newCheckBoxAction != null;
        if (newCheckBoxAction != null) (checkBoxAction, checkBoxText.Text) = (newCheckBoxAction, checkBoxMessage);

        countdown?.Stop();
        countdown = this.CountDown(button, buttonText, delay, string.IsNullOrEmpty(okString) ? "Ok".Translate() : okString);
    }

    public void ShowAlertPanelWithTitleIcon(string? titleString, SpriteDesign? titleIcon, string? messageString, bool isError, Action? newCloseAction,
        SpriteDesign? sprite, Action<bool>? newCheckBoxAction, string checkBoxMessage, string? okString, float delay, Color? titleColor, bool canClickExterior,
        List<QVRequirementSet>? requirements)
    {
        ShowAlertPanel(titleString, messageString, isError, newCloseAction, sprite, newCheckBoxAction, checkBoxMessage, okString, delay, titleColor, canClickExterior, requirements);
        TitleIcon.ShowOrHide(titleIcon);
    }

    public bool IsOpen() => Object.Active;

    /// <summary>A tap beside the alert.</summary>
    public void ExternalClicked()
    {
        if (!externalClickable) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        HideAlertPanel();
    }

    public void HideAlertPanel()
    {
        button.Object.Active = true;
        Object.Active = false;
        var (check, close) = (checkBoxAction, closeAction);
        (checkBoxAction, closeAction) = (null, null);
        check?.Invoke(checkBoxPanel.IsOn);
        close?.Invoke();
    }

    public void URLButtonClicked()
    {
        if (urlLink == null) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        WebViewPanel.urlLink = urlLink;
        GameController.CurrentUIManager?.OpenMenuPanel("WebViewPanel");
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.Escape && !blockShortcuts && AlertController.TakeKey(this)) ExternalClicked();
    }
}
