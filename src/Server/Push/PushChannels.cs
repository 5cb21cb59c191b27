using System.Collections.Concurrent;
using System.Globalization;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The listeners of each channel. A private channel needs the server's signature, which only its owner gets. A fleet's
/// channel opens to members, and a battle's to those who fight, once the connection has shown its player by joining the
/// player's own channel.
/// </summary>
internal sealed class PushChannels
{
    /// <summary>
    /// Reports on a player while nothing about them can change: a secret of the current login, and the channels of the
    /// fleet and the battles.
    /// </summary>
    public delegate Task Look(int player, Action<string, List<string>> then);

    private const int MaxChannels = 50, MaxChannelLength = 100;

    private readonly ConcurrentDictionary<string, Listener> listeners = new();
    private readonly byte[] secret = RandomNumberGenerator.GetBytes(32);
    private readonly CancellationTokenSource end = new();

    /// <param name="login">The next login makes the signature worthless.</param>
    public string Sign(string socketId, string channel, int playerId, string login)
    {
        if (channel != ChannelNames.Player(playerId))
            throw new Refusal("This channel isn't yours.");
        return Signature(socketId, channel, login);
    }

    public void Send(IEnumerable<PushedText> news)
    {
        foreach (var (channel, text, isLast, endsFleet) in news)
        {
            var message = Event("message", channel, text);
            foreach (var listener in listeners.Values)
            {
                if (!listener.Channels.ContainsKey(channel)) continue;
                listener.Tell(message);
                if (isLast) LogOut(listener, channel);
                if (endsFleet) Leave(listener, ChannelNames.OfFleet);
            }
        }
    }

    /// <summary>
    /// The accounts of all connected games: the player's own, or the account of the starbase that the player is aboard.
    /// </summary>
    public HashSet<int> Players =>
        [.. listeners.Values.Select(static listener => listener.PlayerId).Where(static player => player != 0)];

    public bool Hears(int player, string channel) =>
        listeners.Values.Any(listener => listener.PlayerId == player && listener.Channels.ContainsKey(channel));

    /// <summary>Ends all connections.</summary>
    public CancellationToken End => end.Token;

    public void Close() => end.Cancel();

    /// <summary>Serves one connection until it ends, or says more than it may.</summary>
    public async Task Serve(WebSocket socket, Look look, Func<bool> tryCountMessage)
    {
        var listener = new Listener(socket, end.Token);
        listeners[listener.Id] = listener;
        try
        {
            listener.Tell(Event("pusher:connection_established", channel: null,
                JsonSerializer.Serialize(new { socket_id = listener.Id, activity_timeout = 120 })));
            while (await listener.Read() is { } text && tryCountMessage()) await Take(listener, text, look);
        }
        finally
        {
            listeners.TryRemove(listener.Id, out _);
            await listener.End();
        }
    }

    private async Task Take(Listener listener, string text, Look look)
    {
        var (kind, channel, auth) = Read(text);
        if (kind == "pusher:ping") listener.Tell(Event("pusher:pong", channel: null, "{}"));
        else if (kind == "pusher:unsubscribe") Unsubscribe(listener, channel);
        else if (kind == "pusher:subscribe") await Subscribe(listener, channel, auth, look);
    }

    private static void Unsubscribe(Listener listener, string channel)
    {
        listener.Channels.TryRemove(channel, out _);
        listener.Shared.Remove(channel);
        // The next login uses the same connection, and asks for its fleet's channel first.
        if (channel == ChannelNames.Player(listener.PlayerId)) LogOut(listener, channel);
    }

    private async Task Subscribe(Listener listener, string channel, string auth, Look look)
    {
        if (channel.Length is 0 or > MaxChannelLength || listener.Channels.Count + listener.Shared.Count >= MaxChannels)
        {
            Refuse(listener, channel.Length > MaxChannelLength ? "" : channel);
            return;
        }

        if (channel.StartsWith(ChannelNames.OfPlayer, StringComparison.Ordinal))
        {
            _ = int.TryParse(channel[ChannelNames.OfPlayer.Length..], NumberStyles.None, CultureInfo.InvariantCulture,
                out var player);
            await look(player, (login, open) =>
            {
                if (login.Length == 0 || auth != Signature(listener.Id, channel, login))
                {
                    Refuse(listener, channel);
                    return;
                }
                if (listener.PlayerId != player)
                    LogOut(listener, ChannelNames.Player(listener.PlayerId));
                listener.PlayerId = player;
                Join(listener, channel);
                foreach (var asked in listener.Shared.Where(asked => !listener.Channels.ContainsKey(asked)))
                    JoinShared(listener, asked, open);
            });
        }
        else if (channel.StartsWith(ChannelNames.OfFleet, StringComparison.Ordinal)
            || channel.StartsWith(ChannelNames.OfBattle, StringComparison.Ordinal))
        {
            // The request may come before the one for the player. It belongs to the player who logs in next.
            if (!listener.Shared.Contains(channel)) listener.Shared.Add(channel);
            if (listener.PlayerId != 0)
                await look(listener.PlayerId, (_, open) => JoinShared(listener, channel, open));
        }
        else Join(listener, channel);
    }

    private static void JoinShared(Listener listener, string channel, List<string> open)
    {
        if (open.Contains(channel)) Join(listener, channel);
        else Refuse(listener, channel);
    }

    /// <summary>Closes a player's own channel. The connection has no player any more.</summary>
    private static void LogOut(Listener listener, string channel)
    {
        listener.PlayerId = 0;
        listener.Channels.TryRemove(channel, out _);
        Leave(listener, ChannelNames.OfFleet);
        Leave(listener, ChannelNames.OfBattle);
    }

    private static void Leave(Listener listener, string kind)
    {
        foreach (var channel in listener.Channels.Keys.Where(name => name.StartsWith(kind, StringComparison.Ordinal)))
            listener.Channels.TryRemove(channel, out _);
    }

    private static void Join(Listener listener, string channel)
    {
        listener.Channels[channel] = true;
        listener.Tell(Event("pusher_internal:subscription_succeeded", channel, "{}"));
    }

    private static void Refuse(Listener listener, string channel) =>
        listener.Tell(Event("pusher:subscription_error", channel,
            """{"type":"AuthError","error":"This channel isn't yours.","status":403}"""));

    private string Signature(string socketId, string channel, string login) =>
        "quorvane:" + Convert.ToHexStringLower(HMACSHA256.HashData(secret,
            Encoding.UTF8.GetBytes($"{socketId}:{channel}:{login}")));

    private static string Event(string name, string? channel, string data) =>
        channel == null
            ? JsonSerializer.Serialize(new { @event = name, data })
            : JsonSerializer.Serialize(new { @event = name, channel, data });

    /// <summary>
    /// Reads what a connection says. A stranger may send a list or a number, which has no members, or half a character.
    /// </summary>
    private static (string Kind, string Channel, string Auth) Read(string text)
    {
        try
        {
            using var message = JsonDocument.Parse(text);
            _ = message.RootElement.TryGetProperty("data", out var data);
            return (Text(message.RootElement, "event"), Text(data, "channel"), Text(data, "auth"));
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return ("", "", "");
        }
    }

    private static string Text(JsonElement of, string member) =>
        of.ValueKind == JsonValueKind.Object && of.TryGetProperty(member, out var value)
        && value.ValueKind == JsonValueKind.String
            ? value.GetString()!
            : "";
}
