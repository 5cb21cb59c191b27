using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The numbers of unread messages, and the latest ones.</summary>
public sealed partial class MessageManager
{
    /// <summary>The key under which this device stores when the player last read the fleet's chat.</summary>
    public const string FleetChatRead = "LastFleetChatReadDate";
    private const string DatePattern = "MM/dd/yyyy HH:mm:ss";

    /// <summary>Marks all announcements of the fleet up to now as read.</summary>
    public static void MarkFleetChatRead()
    {
        Preferences.Current.SetString(FleetChatRead,
            SharedManager.CurrentTime().ToString(DatePattern, CultureInfo.InvariantCulture));
        Preferences.Current.Save();
    }

    /// <summary>The number of waiting letters. Those shown only by the news scene don't count.</summary>
    public static int GetInboxMessages() =>
        Instance.inboxMessageDict.Values.Count(static message => message.ActivityType
            is not (ActivityType.RewardCollected or ActivityType.AllianceQualified or ActivityType.Actioned));

    /// <summary>
    /// The unread messages of all friends; 0 aboard the starbase, where the player can't answer them.
    /// </summary>
    public static int GetPrivateMessages() =>
        UserManager.stationLogin ? 0 : UserManager.Instance.userFriends.Sum(static friend => friend.UnreadMessages);

    /// <summary>The number of friend requests awaiting the player's answer.</summary>
    public static int GetFriendRequests() => UserManager.stationLogin
        ? 0
        : UserManager.Instance.userFriends.Count(static friend => friend.FriendType == FriendType.Approval);

    /// <summary>The number of announcements by others since the player last read the fleet's chat.</summary>
    public static int GetAnnouncementMessages()
    {
        var player = (UserManager.OriginalQvUser ?? UserManager.Instance.user).Id;
        var kept = Preferences.Current.GetString(FleetChatRead,
            UserManager.Instance.PreviousLastLoginDate.ToString(DatePattern, CultureInfo.InvariantCulture));
        var read = DateTime.TryParse(kept, CultureInfo.InvariantCulture, out var date) ? date : DateTime.MinValue;
        // The date of the last look is kept in whole seconds, so lines of that second count as read. Lines without
        // words were deleted.
        return Instance.allianceMessageDict.Values.Count(message =>
            message is { ActivityType: ActivityType.AllianceAnnouncement, MessageString.Length: > 0 }
            && message.UserId != player && message.MessageDate >= read.AddSeconds(1));
    }

    /// <summary>The newest message of a kind; never one meant for the game itself.</summary>
    public QVMessage? GetLatestMessageOfTypes(MessageType type, ActivityType activity)
    {
        if (type == MessageType.System && activity is ActivityType.DeviceLogin or ActivityType.ModelUpdate) return null;
        return StoreOf(type).Values.Where(message => message.ActivityType == activity)
            .MaxBy(static message => message.MessageDate);
    }

    public QVMessage? GetLastPrivateMessageOfAFriend(int friendId) => privateMessageDict.Values
        .Where(message => (message.UserId == friendId || message.ToUserId == friendId)
            && message.ActivityType != ActivityType.Unfriended).MaxBy(static message => message.MessageId);

    /// <summary>
    /// Finds a gift in the fleet's chat that the player can collect. Aboard the starbase this isn't possible.
    /// </summary>
    public static bool HasFleetGiftMessage(out QVMessage? gift)
    {
        var player = UserManager.Instance.user.Id;
        gift = Instance.allianceMessageDict.Values.FirstOrDefault(message => message.UserId != player
            && message.ActivityType == ActivityType.Gift
            && message.GetCurrentFleetGiftQuantity() > 0 && !message.HasThisUserCollectedGift(player));
        return gift != null && !UserManager.stationLogin;
    }
}
