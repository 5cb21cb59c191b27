/*
 * Holds the chat requests, which share the text in MessageRequestApi and add where it goes: a
 * channel, an alliance or a user. An announcement is an alliance message with a push choice.
 */
namespace Quorvane.Game;

public class MessageRequestApi : BaseRequestApi
{
    public string? Message { get; set; }
}

public class SendMessageRequestApi : MessageRequestApi
{
    public string? ChannelKey { get; set; }
}

public class SendAllianceMessageRequestApi : MessageRequestApi
{
    public int AllianceId { get; set; }
}

public class SendAllianceAnnouncementMessageRequestApi : SendAllianceMessageRequestApi
{
    public bool IsPushNotification { get; set; }
}

public class SendPrivateMessageRequestApi : MessageRequestApi
{
    public int ToUserId { get; set; }
}

public class ListFleetMessagesApi : BasePaginatedRequestApi
{
    /// <summary>
    /// True unless the caller turns it off.
    /// </summary>
    public bool includeDonationMessages { get; set; } = true;
}
