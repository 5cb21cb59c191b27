using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Asks whom of the friends to show a battle.</summary>
public sealed class ShareReplayFriendPanel : MenuPanel
{
    public ShareReplayFriends friendsTab = null!;
}
