/*
 * PusherManager reads each wanted event into this shape and raises it, its data converted by
 * StringTypeConverter.
 */
using System.Text.Json.Serialization;

namespace Quorvane.Game;

/// <summary>One event of the push channel.</summary>
public sealed class PusherMessageObject
{
    [JsonPropertyName("event")] public string eventType { get; set; } = "";

    [JsonPropertyName("data"), JsonConverter(typeof(StringTypeConverter))] public QVMessage? pusherMessage { get; set; }
}
