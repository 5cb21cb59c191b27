namespace Quorvane.Game;

/// <summary>Members that the game doesn't use, kept for their names.</summary>
public partial class PusherManager
{
    public void UnSubscribeFromAllChannels()
    {
        foreach (var name in _channels.Keys.ToArray()) UnsubscribeFromChannel(name);
    }

    public bool IsPusherInitialized => _pusher != null;
    public PushState ConnectionState => _pusher?.State ?? PushState.Disconnected;

    /// <summary>Whether the connection or a channel is still waiting for the server's answer.</summary>
    public bool IsJoining =>
        ConnectionState == PushState.Connecting || ConnectionState == PushState.Connected && !HasJoinedAll;

    public int ChannelCount => _channels.Count;
    public IReadOnlyCollection<string> Channels => _channels.Keys;
}
