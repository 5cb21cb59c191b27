/*
 * Serves the websocket calls that Serve passes on. Heartbeats are answered here, one by one,
 * through the same Answer as ordinary calls; paths below /app/ go to the push channels, which get
 * Look and TryCountMessage as callbacks. Both kinds of socket share the count of messages.
 */
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Http;
using Quorvane.Game;

namespace Quorvane.Server;

public sealed partial class GameServer
{
    private const string HeartbeatPath = "/heartbeatSocket";

    private async Task ServeSocket(HttpContext call, string path)
    {
        // Refused before the upgrade, since an accepted socket can't carry a status code any more.
        if (path != HeartbeatPath && !path.StartsWith("/app/", StringComparison.Ordinal))
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        using var socket = await call.WebSockets.AcceptWebSocketAsync();
        if (path == HeartbeatPath) await AnswerHeartbeats(socket, call);
        else await push.Serve(socket, Look, () => TryCountMessage(call));
    }

    /// <summary>Answers a websocket's messages: each is a heartbeat with its own token.</summary>
    private async Task AnswerHeartbeats(WebSocket socket, HttpContext call)
    {
        // A null text or a refused count ends the loop, and ServeSocket then disposes the socket;
        // the refused message gets no answer.
        while (await socket.ReadText(push.End) is { } text && TryCountMessage(call))
        {
            var answer = await Answer(HeartbeatActions.Path, Fields.ParseJson(text), call.RequestAborted);
            await socket.SendAsync(Encoding.UTF8.GetBytes(answer), WebSocketMessageType.Text, endOfMessage: true,
                push.End);
        }
    }

    /// <summary>
    /// Without a friends' door nothing is counted and each message passes.
    /// </summary>
    private bool TryCountMessage(HttpContext call) => friends == null || friends.TryCountMessage(call);

    private Task Look(int player, Action<string, List<string>> then) => turns.Do(() =>
    {
        List<string> open = [.. world.Find<Sortie>(player, player)?.Unlogged.Select(ChannelNames.Battle) ?? []];
        // A candidate gets no fleet channel, even with an AllianceId set.
        if (world.User(player) is { AllianceMembership: > AllianceMembership.Candidate, AllianceId: not 0 } member)
            open.Add(ChannelNames.Fleet(member.AllianceId));
        // Called within the turn, so token and channels come from the same state of the world.
        then(world.KeyOf(player, Keys.Token), open);
        return true;
    });
}
