using System.Text.Json.Serialization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The way in which shots of a design fly and hit.</summary>
public partial class MissileDesignMetadata : QVJsonObject
{
    public int VolleyAnimationId { get; set; }
    public int VolleyLaunchAnimationId { get; set; }

    /// <summary>
    /// Hides the usual beam from the second shot of a volley on. In a slow volley each shot keeps it.
    /// </summary>
    public bool DisableDefaultLaserAnimation { get; set; }

    /// <summary>A beam that no shield stops reaches into the ship.</summary>
    public bool ExtendLaserBeamDistance { get; set; }
    public bool EnvelopExplosionSizeToShip { get; set; }

    /// <summary>Whether shots are only counted: none flies, and none does damage.</summary>
    public bool DisableFiring { get; set; }
    [JsonConverter(typeof(ColorJson))] public Color LaunchTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color FlightTintColor { get; set; } = Color.White;
    [JsonConverter(typeof(ColorJson))] public Color HitTintColor { get; set; } = Color.White;

    public QVAnimation? VolleyAnimation => Designs.Find<QVAnimation>(VolleyAnimationId);
    public QVAnimation? VolleyLaunchAnimation => Designs.Find<QVAnimation>(VolleyLaunchAnimationId);
}
