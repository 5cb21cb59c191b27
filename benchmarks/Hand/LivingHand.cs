using System.Numerics;
using Quorvane.Engine;
using Quorvane.Screens.Tests;

namespace Quorvane.Bench;

/// <summary>
/// A mouse as people hold it: it follows moving things a little late, hits beside the middle, keeps the button down for
/// a tenth of a second, and never quite rests.
/// </summary>
internal sealed class LivingHand(HomeGame home, Random random)
{
    /// <summary>Times in frames, at 64 frames a second.</summary>
    private const int ReactionFrames = 6, MinPressFrames = 5, MaxPressFrames = 10;

    /// <summary>The place in the window where a thing is seen, in the world as on the display.</summary>
    public static Rect Seen(SceneObject thing)
    {
        var camera = Canvas.RootOf(thing) == null ? Camera.Main : null;
        var (one, other) = (At(thing.Rect.X, thing.Rect.Y), At(thing.Rect.XMax, thing.Rect.YMax));
        return Rect.Between(Vector2.Min(one, other), Vector2.Max(one, other));

        Vector2 At(float x, float y)
        {
            var point = thing.ToWorldPoint(new Vector3(x, y, 0));
            for (var up = thing; up != null; up = up.Parent) point += new Vector3(up.DrawOffset.Place, 0);
            return camera?.ToScreen(point) ?? new Vector2(point.X, point.Y);
        }
    }

    public void Click(SceneObject thing, int times = 1, float slip = 0) => Click(() => Seen(thing), times, slip);

    /// <param name="seen">The target's place, asked for each time: it may move.</param>
    /// <param name="times">Many click twice where once is enough.</param>
    /// <param name="slip">The pixels by which the hand slides during a press.</param>
    public void Click(Func<Rect> seen, int times = 1, float slip = 0)
    {
        Reach(seen);
        for (var i = 0; i < times; i++)
        {
            if (i > 0) home.Game.Frames(random.Next(3, 8));
            var (from, (sine, cosine)) = (home.Hand.At + Tremble(), MathF.SinCos(random.NextSingle() * MathF.Tau));
            home.Hand.Press(from);
            var frames = random.Next(MinPressFrames, MaxPressFrames);
            for (var frame = 1; frame <= frames; frame++)
                home.Hand.MoveTo(from + (slip > 0 ? new Vector2(cosine, sine) * slip * frame / frames : Tremble()));
            home.Hand.Release();
        }
    }

    public void Drag(SceneObject thing, SceneObject to) => Drag(() => Seen(thing), () => Seen(to));

    public void Drag(Vector2 from, Vector2 way) =>
        Drag(() => new Rect(from.X, from.Y, 0, 0), () => new Rect(from.X + way.X, from.Y + way.Y, 0, 0));

    public void Drag(Func<Rect> from, Func<Rect> to)
    {
        Reach(from);
        home.Hand.Press(home.Hand.At);
        Reach(to);
        home.Hand.Release();
    }

    private void Reach(Func<Rect> seen)
    {
        var (from, aim, places, frames) =
            (home.Hand.At, new Vector2(RandomOffset(), RandomOffset()), new Queue<Vector2>(), random.Next(16, 32));
        for (var frame = 1; frame <= frames; frame++)
        {
            var place = seen();
            places.Enqueue(place.Center + place.Size * aim);
            if (places.Count > ReactionFrames) places.Dequeue();
            var way = (float)frame / frames;
            home.Hand.MoveTo(Vector2.Lerp(from, places.Peek(), way * way * (3 - 2 * way)));
        }
    }

    /// <summary>A share of the size: mostly a small one, and never beyond the edge.</summary>
    private float RandomOffset() => (random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f) * 0.3f;

    private Vector2 Tremble() => new(random.Next(-1, 2), random.Next(-1, 2));
}
