using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The captain's name. The server checks it whenever the player
/// pauses; an answer counts only for the text that it was asked for.
/// </summary>
public sealed class IntroName : Component
{
    private static readonly Color Right = new(0, 1, 0);

    public SceneObject page = null!;
    public Image captainPicture = null!;
    public InputField playerNameInputField = null!;
    public SceneObject playerNameInputStatusPanel = null!;
    public Image playerNameInputStatusIcon = null!;
    public Label playerNameInputStatusText = null!;
    public Button confirmPlayerNameButton = null!;
    public Label confirmPlayerNameButtonText = null!;

    private double inputValidationTimer;

    /// <summary>The text is being changed by the game, and needs no check.</summary>
    private bool preventPlayerNameEdit;

    /// <summary>The server has said that the player already has a ship.</summary>
    private bool skipChooseShip;
    private string? pendingNameValidationRequest;

    /// <summary>The player has confirmed the name that is being checked.</summary>
    private bool confirms;
    private GameTask? timer;

    /// <summary>The name in the field was accepted.</summary>
    public bool inputNameValidated { get; private set; }

    private static IntroSceneController Intro => IntroSceneController.Instance!;

    public void Reset()
    {
        captainPicture.SetImageSprite(Intro.captain.validCharacterDesigns.FirstOrDefault()?.ProfileSprite,
            nativeSize: false);
        playerNameInputField.Wear(SpriteDesign.ByKey("OptionLoginBox"));
        playerNameInputField.SetSilently("");
        playerNameInputField.Focus();
        playerNameInputStatusPanel.Active = false;
        confirmPlayerNameButton.Interactable = false;
        inputNameValidated = false;
        confirmPlayerNameButtonText.Text = "Confirm".Translate();
    }

    public void InputFieldEdited()
    {
        if (preventPlayerNameEdit) return;
        playerNameInputStatusPanel.Active = false;
        inputNameValidated = false;
        confirmPlayerNameButtonText.Text = "Confirm".Translate();
        inputValidationTimer = FeatureManager.usernameValidationInterval;
        var isWaiting = timer is { HasEnded: false };
        if (!isWaiting) timer = Run(WaitForPause());
    }

    /// <summary>Enter in the field does what the button does.</summary>
    public void InputName() => ConfirmName();

    public void ConfirmName()
    {
        IntroSceneController.Click();
        confirmPlayerNameButton.Interactable = false;
        timer?.Stop();
        if (inputNameValidated) Accept();
        else Check(playerNameInputField.Text, autoConfirm: true);
    }

    protected override void OnCreated() => playerNameInputField.Filter = SharedManager.ValidateChatInput;

    /// <summary>
    /// The field is the only one here, so it takes the typing even if the player has tapped outside it, or before it
    /// was shown.
    /// </summary>
    protected override void OnFrame()
    {
        if (page.ActiveInScene && page.Get<OpacityGroup>()!.CatchesPointer && !PointerRouter.Current.Selected.IsAlive()
                && !AlertController.IsAnyAlertOpen)
            playerNameInputField.Focus();
    }

    private IEnumerator<Wait> WaitForPause()
    {
        while (inputValidationTimer > 0)
        {
            yield return Wait.Frame;
            inputValidationTimer -= Clock.Current.Delta;
        }
        if (pendingNameValidationRequest == null) Check(playerNameInputField.Text, autoConfirm: false);
    }

    private void Check(string name, bool autoConfirm)
    {
        skipChooseShip = false;
        if (name.Length == 0)
        {
            MarkInvalid(canConfirm: false, "Invalid".Translate());
            return;
        }
        // A check of the same name may already be running, since a pause in typing begins one. Its answer then counts
        // as confirmed.
        var isRunning = pendingNameValidationRequest == name;
        confirms = autoConfirm || (confirms && isRunning);
        if (isRunning) return;
        pendingNameValidationRequest = name;
        UserManager.Instance.ValidateUser(name, (error, suggestion, skips) => Answer(name, error, suggestion, skips));
    }

    private void Answer(string name, QVServerMessage? error, string suggestion, bool skips)
    {
        pendingNameValidationRequest = null;
        if (playerNameInputField.Text != name)
        {
            // The player has typed on: the answer is about an older text, and so was the confirmation.
            Check(playerNameInputField.Text, autoConfirm: false);
            return;
        }
        var autoConfirm = confirms;
        confirms = false;
        // The button may still offer the last suggestion.
        confirmPlayerNameButtonText.Text = "Confirm".Translate();
        if (suggestion.Length > 0) Suggest(suggestion, autoConfirm);
        else if (error != null)
        {
            // A lost answer doesn't make the name wrong: the button stays on, and asks again.
            MarkInvalid(canConfirm: error.HasNoAnswer,
                string.IsNullOrWhiteSpace(name) ? "Invalid".Translate() : error.Message);
            playerNameInputField.Focus();
        }
        else
        {
            skipChooseShip = skips;
            inputNameValidated = true;
            playerNameInputField.Wear(SpriteDesign.ByKey("OptionLoginBox"));
            ShowStatus("BF_Tick", "Valid".Translate(), Right);
            confirmPlayerNameButton.Interactable = true;
            if (autoConfirm) Accept();
        }
    }

    private void Suggest(string suggestion, bool ask)
    {
        var shown = $"<color=yellow>{Markup.Plain(suggestion)}</color>";
        MarkInvalid(canConfirm: true, "Username already taken. Try {0} instead?".Filled(shown));
        preventPlayerNameEdit = true;
        playerNameInputField.Text = suggestion;
        preventPlayerNameEdit = false;
        confirmPlayerNameButtonText.Text = "Use {0}".Filled(Markup.Plain(suggestion));
        timer?.Stop();
        if (!ask) return;
        AlertController.ShowOptionPanel("Oops".Translate(),
            "That username is already taken, do you want to use {0} instead?".Filled(shown), yes =>
            {
                if (yes) Check(suggestion, autoConfirm: true);
                else
                {
                    playerNameInputField.Focus();
                    // The suggestion is selected, so that typing replaces it.
                    playerNameInputField.SelectAll();
                }
            }, "Yes".Translate(), "Retry".Translate());
    }

    private void Accept()
    {
        if (skipChooseShip)
        {
            Intro.Leave();
            return;
        }
        Intro.Greet();
        Intro.ContinueStory();
    }

    private void MarkInvalid(bool canConfirm, string statusText)
    {
        inputNameValidated = false;
        playerNameInputField.Wear(SpriteDesign.ByKey("InvalidInputBox"));
        confirmPlayerNameButton.Interactable = canConfirm;
        ShowStatus("InvalidIcon", statusText, Markup.Red);
    }

    private void ShowStatus(string icon, string text, Color color)
    {
        playerNameInputStatusPanel.Active = true;
        playerNameInputStatusIcon.SetImageSprite(SpriteDesign.ByKey(icon));
        playerNameInputStatusText.Text = text;
        playerNameInputStatusText.Color = color;
    }
}
