using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Lets the player choose friends to whom a battle is shown.</summary>
public sealed class ShareReplayFriendPanel : MenuPanel
{
    public ShareReplayFriends friendsTab = null!;
}
