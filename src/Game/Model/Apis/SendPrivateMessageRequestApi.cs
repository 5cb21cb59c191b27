/*
 * Addresses an inherited message text to one user by id.
 */
namespace Quorvane.Game;

public class SendPrivateMessageRequestApi : MessageRequestApi
{
    public int ToUserId { get; set; }
}
