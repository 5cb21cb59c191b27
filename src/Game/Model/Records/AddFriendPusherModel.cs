namespace Quorvane.Game;

/// <summary>Pushed to a player whom somebody asks to be a friend.</summary>
public class AddFriendPusherModel
{
    public string? FriendXml { get; set; }
    public string? RequestMessage { get; set; }
}
