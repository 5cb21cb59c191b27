using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How much is unread, and the lists behind it. Each is asked for only while it is empty.</summary>
public sealed partial class MessageManager
{
    /// <summary>By message id.</summary>
    public OrderedDictionary<int, QVMessage> marketMessageDict => Later.Answer(new OrderedDictionary<int, QVMessage>());

    public static int GetInboxMessages() => Later.Answer(0);
    public static int GetPrivateMessages() => Later.Answer(0);
    public static int GetAnnouncementMessages() => Later.Answer(0);
    public void FetchInboxMessages(SceneObject owner, QVSDownloadCompletionHandler? handler) => Later.Answer();
    public void FetchPrivateMessages(SceneObject owner, QVSDownloadCompletionHandler? handler) => Later.Answer();
    public void FetchAnnouncementMessages(SceneObject owner, QVSDownloadCompletionHandler? handler) => Later.Answer();

    /// <summary>A gift in the fleet's chat that the player may take.</summary>
    public static bool HasFleetGiftMessage(out QVMessage? gift)
    {
        gift = null;
        return Later.Answer(false);
    }
}
