using Quorvane.Engine;

namespace Quorvane.Game;

public sealed partial class MessageManager
{
    protected override void OnCreated() => PusherManager.Instance.eventReceivedDelegate.Add(this, HandlePusherMessage);

    public void HandlePusherMessage(PusherMessageObject news)
    {
        if (news.pusherMessage is { } message) AddNewMessage(message, isPusher: true);
    }

    /// <summary>The one way into the game for every message.</summary>
    public void AddNewMessage(QVMessage message, bool isPusher)
    {
        if (File(message, isPusher)) newMessageDelegate.Raise((message, isPusher));
    }

    public void ResetInboxClaimQueue() => Later.Answer();
    public void ResetInboxNotificationQueue() => Later.Answer();

    /// <summary>Puts it to the others of its kind. False for one that nobody needs to hear of again.</summary>
    private bool File(QVMessage message, bool isPusher)
    {
        if (message is not { MessageId: > 0, MessageType: MessageType.Tournament or MessageType.Mission }) return Later.Answer(true);
        Keep(message);
        return true;
    }
}
