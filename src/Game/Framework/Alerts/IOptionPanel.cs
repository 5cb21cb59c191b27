namespace Quorvane.Game;

public interface IOptionPanel
{
    void ShowOptionPanel(QuestionContent question);

    void ShowOptionPanel(string? newTitle, string? contentString, AlertOptionButton[] buttons,
        Action<int>? optionAction, Action? cancelAction = null, float autoCancel = 0, bool showCancelButton = true);

    /// <summary>The text in the field, as the player has left it.</summary>
    string InputText { get; set; }

    bool IsOpen();

    /// <summary>-1 is no or cancel; another number yes, or the option chosen.</summary>
    void HideOptionPanel(int index = -1);
}
