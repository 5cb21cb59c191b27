/*
 * Opens the galaxy map from home and tries two things there: clicking stars and dragging the view.
 * Each try returns what was meant and what happened, which the base class compares and counts.
 * Stars are drawn at random from the explorable ones that the player's ship can reach.
 */
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using static Quorvane.Bench.LivingHand;

namespace Quorvane.Bench;

internal sealed class HandOnTheMap : HandTrial
{
    public override void Play()
    {
        Home.Click("Galaxy");
        Home.Game.Frames(200);
        var (map, view) = (GalaxySceneController.Instance!, GalaxySceneView.Instance!);
        TryClicks("stars", (times, slip) =>
        {
            var star = Any(map.map.systemNodeEntitiesDictionary.Values.Where(star => star.Explorable
                && star.Object.ActiveInScene && ShipManager.Instance.PlayerShip!.HasValidPathToStarSystem(star.Id)));
            // Null makes Try skip this pick uncounted. Both checks move the pointer, so the click
            // sets out from the last edge probed.
            if (!IsFree(star.Object) || !IsUncovered(Seen(star.picture.Object))) return null;
            Hand.Click(star.picture.Object, times, slip);
            Home.Game.Frames(60);
            return (star, view.selectedSystemNodeEntity.OrNull());
        });
        Try("the map is dragged", () =>
        {
            var before = map.view.Eye;
            Hand.Drag(new Vector2(600, 400), new(before.X > 0 ? 60 : -60, 0));
            return (true, Vector2.Distance(before, map.view.Eye) > 10);
        });
    }

    /// <summary>Whether the display covers no side of a star: people don't aim at a covered one.</summary>
    private bool IsUncovered(Rect star) => Array.TrueForAll([new(star.X, star.Center.Y), new(star.XMax,
        star.Center.Y), new(star.Center.X, star.Y), new Vector2(star.Center.X, star.YMax)], edge =>
        {
            // The pointer must meet something that belongs to no canvas; an edge with nothing
            // under it fails as well.
            Home.Hand.MoveTo(edge);
            return PointerRouter.Current.Over.OrNull() is { } over && Canvas.RootOf(over) == null;
        });
}
