using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The position lights of a hull: a picture beside the hull's own, lit for a moment every other second.
/// </summary>
public sealed class ShipLights : Component
{
    private const double Every = 2, Lit = 0.18;

    private ShipEntity? ship;

    protected override void OnStart()
    {
        ship = Object.GetAbove<ShipEntity>();
        var hull = ship.OrNull()?.QVShip.ShipDesign?.ExteriorSprite?.SpriteKey ?? "";
        var lights = SpriteDesign.ByKey(hull.Replace(".exterior", ".lights", StringComparison.Ordinal));
        if (hull.Length == 0 || lights == null || lights.SpriteKey == hull) Object.Active = false;
        else Get<Image>()!.Sprite = lights.EngineSprite;
    }

    protected override void OnFrame()
    {
        var image = Get<Image>()!;
        image.Enabled = Clock.Current.Now % Every < Lit;
        image.FlipX = ship.OrNull()?.isFlipped == true;
    }
}
