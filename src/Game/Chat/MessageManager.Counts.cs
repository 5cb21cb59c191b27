using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How much is unread, and what was said last.</summary>
public sealed partial class MessageManager
{
    /// <summary>The mark on this device of when the player last read the fleet's talk.</summary>
    public const string FleetChatRead = "LastFleetChatReadDate";
    private const string DateForm = "MM/dd/yyyy HH:mm:ss";

    /// <summary>From here on older announcements of the fleet count as read.</summary>
    public static void MarkFleetChatRead()
    {
        Preferences.Current.SetString(FleetChatRead, SharedManager.CurrentTime().ToString(DateForm, CultureInfo.InvariantCulture));
        Preferences.Current.Save();
    }

    /// <summary>Letters that wait; what only the scene of news shows isn't among them.</summary>
    public static int GetInboxMessages() =>
        Instance.inboxMessageDict.Values.Count(static message => message.ActivityType is not (ActivityType.RewardCollected or ActivityType.AllianceQualified or ActivityType.Actioned));

    /// <summary>Over all friends. Aboard the starbase nobody talks to them.</summary>
    public static int GetPrivateMessages() => UserManager.stationLogin ? 0 : UserManager.Instance.userFriends.Sum(static friend => friend.UnreadMessages);

    /// <summary>Who wants to be the player's friend, and waits for an answer.</summary>
    public static int GetFriendRequests() => UserManager.stationLogin ? 0 : UserManager.Instance.userFriends.Count(static friend => friend.FriendType == FriendType.Approval);

    /// <summary>What others have announced to the fleet since the player read there.</summary>
    public static int GetAnnouncementMessages()
    {
        var player = (UserManager.OriginalQvUser ?? UserManager.Instance.user).Id;
        var kept = Preferences.Current.GetString(FleetChatRead, UserManager.Instance.PreviousLastLoginDate.ToString(DateForm, CultureInfo.InvariantCulture));
        var read = DateTime.TryParse(kept, CultureInfo.InvariantCulture, out var date) ? date : DateTime.MinValue;
        // The date of the last look is kept in whole seconds, so lines of that second count as read. Lines without
        // words were deleted.
        return Instance.allianceMessageDict.Values.Count(message => message is { ActivityType: ActivityType.AllianceAnnouncement, MessageString.Length: > 0 } && message.UserId != player && message.MessageDate >= read.AddSeconds(1));
    }

    public QVMessage? GetLatestMessageOfTypes(MessageType type, ActivityType activity) =>
        type == MessageType.System && activity is ActivityType.DeviceLogin or ActivityType.ModelUpdate ? null
        : StoreOf(type).Values.Where(message => message.ActivityType == activity).MaxBy(static message => message.MessageDate);

    public QVMessage? GetLastPrivateMessageOfAFriend(int friendId) => privateMessageDict.Values
        .Where(message => (message.UserId == friendId || message.ToUserId == friendId) && message.ActivityType != ActivityType.Unfriended).MaxBy(static message => message.MessageId);

    /// <summary>A gift in the fleet's chat that the player may take. Aboard the starbase nobody does.</summary>
    public static bool HasFleetGiftMessage(out QVMessage? gift)
    {
        var player = UserManager.Instance.user.Id;
        gift = Instance.allianceMessageDict.Values.FirstOrDefault(message => message.UserId != player && message.ActivityType == ActivityType.Gift
            && message.GetCurrentFleetGiftQuantity() > 0 && !message.HasThisUserCollectedGift(player));
        return gift != null && !UserManager.stationLogin;
    }
}
