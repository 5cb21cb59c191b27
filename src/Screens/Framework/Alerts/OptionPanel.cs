/*
 * Asks the player one question at a time and hands the answer to callbacks. Both ShowOptionPanel
 * overloads call Open first, which stops the old timer and switches the layout, and then store
 * their callbacks and fill their buttons. A key, a time limit and a vanished asker all end in
 * HideOptionPanel, where isMultipleOptions sends the index to Choose or to Answer. These empty the
 * callback fields before they call anything, so a callback can open the next question on the same
 * panel.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The game's only question panel: yes or no, a price, a text to type, or a list of choices.</summary>
public sealed partial class OptionPanel : Component, IOptionPanel, IHasSubject
{
    /// <summary>Answers in place of a choice's index; the template's buttons give them, too.</summary>
    private const int Yes = 0, No = -1;

    public Label title = null!;
    public Label content = null!;
    public Image icon = null!;
    public SceneObject singleOptionButtonContainer = null!;
    public Button okButton = null!;
    public Button okPurchaseButton = null!;
    public Button noButton = null!;
    public Label okButtonText = null!;
    public Image okPurchaseImage = null!;
    public Label okPurchaseButtonText = null!;
    public Label noButtonText = null!;
    public Label giantText = null!;
    public InputField inputField = null!;
    public SceneObject optionButtonContainer = null!;
    public Button[] optionButtons = null!;
    public Label[] optionButtonsText = null!;
    public SceneObject optionCancelButton = null!;

    private AlertOptionButton[] currentButtons = [];
    private Action<bool>? _doneAction;
    private Action<int>? _optionAction;
    private Action? _cancelAction;
    private bool isMultipleOptions;
    /// <summary>
    /// The countdown of a yes button or the wait of AutoCancel. A question starts at most one of
    /// them, so a single Stop ends whichever runs.
    /// </summary>
    private GameTask? timer;

    /// <summary>The panel that asks. Once it closes, the answer is no longer of use.</summary>
    private MenuPanel? askingPanel;

    public string InputText { get => inputField.Text; set => inputField.Text = value; }

    /// <summary>
    /// The current question. The next one reuses its buttons, but to the pointer they are different ones.
    /// </summary>
    [NotCopied] public object? Subject { get; private set; }

    public bool IsOpen() => Object.Active;

    public void ShowOptionPanel(QuestionContent question)
    {
        Open(question.Title, question.Message, isList: false, question.Picture, question.GiantText);
        _doneAction = question.Answered;
        askingPanel = CallbackOwner.OpenPanel(_doneAction);
        noButtonText.Text = Or(question.NoText, "No");
        // Null means that no text is asked for; an empty string still shows the field.
        inputField.Object.Active = question.Typed != null;
        inputField.Text = question.Typed ?? "";
        inputField.SetPlaceholderText(question.Placeholder);
        if (question.Typed != null) inputField.Focus();

        okButton.Object.Active = question.Price == null;
        okPurchaseButton.Object.Active = question.Price != null;
        if (question.Price is not { } price)
            timer = this.CountDown(okButton, okButtonText, question.Delay, Or(question.YesText, "Yes"));
        else
        {
            // Only the purchase button is shown here, so the countdown runs on it. A Delay of 2.5
            // shows 3, 2 and 1 before the price appears.
            timer = this.CountDown(okPurchaseButton, okPurchaseButtonText, question.Delay, price.Written);
            if (IconOf(price.resourceType) is { } key && SpriteDesign.ByKey(key) is { } picture)
                okPurchaseImage.SetImageSprite(picture);
        }
    }

    public void ShowOptionPanel(string? newTitle, string? contentString, AlertOptionButton[] buttons,
        Action<int>? optionAction, Action? cancelAction = null, float autoCancel = 0, bool showCancelButton = true)
    {
        Open(newTitle, contentString, isList: true, sprite: null, giantString: "");
        currentButtons = buttons;
        _optionAction = optionAction;
        _cancelAction = cancelAction;
        askingPanel = CallbackOwner.OpenPanel(optionAction);
        inputField.Object.Active = false;
        for (var i = 0; i < optionButtons.Length; i++)
        {
            // With two choices and four buttons, 0 and 1 are filled while 2 and 3 are hidden. A
            // button's place is thus the index that Choose looks up in currentButtons.
            optionButtons[i].Object.Active = i < buttons.Length;
            if (i >= buttons.Length) continue;
            optionButtonsText[i].Text = buttons[i].buttonText;
            optionButtons[i].Interactable = buttons[i].interactable;
        }
        optionCancelButton.Active = showCancelButton;
        if (autoCancel > 0) timer = Run(AutoCancel(autoCancel));
    }

    /// <summary>Closes the panel with an answer: the index of a choice, yes or no.</summary>
    public void HideOptionPanel(int index = No)
    {
        // A second close, say by a key after a click, ends here, so its index reaches no callback.
        if (!IsOpen()) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        timer?.Stop();
        // Hidden before the callbacks run: if one of them opens another question, hiding
        // afterwards would close that one.
        Object.Active = false;
        if (isMultipleOptions) Choose(index);
        else Answer(yes: index != No);
    }

    protected override void OnFrame()
    {
        // A hidden or destroyed asker counts as No, so the callbacks for No still run. Null
        // matches neither pattern, so a question without an asker stays open.
        if (askingPanel is { isShown: false } or { IsDestroyed: true }) HideOptionPanel();
    }

    protected override void OnKey(Key key)
    {
        // The pattern covers both Enter keys, so neither answers a list, where Yes would be index
        // 0, the first choice.
        var isYes = !isMultipleOptions && key is Key.Return or Key.KeypadEnter;
        if ((isYes || QVSKeyBindings.Leaves(key)) && AlertController.TakeKey(this)) HideOptionPanel(isYes ? Yes : No);
    }

    /// <summary>
    /// Shows the panel for another question, and stops the time that the last one gave for an answer. Without a text
    /// the last question's stays.
    /// </summary>
    private void Open(string? newTitle, string? contentString, bool isList, SpriteDesign? sprite, string? giantString)
    {
        timer?.Stop();
        // A new object equals no earlier one, so a tap begun on the last question can't pass for
        // one on this question.
        Subject = new object();
        isMultipleOptions = isList;
        SoundManager.Instance.PlaySound("menuOpen.ogg");
        Object.Active = true;
        title.Text = newTitle ?? "";
        if (contentString != null) content.Text = contentString;
        singleOptionButtonContainer.Active = !isList;
        optionButtonContainer.Active = isList;
        icon.ShowOrHide(sprite);
        giantText.Object.Active = !string.IsNullOrWhiteSpace(giantString);
        giantText.Text = giantString ?? "";
    }

    private void Answer(bool yes)
    {
        // Cleared before the call, because the callback may store a new _doneAction, which
        // clearing afterwards would wipe out.
        var done = _doneAction;
        _doneAction = null;
        done?.Invoke(yes);
    }

    private void Choose(int index)
    {
        var buttons = currentButtons;
        var choose = _optionAction;
        var cancel = _cancelAction;
        currentButtons = [];
        _optionAction = null;
        _cancelAction = null;
        if (index == No)
        {
            cancel?.Invoke();
            return;
        }
        // The choice's own action runs before the one that the whole list shares. Any index but No
        // must lie within this question's buttons.
        buttons[index].onClickAction?.Invoke();
        choose?.Invoke(index);
    }

    private IEnumerator<Wait> AutoCancel(float maxWait)
    {
        yield return Wait.Seconds(maxWait);
        HideOptionPanel();
    }

    private static string Or(string? text, string key) => string.IsNullOrEmpty(text) ? key.Translate() : text;

    private static string? IconOf(CurrencyType currencyType) => currencyType switch
    {
        CurrencyType.Gas => "iconFuel",
        CurrencyType.Mineral => "iconMineral",
        CurrencyType.Vorazir => UserManager.stationLogin ? "iconCash2" : "iconCash",
        _ => null,
    };
}
