using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A page of the chat: words, and a place to write.</summary>
public abstract class ChatTab : Component
{
    public MessageList? chatList;
    public InputField? chatTextField;
    public Button? chatSendButton;

    /// <summary>Counts what is new behind the tab.</summary>
    public CountBadge? newMessageIcon;

    protected static MessageManager Messages => MessageManager.Instance;

    protected static QVUser Player => UserManager.Instance.user;

    public virtual void ClearAllInputFields() => chatTextField.OrNone()?.Text = "";

    /// <summary>Another tab is shown, or the chat closes.</summary>
    public virtual void DisableTab() { }

    /// <summary>Shows the content anew.</summary>
    public virtual void ForceReload() { }

    /// <summary>Return was pressed.</summary>
    protected virtual void OnEnterKeyPress() { }

    protected override void OnCreated()
    {
        if (!chatTextField.IsAlive()) return;
        chatTextField.Filter = SharedManager.ValidateChatInput;
        chatTextField.Submitted.Add(this, _ =>
        {
            if (AlertController.IsInputAvailable) OnEnterKeyPress();
        });
    }

    protected override void OnFrame()
    {
        var input = Input.Current;
        if (input.Pressed.Contains(Key.Backspace) && IsControlHeld(input) && AlertController.IsInputAvailable) ClearAllInputFields();
    }

    private static bool IsControlHeld(Input input) =>
        input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl) || input.IsHeld(Key.LeftCommand) || input.IsHeld(Key.RightCommand);

    /// <summary>Takes what the player has typed, and empties the field. None when it is empty.</summary>
    protected string? TakeInput()
    {
        if (chatTextField.OrNone()?.Text is not { Length: > 0 } text) return null;
        chatTextField!.Text = "";
        return text;
    }

    /// <summary>The newest of a talk, in the order in which they were said.</summary>
    protected static IEnumerable<QVMessage> Newest(IEnumerable<QVMessage> messages, int atMost) => messages.OrderBy(static message => message.MessageDate).ThenBy(static message => message.MessageId).TakeLast(atMost);
}
