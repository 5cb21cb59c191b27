namespace Quorvane.Game;

/// <summary>The message about a new friend request.</summary>
public class AddFriendPusherModel
{
    public string? FriendXml { get; set; }
    public string? RequestMessage { get; set; }
}
