using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How a room is drawn and shows that it charges.</summary>
public partial class RoomDesignMetadata : QVJsonObject
{
    public int ChargingRadius { get; set; }
    public bool UseDefaultIdleAnimation { get; set; }
    public bool FlipInteriorSprite { get; set; }
    public bool FlipExteriorSprite { get; set; }

    /// <summary>Shows it as soon as the room has power.</summary>
    public bool AnimateCharging { get; set; }

    /// <summary>An HTML colour.</summary>
    [JsonPropertyName("ChargingColor")] public string? ChargingColorString { get; set; }

    [JsonIgnore] public Color ChargingColor => Color.TryParse(ChargingColorString, out var color) ? color : Color.Clear;
}
