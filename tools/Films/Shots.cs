using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;

namespace Quorvane.Films;

/// <param name="Before">Seconds that pass unseen.</param>
/// <param name="View">
/// Where the middle of the picture is, and how many pixels a unit has, at each moment of the shot, from 0 to 1. Null
/// leaves both to the scene.
/// </param>
/// <param name="Music">The music that begins with it; without any, the last one goes on.</param>
internal sealed record Shot(double Seconds, Scenario Scene, double Before,
    Func<float, (Vector2 Eye, float Scale)?> View, string Music = "")
{
    /// <summary>How much faster time passes than in the game.</summary>
    public int Speed { get; init; } = 1;
}

/// <summary>The scenes of the film, one after the other.</summary>
internal static class Shots
{
    public const string Title = "Title";

    public static IReadOnlyList<Shot> All =>
    [
        new(2.5, new FirstShip(), 4, part => (Own(-55 + 15 * part, 10), 3), "IntroShipSelection"),
        new(4, new HomeLargest(), 4, part => (Own(-170 + 300 * Ease(part), 10), 2)),
        new(2.5, new BusyMap(), 6, part => (OnMap(-60 + 120 * part, 20 - 40 * part), 1)) { Speed = 30 },
        new(3.5, new BattleLargest(), 4, part => (Battle(Ease(part), 0), 1), "Battle"),
        new(2.5, new BattleLargest(), 14.5, part => (Battle(1, 0), 1)),
        new(3, new BattleStarbase(), 8, part => (Battle(Ease(part), 0), 1)),
        new(2.5, new Sinking(), 1.45, part => (Battle(1, -110 * Ease(part)), 1)),
        new(4.5, new TheEnd(), 4, part => (Own(800 * MathF.Pow(1 - MathF.Min(1, part * 3), 3), 45), 1), "Win"),
    ];

    /// <summary>Begins and ends gently.</summary>
    private static float Ease(float part) => part * part * (3 - 2 * part);

    /// <summary>A place relative to the middle of the player's ship at home.</summary>
    private static Vector2 Own(float x, float y) =>
        Middle(MainSceneController.Instance!.playerShipEntity!.Object) + new Vector2(x, y);

    /// <summary>A place between the player's ship, 0, and the enemy's, 1.</summary>
    private static Vector2 Battle(float part, float y)
    {
        var scene = BattleSceneController.Instance!;
        return Vector2.Lerp(Middle(scene.attackingShipEntity.Object), Middle(scene.defendingShipEntity.Object), part)
            + new Vector2(0, y);
    }

    private static Vector2 Middle(SceneObject thing) => new(thing.Position.X, thing.Position.Y);

    /// <summary>A place relative to the player's ship on the map.</summary>
    private static Vector2 OnMap(float x, float y) =>
        Middle(World.Current.Find<StarMap>()!.playerShipEntity!.Object) + new Vector2(x, y);

    private sealed class FirstShip : HomeScenario;

    private sealed class BusyMap : GalaxyMapFull
    {
        protected override void Prepare()
        {
            base.Prepare();
            (Ship.OriginStarSystemId, Ship.OriginNextStarSystemId, Ship.FromStarSystemId, Ship.NextStarSystemId,
                Ship.DestinationStarSystemId) = (Rustbelt, Haven, Rustbelt, Haven, Greenhouse);
            Ship.NextStarSystemArrivalDate = SharedManager.CurrentTime().AddSeconds(170);
        }
    }

    private sealed class Sinking : BattleScenario
    {
        protected override string Captain => "Vesper";
        protected override string Own => "Gant";
        protected override void Play() => Scene.defendingShipEntity.TakeDamage((int)Scene.defendingShipEntity.MaxHp);
    }

    private sealed class TheEnd : HomeScenario
    {
        protected override void Prepare() => SampleShip.Fill(SampleShip.Osprey, aboard: 0, stored: 0, stacks: 0);

        protected override void Play()
        {
            var canvas = new SceneObject(Title).Add<Canvas>();
            var name = new SceneObject("Name", canvas.Object).Add<Image>();
            name.Sprite = Sprites.Current.Find("logo");
            name.Object.AnchoredPosition = new(0, 120);
            // The hull is closed, as the player sees it from afar.
            Home.EnvelopCanvasOverShip(1.5f, 0);
        }
    }
}
