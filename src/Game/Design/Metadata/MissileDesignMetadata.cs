using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How shots of a design fly and hit.</summary>
public partial class MissileDesignMetadata : QVJsonObject
{
    public int VolleyAnimationId { get; set; }
    public int VolleyLaunchAnimationId { get; set; }

    /// <summary>Only the first shot of a volley has the usual beam, or each one of a slow volley.</summary>
    public bool DisableDefaultLaserAnimation { get; set; }

    /// <summary>A beam that no shield stops reaches into the ship.</summary>
    public bool ExtendLaserBeamDistance { get; set; }
    public bool EnvelopExplosionSizeToShip { get; set; }

    /// <summary>Shots are counted and nothing flies.</summary>
    public bool DisableFiring { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color LaunchTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color FlightTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color HitTintColor { get; set; } = Color.White;

    public QVAnimation? VolleyAnimation => Designs.Find<QVAnimation>(VolleyAnimationId);
    public QVAnimation? VolleyLaunchAnimation => Designs.Find<QVAnimation>(VolleyLaunchAnimationId);
}
