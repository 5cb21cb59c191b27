using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>One message to players who are connected.</summary>
internal sealed record Notice
{
    public string MessageType { get; init; } = nameof(Game.MessageType.System);
    public string ActivityType { get; init; } = nameof(Game.ActivityType.None);
    public string ActivityArgument { get; init; } = "";
    public string Argument { get; init; } = "";
    public string Message { get; init; } = "";
    public string MessageDate { get; init; } = "";
    public int MessageId { get; init; }
    public int ToUserId { get; init; }
    public int UserId { get; init; }
    public string UserName { get; init; } = "";
    public int AllianceId { get; init; }

    /// <summary>Whoever hears it hears nothing more on a player's own channel until they join it anew.</summary>
    [JsonIgnore] public bool IsLast { get; init; }

    /// <summary>Records travel in a notice as a text within a text.</summary>
    public static string Quoted(string xml) => xml.Replace("\\", @"\\", StringComparison.Ordinal).Replace("\"", "\\\"", StringComparison.Ordinal);

    public string ToJson() => JsonSerializer.Serialize(this, Json.Wire);
}
