/*
 * Serves as a notice with an action button or as a form for a verification code, as SetContent
 * decides. SetContent must run before each use, because it also clears what the last question left
 * behind. Digits from the numpad and the keyboard both pass through Enter, which keeps the code
 * and its boxes in step. Submit locks the panel through its group, and VerificationCompleted
 * unlocks it. Closing goes through ClosePanel, which tells the opener whether the player gave up.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Says what a feature is waiting for, or takes the code that was mailed to the player.</summary>
public sealed class FeatureLockedPanel : Component, IFeatureLockedPanel
{
    public Label titleText = null!;
    public Label descriptionText = null!;
    public SceneObject codeInputPanel = null!;
    public Label[] codeInputBoxText = null!;
    public SceneObject numpadPanel = null!;
    public Button laterButton = null!;
    public Button actionButton = null!;
    public Button submitButton = null!;
    public Label actionButtonText = null!;

    /// <summary>
    /// The digits entered so far, never more than there are boxes.
    /// </summary>
    private string code = "";
    private Action? callback;
    /// <summary>
    /// Gets true if the player gave up and false otherwise, at most once for each SetContent.
    /// </summary>
    private Action<bool>? closeActionDel;
    private Action<string, Action<QVServerMessage?>>? verificationAction;
    private bool forceClosed;

    /// <summary>Off while the server is being asked.</summary>
    private OpacityGroup group => Get<OpacityGroup>()!;

    public bool IsCodeVerification { get; private set; }

    public void SetContent(string title, string desc, string buttonText, Action? action, Action<bool> closeAction,
        bool codeVerification, Action<string, Action<QVServerMessage?>>? newVerificationAction)
    {
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        titleText.Text = title;
        descriptionText.Text = desc;
        actionButtonText.Text = buttonText;
        callback = action;
        closeActionDel = closeAction;
        IsCodeVerification = codeVerification;
        verificationAction = newVerificationAction;
        // The panel is used again for each question. The code and the state of the last one must go.
        forceClosed = false;
        // A submission that was never answered would otherwise leave the next question locked.
        group.Interactable = true;
        Enter("");
        foreach (var part in new[] { codeInputPanel, numpadPanel, laterButton.Object, submitButton.Object })
            part.Active = codeVerification;
    }

    public void ButtonClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (callback == null) return;
        callback();
        // A code form stays open after its action, because it has to wait for an accepted code or
        // for the player to give up.
        if (!IsCodeVerification) ClosePanel();
    }

    /// <summary>The player gave up.</summary>
    public void ExternalClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        ForceClosePanel();
    }

    public void ForceClosePanel()
    {
        forceClosed = true;
        ClosePanel();
    }

    public void NumpadClicked(int digit)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Add(digit);
    }

    public void BackspaceClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        RemoveLast();
    }

    public void SubmitVerificationCodeClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Submit();
    }

    /// <summary>The server's answer, from the reply or because the code was confirmed elsewhere.</summary>
    public void VerificationCompleted(QVServerMessage? error)
    {
        group.Interactable = true;
        // No error means the code was accepted. After an error the digits stay, so the player can
        // correct them.
        if (error == null) ClosePanel();
        else AlertController.ShowAlert("Oops".Translate(), error.Message, isError: true);
    }

    protected override void OnKey(Key key)
    {
        if (group.Interactable && !AlertController.blockShortcuts && AlertController.TakeEscape(this, key))
            ExternalClicked();
        // Typing counts only in a code form that isn't waiting for the server and has no alert in
        // front of it.
        if (!IsCodeVerification || !group.Interactable || AlertController.IsAnyAlertOpen) return;
        if (key.Digit() is { } digit) Add(digit);
        switch (key)
        {
            case Key.Backspace: RemoveLast(); break;
            case Key.Return or Key.KeypadEnter when AlertController.TakeKey(this): Submit(); break;
        }
    }

    private void ClosePanel()
    {
        Object.Active = false;
        // The action leaves the field before it runs. A second close then reports nothing, and a
        // question set from within the action keeps its own.
        var close = closeActionDel;
        closeActionDel = null;
        close?.Invoke(forceClosed);
    }

    private void Submit()
    {
        if (verificationAction == null) return;
        // The lock comes before the call: if the answer came before the call returned, locking
        // afterwards would leave the panel locked.
        group.Interactable = false;
        verificationAction(code, VerificationCompleted);
    }

    private void Add(int digit)
    {
        // With four boxes, a fifth digit is ignored.
        if (code.Length < codeInputBoxText.Length) Enter(code + digit.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// "12" becomes "1", and an empty code stays empty because the length is kept from going below
    /// zero.
    /// </summary>
    private void RemoveLast() => Enter(code[..Math.Max(0, code.Length - 1)]);

    private void Enter(string digits)
    {
        code = digits;
        // Each box is rewritten, also those past the end: "12" in four boxes gives "1", "2" and
        // two empty ones, which removes deleted digits.
        for (var i = 0; i < codeInputBoxText.Length; i++)
            codeInputBoxText[i].Text = i < code.Length ? code[i].ToString() : "";
    }
}
