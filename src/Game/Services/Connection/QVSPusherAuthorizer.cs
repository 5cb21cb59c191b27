/*
 * Posts a channel's name, the socket id and the access token to the game server, and returns the
 * signature that PushConnection subscribes with. Authorize passes each reply through Checked, so
 * its caller can parse the result.
 */
using System.Text.Json;

namespace Quorvane.Game;

/// <summary>Asks the game server to let this connection into a private channel.</summary>
public sealed class QVSPusherAuthorizer(string url, string accessToken)
{
    private const string Nothing = """{"auth":"","channel_data":""}""";

    private string url = url;
    private string accessToken = accessToken;

    /// <summary>
    /// Only later calls of Authorize use these values; a request under way keeps its own.
    /// </summary>
    public void RefreshState(string newUrl, string newAccessToken)
    {
        url = newUrl;
        accessToken = newAccessToken;
    }

    /// <summary>The signature as JSON, empty if the server refuses. Only a lost connection is an error.</summary>
    public async Task<string> Authorize(string channelName, string socketId)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, url + "/UserService/PusherAuth")
        {
            Content = new FormUrlEncodedContent([
                new("channel_name", channelName), new("socket_id", socketId), new("accessToken", accessToken)
            ]),
        };
        // A reply that takes over 60 seconds cancels the task; PushConnection then pauses and asks
        // again.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(60));
        using var reply = await WebTransfer.Client.Value.SendAsync(request, patience.Token);
        return Checked(await reply.Content.ReadAsStringAsync(patience.Token));
    }

    internal static string Checked(string reply)
    {
        try
        {
            using var json = JsonDocument.Parse(reply);
            // The kind is tested first because TryGetProperty throws on anything but an object. So
            // [] and {"auth":5} give Nothing, while {} passes, as PushConnection reads a missing
            // member as empty.
            return json.RootElement.ValueKind == JsonValueKind.Object && IsTextOrMissing(json.RootElement, "auth")
                    && IsTextOrMissing(json.RootElement, "channel_data")
                ? reply
                : Nothing;
        }
        catch (JsonException)
        {
            return Nothing;
        }
    }

    private static bool IsTextOrMissing(JsonElement reply, string member) =>
        !reply.TryGetProperty(member, out var value) || value.ValueKind == JsonValueKind.String;
}
