using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The look of a room, and of its charging.</summary>
public partial class RoomDesignMetadata : QVJsonObject
{
    public int ChargingRadius { get; set; }

    /// <summary>
    /// False lets the frames of a store's idle animation, from empty to full, show how much is in it.
    /// </summary>
    public bool UseDefaultIdleAnimation { get; set; }
    public bool FlipInteriorSprite { get; set; }
    public bool FlipExteriorSprite { get; set; }

    /// <summary>Whether the charge is shown as soon as the room has power.</summary>
    public bool AnimateCharging { get; set; }

    /// <summary>The colour of the charge, written as in HTML.</summary>
    [JsonPropertyName("ChargingColor")] public string? ChargingColorString { get; set; }

    [JsonIgnore] public Color ChargingColor => Color.TryParse(ChargingColorString, out var color) ? color : Color.Clear;
}
