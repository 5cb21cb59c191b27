using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The light of a scene. When a hull opens, the lamps in its rooms come up, and the light that falls on the ship from
/// outside dims.
/// </summary>
public sealed class LightingAdjuster : Component
{
    public enum AdjusterMode { Ship, Pointlight }

    /// <summary>How strongly all light follows the hull.</summary>
    private const float multiplier = 1;

    private float startIntensity;
    private float? lastAlpha;
    private ShipEntity? lastShip;

    public AdjusterMode Mode { get; set; }

    /// <summary>The scene whose ships it follows.</summary>
    public GameSceneName targetScene;

    /// <summary>The light on a ship's inside: 1 shows it as it is painted.</summary>
    public float Intensity { get; set; } = 0.9f;

    public List<ShipEntity> Ships =>
        [.. ((ShipEntity?[])[Pair.First, Pair.Second]).OfType<ShipEntity>().Where(static ship => ship.IsAlive())];

    /// <summary>The scene's ships without a list, for reading them in every frame.</summary>
    private (ShipEntity? First, ShipEntity? Second) Pair => targetScene switch
    {
        GameSceneName.BattleScene when BattleSceneController.Instance.OrNull() is { } battle =>
            (battle.defendingShipEntity, battle.attackingShipEntity),
        GameSceneName.InspectScene =>
            (InspectSceneController.Instance.OrNull()?.matchmakingController.targetShipEntity, null),
        GameSceneName.MainScene => (MainSceneController.Instance.OrNull()?.playerShipEntity, null),
        _ => default,
    };

    protected override void OnStart()
    {
        startIntensity = Intensity;
        if (!Configuration.LightingFeatureEnabled) Object.Destroy();
    }

    protected override void OnFrame()
    {
        if (Mode != AdjusterMode.Ship || (Pair.First.OrNull() ?? Pair.Second.OrNull()) is not { } first) return;
        var alpha = first.shipExterior.Active ? first.shipExterior.Get<OpacityGroup>()!.Alpha : 0;
        if (first == lastShip && alpha == lastAlpha) return;
        lastShip = first;
        lastAlpha = alpha;
        Intensity = startIntensity + multiplier * alpha * startIntensity;
        var light = MathF.Min(1, Intensity);
        foreach (var ship in Ships)
        {
            ship.shipInterior.Get<Image>()!.Color = new Color(light, light, light);
            foreach (var room in ship.roomEntities)
                if (room.OrNull()?.roomLight.OrNull() is { } lamp) RoomLight.SetIntensity(lamp, 1 - alpha * multiplier);
        }
    }
}
