/*
 * Addresses an inherited message text to an alliance by id.
 */
namespace Quorvane.Game;

public class SendAllianceMessageRequestApi : MessageRequestApi
{
    public int AllianceId { get; set; }
}
