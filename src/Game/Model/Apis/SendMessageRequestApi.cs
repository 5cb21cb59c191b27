/*
 * Addresses an inherited message text to a channel by key.
 */
namespace Quorvane.Game;

public class SendMessageRequestApi : MessageRequestApi
{
    public string? ChannelKey { get; set; }
}
