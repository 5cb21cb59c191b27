/*
 * Contracts through which callers show and hide alerts, questions, a wait notice, rewards and a
 * load icon without knowing the classes behind them. Show methods return nothing, so an answer or
 * a closing comes back through the callbacks handed over with the call. Text typed into an option
 * panel is the exception: it is read from InputText.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

// What the alert hub asks of its panels. The panels themselves stand with the screens.

public interface IAlertPanel
{
    /// <summary>
    /// Only the two texts are required. Default values come from the type a call is made through,
    /// so other defaults in an implementing class don't affect calls made through this interface.
    /// </summary>
    void ShowAlertPanel(string? titleString, string? messageString, bool isError = false, Action? newCloseAction = null, SpriteDesign? sprite = null,
        Action<bool>? newCheckBoxAction = null, string checkBoxMessage = "", string? okString = "", float delay = 0, Color? titleColor = null,
        bool canClickExterior = true, List<QVRequirementSet>? requirements = null, string? urlTextString = null, string? url = null, float alertWidth = 264);

    /// <summary>
    /// There are no defaults here, so a new parameter has to be added to each call.
    /// </summary>
    void ShowAlertPanelWithTitleIcon(string? titleString, SpriteDesign? titleIcon, string? messageString, bool isError, Action? newCloseAction, SpriteDesign? sprite,
        Action<bool>? newCheckBoxAction, string checkBoxMessage, string? okString, float delay, Color? titleColor, bool canClickExterior, List<QVRequirementSet>? requirements);

    bool IsOpen();
    void HideAlertPanel();
}

public interface IOptionPanel
{
    /// <summary>
    /// A call with only a title and a content lands here, since the other overloads require a third
    /// argument.
    /// </summary>
    void ShowOptionPanel(string? newTitle, string? contentString, string? yesString = "", string? noString = "", SpriteDesign? sprite = null, float delay = 0,
        Action<bool>? afterAction = null, bool showInputField = false, string inputFieldText = "", string inputFieldPlaceholderText = "", string? giantString = "");

    /// <summary>
    /// The currency in third place tells this overload from the one above, which takes a string
    /// there. There is no giant text in this form.
    /// </summary>
    void ShowOptionPanel(string? newTitle, string? contentString, CurrencyType currencyType, string? yesString = "", string? noString = "", SpriteDesign? sprite = null,
        float delay = 0, Action<bool>? afterAction = null, bool showInputField = false, string inputFieldText = "", string inputFieldPlaceholderText = "");

    /// <summary>
    /// The choice is reported as a number to optionAction, where the other overloads hand a bool to
    /// afterAction. Cancelling has a callback of its own.
    /// </summary>
    void ShowOptionPanel(string? newTitle, string? contentString, AlertOptionButton[] buttons, Action<int>? optionAction, Action? cancelAction = null,
        float autoCancel = 0, bool showCancelButton = true);

    /// <summary>What was typed; emptied by setting it.</summary>
    string InputText { get; set; }

    bool IsOpen();

    /// <summary>-1 is no or cancel; another number yes, or the option chosen.</summary>
    void HideOptionPanel(int index = -1);
}

public interface IWaitPanel
{
    void ShowWaitPanel(string message, bool showLoadIcon = true);
    void HideWaitPanel();
    bool IsOpen();
}

public interface IRewardsAlertPanel
{
    void ShowAlertPanel(string? titleString, string? messageString, List<QVResourceGroup> resourceGroups, bool isError, Action? newCloseAction, string? okString,
        Color? titleColor, float delay, bool canClickExterior);

    void HideAlertPanel();
}

public interface IServerLoadIcon
{
    void SetActiveState(bool state);
    void Show();
    void Hide();
}
