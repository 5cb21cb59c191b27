namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public partial class PusherManager
{
    public void UnSubscribeFromAllChannels()
    {
        foreach (var name in _channels.Keys.ToArray()) UnsubscribeFromChannel(name);
    }

    public bool IsPusherInitialized => _pusher != null;
    public PushState ConnectionState => _pusher?.State ?? PushState.Disconnected;

    /// <summary>Whether the connection or a channel still waits for the answer of the server.</summary>
    public bool IsJoining =>
        ConnectionState == PushState.Connecting || ConnectionState == PushState.Connected && !HearsAll;

    public int ChannelCount => _channels.Count;
    public IReadOnlyCollection<string> Channels => _channels.Keys;
}
