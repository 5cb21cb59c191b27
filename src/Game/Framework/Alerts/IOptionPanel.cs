namespace Quorvane.Game;

public interface IOptionPanel
{
    void ShowOptionPanel(string? newTitle, string? contentString, string? yesString = "", string? noString = "", SpriteDesign? sprite = null, float delay = 0,
        Action<bool>? afterAction = null, bool showInputField = false, string inputFieldText = "", string inputFieldPlaceholderText = "", string? giantString = "");

    void ShowOptionPanel(string? newTitle, string? contentString, CurrencyType currencyType, string? yesString = "", string? noString = "", SpriteDesign? sprite = null,
        float delay = 0, Action<bool>? afterAction = null, bool showInputField = false, string inputFieldText = "", string inputFieldPlaceholderText = "");

    void ShowOptionPanel(string? newTitle, string? contentString, AlertOptionButton[] buttons, Action<int>? optionAction, Action? cancelAction = null,
        float autoCancel = 0, bool showCancelButton = true);

    /// <summary>What was typed; emptied by setting it.</summary>
    string InputText { get; set; }

    bool IsOpen();

    /// <summary>-1 is no or cancel; another number yes, or the option chosen.</summary>
    void HideOptionPanel(int index = -1);
}
