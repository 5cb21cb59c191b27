/*
 * Shows one alert at a time from an AlertContent and reports back when it is closed.
 * ShowAlertPanel fills each part of the window and keeps the callbacks, the link and the countdown
 * in fields for later. A tap outside and Escape both go through ExternalClicked, which may refuse,
 * and closing ends in HideAlertPanel, which calls the callbacks. Forget closes the alert without
 * calling them.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The game's only alert: a text, what may go with it, and a button.</summary>
public sealed class AlertPanel : Component, IAlertPanel, IHasSubject
{
    public static bool blockShortcuts => AlertController.blockShortcuts;

    public SceneObject frame = null!;
    public Label title = null!;
    public Image icon = null!;
    [TemplateName("titleIcon")] public Image TitleIcon = null!;
    public Label message = null!;
    public Label urlText = null!;
    public Button button = null!;
    public Label buttonText = null!;
    public Toggle checkBoxPanel = null!;
    public Label checkBoxText = null!;
    public SceneObject requirementsFrame = null!;
    public RequirementsPanel requirementsPanel = null!;

    /// <summary>
    /// Both callbacks are held from showing to hiding and cleared before they are called, so that
    /// each runs at most once for an alert.
    /// </summary>
    private Action? closeAction;
    private Action<bool>? checkBoxAction;
    private bool externalClickable = true;
    private string? urlLink;
    private GameTask? countdown;

    /// <summary>The alert that is shown now.</summary>
    [NotCopied] public object? Subject { get; private set; }

    /// <summary>The alert reports a failure.</summary>
    public bool IsError { get; private set; }

    public void ShowAlertPanel(AlertContent content)
    {
        Subject = content;
        IsError = content.IsError;
        SoundManager.Instance.PlaySound(content.IsError ? "error.ogg" : "menuOpen.ogg");
        externalClickable = content.CanClickOutside;
        closeAction = content.Closed;
        urlLink = content.Link;
        Object.Active = true;

        TitleIcon.ShowOrHide(content.TitleIcon);
        title.Text = content.Title ?? "";
        title.Color = content.TitleColor ?? Color.White;
        message.Text = content.Message ?? "";
        frame.Width = content.Width;
        frame.Get<Image>()!.Sprite = Sprites.Current.Find(content.IsError ? "alert" : "window");
        icon.ShowOrHide(content.Picture);

        urlText.Object.Active = content.LinkText != null;
        urlText.Text = content.LinkText ?? "";
        requirementsFrame.Active = content.Requirements != null;
        if (content.Requirements != null) requirementsPanel.InitializeRequirementsDisplay(content.Requirements);
        checkBoxAction = content.CheckBoxClosed;
        // The box is there only for an alert that wants to know its state, so a text without a
        // callback shows nothing.
        checkBoxPanel.Object.Active = checkBoxAction != null;
        checkBoxText.Text = content.CheckBoxText;

        // The panel is reused, and a countdown left from the last alert would work on the same
        // button and label as the new one.
        countdown?.Stop();
        countdown = this.CountDown(button, buttonText, content.Delay,
            string.IsNullOrEmpty(content.ButtonText) ? "Ok".Translate() : content.ButtonText);
    }

    public bool IsOpen() => Object.Active;

    /// <summary>A tap outside the alert, or Escape.</summary>
    public void ExternalClicked()
    {
        if (!externalClickable) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        HideAlertPanel();
    }

    public void Forget()
    {
        // Cleared first, so that HideAlertPanel finds nothing to call.
        checkBoxAction = null;
        closeAction = null;
        HideAlertPanel();
    }

    public void HideAlertPanel()
    {
        // The next alert has a button, even if it was hidden for this one.
        button.Object.Active = true;
        Object.Active = false;
        // A callback may show the next alert on this same panel. Hiding and clearing therefore
        // come before the calls; done afterwards, they would close that alert and drop its
        // callbacks. The check box reports before the close callback runs.
        var (check, close) = (checkBoxAction, closeAction);
        checkBoxAction = null;
        closeAction = null;
        check?.Invoke(checkBoxPanel.IsOn);
        close?.Invoke();
    }

    public void URLButtonClicked()
    {
        // The link's text and its target are set separately, so a text can be shown that leads
        // nowhere.
        if (urlLink == null) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        WebViewPanel.Open(urlLink);
    }

    protected override void OnKey(Key key)
    {
        // While shortcuts are blocked, TakeEscape isn't even asked. An alert that can't be closed
        // by a tap outside stays open on Escape, too.
        if (!blockShortcuts && AlertController.TakeEscape(this, key)) ExternalClicked();
    }
}
