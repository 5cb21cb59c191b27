using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Speaks the push service's protocol: each message is an event with its data as a JSON text. A connection that breaks
/// is opened again, each time after a longer pause, and joins the wanted channels again.
/// </summary>
internal sealed class PushConnection(PusherManager manager, QVSPusherAuthorizer authorizer,
    IReadOnlyCollection<string> wanted)
{
    private const double MinPause = 1, MaxPause = 8, HelloTimeout = 30;

    private TextSocket? socket;
    private GameTask? task;
    private string socketId = "";
    private readonly HashSet<string> joined = [];

    public PushState State { get; private set; }
    public bool HasJoinedAll => State == PushState.Connected && wanted.All(joined.Contains);

    public void Open()
    {
        if (task is { HasEnded: false }) return;
        task = manager.Run(Serve(), "Push channel");
    }

    public void Close()
    {
        task?.Stop();
        socket?.Close("");
        Become(PushState.Disconnected);
    }

    /// <summary>Does nothing without a connection: a new one joins all wanted channels by itself.</summary>
    public void Join(string channel)
    {
        if (State == PushState.Connected) manager.Run(Subscribe(channel), "Join " + channel);
    }

    public void Leave(string channel)
    {
        joined.Remove(channel);
        if (State == PushState.Connected) Send("pusher:unsubscribe", new { channel });
    }

    private static string Address =>
        $"{Addresses.Push}/app/{Configuration.PusherAPIKey}?protocol=7&client=quorvane&version={BuildInfo.BUILD_NUMBER}";

    private IEnumerator<Wait> Serve()
    {
        for (var pause = MinPause; ; pause = Math.Min(pause * 2, MaxPause))
        {
            Become(PushState.Connecting);
            var open = new TextSocket(Address);
            socket = open;
            var latest = Clock.Current.RealNow + HelloTimeout;
            while (!open.IsOver && (State == PushState.Connected || Clock.Current.RealNow < latest))
            {
                while (open.Take() is { } text) HandleMessage(text);
                // After a connection that worked the first pause is only half as long as the shortest one.
                if (State == PushState.Connected) pause = MinPause / 2;
                yield return Wait.Frame;
            }
            open.Close("");
            if (open.Error.Length > 0) Log.Warning("Pusher: Error: " + open.Error);
            Become(PushState.WaitingToReconnect);
            yield return Wait.RealSeconds(pause);
        }
    }

    /// <summary>
    /// Reads a message; a broken one is only logged. The loop calls this method, since a function of its own would take
    /// memory in each frame.
    /// </summary>
    private void HandleMessage(string text) => Log.Guard(() => Receive(text));

    private void Receive(string text)
    {
        using var message = JsonDocument.Parse(text);
        var name = Text(message.RootElement, "event");
        var channel = Text(message.RootElement, "channel");
        var data = Text(message.RootElement, "data");
        switch (name)
        {
            case "pusher:connection_established":
                using (var hello = JsonDocument.Parse(data)) socketId = Text(hello.RootElement, "socket_id");
                joined.Clear();
                Become(PushState.Connected);
                foreach (var wish in wanted) Join(wish);
                break;
            case "pusher:ping":
                Send("pusher:pong", new { });
                break;
            case "pusher_internal:subscription_succeeded":
                Log.Info("Pusher: Subscribed " + channel);
                joined.Add(channel);
                ReportWhenAllJoined();
                break;
            case "pusher:error" or "pusher:subscription_error":
                Log.Warning($"Pusher: Error: {channel} {data}");
                manager.Refused(channel);
                ReportWhenAllJoined();
                break;
            default:
                manager.EventReceived(name, channel, text);
                break;
        }
    }

    private void ReportWhenAllJoined()
    {
        if (HasJoinedAll) manager.eventChannelsJoined.Raise();
    }

    /// <summary>A private channel opens with a signature of the game server, made for this very connection.</summary>
    private IEnumerator<Wait> Subscribe(string channel)
    {
        if (!channel.StartsWith("private-", StringComparison.Ordinal))
        {
            Send("pusher:subscribe", new { channel });
            yield break;
        }
        var connection = socket;
        for (var pause = MinPause;
            connection == socket && wanted.Contains(channel); pause = Math.Min(pause * 2, MaxPause))
        {
            var signing = authorizer.Authorize(channel, socketId);
            yield return Wait.Until(() => signing.IsCompleted);
            if (signing.IsFaulted || signing.IsCanceled)
            {
                Log.Warning($"Pusher: Error: {channel} {signing.Exception?.InnerException?.Message}");
                yield return Wait.RealSeconds(pause);
                continue;
            }
            if (connection != socket || !wanted.Contains(channel)) yield break;
            using var signature = JsonDocument.Parse(signing.Result);
            Send("pusher:subscribe", new
            {
                channel, auth = Text(signature.RootElement, "auth"),
                channel_data = Text(signature.RootElement, "channel_data")
            });
            yield break;
        }
    }

    private void Send(string name, object data) => socket?.Send(JsonSerializer.Serialize(new { @event = name, data }));

    private void Become(PushState state)
    {
        if (State == state) return;
        State = state;
        manager.StateChanged(state);
    }

    private static string Text(JsonElement of, string member) =>
        of.ValueKind == JsonValueKind.Object && of.TryGetProperty(member, out var value)
        && value.ValueKind == JsonValueKind.String
            ? value.GetString()!
            : "";
}
