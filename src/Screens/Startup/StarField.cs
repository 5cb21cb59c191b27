/*
 * Scatters small stars over the area once, then moves them left in each frame. One random depth
 * per star sets its colour, opacity, size and speed together, so the brighter ones also move
 * faster.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Stars that drift by while nothing of the world is on the device yet.</summary>
public sealed class StarField : Component
{
    private const int Stars = 90;
    private readonly List<(Image Star, float Speed)> stars = [];

    protected override void OnStart()
    {
        // The fixed seed repeats the same sequence, so the field looks alike at each start.
        var random = new Random(7);
        for (var i = 0; i < Stars; i++)
        {
            var depth = random.NextSingle();
            var star = new SceneObject("Star", Object).Add<Image>();
            star.Sprite = Sprites.Current.Find("white");
            star.Color = new Color(0.6f + depth * 0.4f, 0.75f + depth * 0.25f, 1, 0.25f + depth * 0.6f);
            star.CatchesPointer = false;
            var size = depth > 0.8f ? 2 : 1;
            star.Object.Height = size;
            star.Object.Width = size;
            star.Object.AnchoredPosition =
                new((random.NextSingle() - 0.5f) * Object.Width, (random.NextSingle() - 0.5f) * Object.Height);
            // Speeds run from 2 to just under 28; a depth of 0.5 gives 2 + 0.25 * 26 = 8.5.
            stars.Add((star, 2 + depth * depth * 26));
        }
    }

    protected override void OnFrame()
    {
        var half = Object.Width / 2;
        foreach (var (star, speed) in stars)
        {
            var place = star.Object.AnchoredPosition;
            place.X -= speed * (float)Clock.Current.Delta;
            // Adding the whole width keeps the overshoot: at width 800, -403 becomes 397.
            if (place.X < -half) place.X += Object.Width;
            star.Object.AnchoredPosition = place;
        }
    }
}
