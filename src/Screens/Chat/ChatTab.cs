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

    public virtual void ClearAllInputFields() => chatTextField.OrNull()?.Text = "";

    /// <summary>A conversation that has just opened takes keys at once.</summary>
    public void FocusInput()
    {
        if (chatTextField.IsAlive() && chatTextField.Object.ActiveInScene) chatTextField.Focus();
    }

    /// <summary>Called when another tab is shown, or the chat closes.</summary>
    public virtual void DisableTab() { }

    /// <summary>Refreshes the content.</summary>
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
        if (input.Pressed.Contains(Key.Backspace) && IsControlHeld(input) && AlertController.IsInputAvailable)
            ClearAllInputFields();
    }

    private static bool IsControlHeld(Input input) =>
        input.IsHeld(Key.LeftControl) || input.IsHeld(Key.RightControl) || input.IsHeld(Key.LeftCommand)
        || input.IsHeld(Key.RightCommand);

    /// <summary>
    /// The partner or the channel of the open conversation. A refused message comes back only to the same one.
    /// </summary>
    protected virtual object? Conversation => null;

    /// <summary>
    /// Sends what the player has typed, and empties the field. What is refused comes back, unless something else has
    /// been typed by then.
    /// </summary>
    /// <returns>False when nothing was typed.</returns>
    protected bool Say(Action<string, Action<QVServerMessage?>> send)
    {
        if (chatTextField.OrNull()?.Text is not { Length: > 0 } text) return false;
        var conversation = Conversation;
        var before = Messages.NewestId;
        chatTextField!.Text = "";
        send(text, refusal =>
        {
            if (refusal == null) return;
            // The message may have arrived although the answer got lost.
            var wasSaid = refusal.HasNoAnswer && Messages.WasSaid(text, before);
            if (!wasSaid && Equals(Conversation, conversation) && chatTextField.Text.Length == 0)
                chatTextField.Text = text;
        });
        return true;
    }

    /// <summary>The newest messages of a conversation, in the order they were sent.</summary>
    protected static IEnumerable<QVMessage> Newest(IEnumerable<QVMessage> messages, int atMost) =>
        messages.OrderBy(static message => message.MessageDate).ThenBy(static message => message.MessageId)
            .TakeLast(atMost);
}
