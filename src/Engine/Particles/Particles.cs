/*
 * Simulates the particles on the processor and draws each one as a quad. The living ones fill the
 * first `alive` places of one reused array, and the rest of it is stale. Being enabled starts the
 * play; each frame then throws out what the rate owes, ages and moves the living, and asks for a
 * redraw, for which `Build` reads the same array. Stopping only ends the supply: those in flight
 * live on, and `Ended` follows when a frame removes the last.
 */
using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Small sprites that are thrown out, fly and fade: smoke, sparks, trails. In the world and on a canvas alike.
/// </summary>
public sealed class Particles : Graphic
{
    private struct Particle
    {
        /// <summary>
        /// Age and life are in seconds, the turn in degrees and the spin in degrees a second.
        /// </summary>
        public Vector2 Place, Speed;
        public float Age, Life, Size, Turn, Spin;
        public Color Color;
    }

    private readonly Random random = new();
    private Particle[] all = [];
    private int alive;
    private double owed;
    private double playedFor;

    public Sprite? Sprite { get; set; }
    public int MaxCount { get; set; } = 50;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Seconds for which it throws out new ones, unless it loops.</summary>
    public float Duration { get; set; } = 5;
    public bool Loops { get; set; } = true;

    public float MinLife { get; set; } = 1;
    public float MaxLife { get; set; } = 1;
    public float MinSpeed { get; set; } = 10;
    public float MaxSpeed { get; set; } = 10;
    public float StartSize { get; set; } = 4;

    /// <summary>Below 0 they keep their size.</summary>
    public float EndSize { get; set; } = -1;
    public float Spin { get; set; }

    /// <summary>The middle of the directions, in degrees.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>How far the directions spread, in degrees.</summary>
    public float Arc { get; set; } = 360;

    /// <summary>New ones appear anywhere in this rectangle around the object.</summary>
    public Vector2 Shape { get; set; }
    public Vector2 Gravity { get; set; }
    public Color StartColor { get; set; } = Color.White;

    public Gradient? StartGradient { get; set; }
    public Gradient? OverLife { get; set; }

    public bool IsPlaying { get; private set; }
    public int Count => alive;

    /// <summary>Raised when the last one is gone after it has stopped, by itself or by <see cref="Stop"/>.</summary>
    public Signal Ended { get; } = new();

    public void Play(bool alsoBelow = false)
    {
        // Restarts the time and the supply but keeps the particles that are still flying.
        IsPlaying = true;
        playedFor = 0;
        owed = 0;
        if (!alsoBelow) return;
        foreach (var other in Object.GetAll<Particles>())
        {
            if (other != this) other.Play();
        }
    }

    public void Stop() => IsPlaying = false;

    public void Clear()
    {
        alive = 0;
        Redraw();
    }

    /// <summary>Throws out some at once.</summary>
    public void Burst(int count)
    {
        // Works without playing, too, since frames go on while any are alive. Those beyond
        // `MaxCount` are dropped.
        for (var i = 0; i < count; i++) Throw();
    }

    public override Vector2 NaturalSize(float width) => default;

    protected override void OnEnabled() => Play();

    protected override void OnFrame()
    {
        var delta = (float)Clock.Current.Delta;
        // While the game's time stands still, nothing ages or moves. With nothing playing or alive
        // it also stops here, so `Ended` isn't raised again in every idle frame.
        if (delta <= 0 || !IsPlaying && alive == 0) return;
        if (IsPlaying)
        {
            playedFor += delta;
            // Carries fractions over between frames: at a rate of 10 and 0.016 seconds a frame,
            // 0.16 is added each time, so the seventh frame reaches 1.12, throws one and keeps
            // 0.12.
            owed += Rate * delta;
            while (owed >= 1)
            {
                Throw();
                // Paid off even if `Throw` found no room, so a full system doesn't save up a burst
                // for later.
                owed--;
            }
            if (!Loops && playedFor >= Duration) IsPlaying = false;
        }
        // Backwards, because a dead one is overwritten by the last living one, which has already
        // had its step in this frame.
        for (var i = alive - 1; i >= 0; i--)
        {
            // By reference: changes to a copy of the struct would be lost.
            ref var p = ref all[i];
            p.Age += delta;
            if (p.Age >= p.Life)
            {
                alive--;
                all[i] = all[alive];
                continue;
            }
            p.Speed += Gravity * delta;
            p.Place += p.Speed * delta;
            p.Turn += p.Spin * delta;
        }
        Redraw();
        if (!IsPlaying && alive == 0) Ended.Raise();
    }

    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        var source = Sprite == null ? default : new Rect(Sprite.X, Sprite.Y, Sprite.Width, Sprite.Height);
        for (var i = 0; i < alive; i++)
        {
            ref readonly var p = ref all[i];
            // Stays below 1, as `OnFrame` has removed all that reached their life.
            var share = p.Age / p.Life;
            var color = (OverLife == null ? p.Color : p.Color * OverLife.At(share)).To32();
            // Half the edge length: a size of 4 that shrinks to 0 gives 1 at half of the life.
            var half = (EndSize < 0 ? p.Size : p.Size + (EndSize - p.Size) * share) / 2;
            var (sin, cos) = MathF.SinCos(p.Turn * (MathF.PI / 180));
            // The quad's half axes, turned by the particle's angle; adding and subtracting them
            // gives the four corners.
            var (x, y) = (new Vector2(cos, sin) * half, new Vector2(-sin, cos) * half);
            quads.Add(Sprite?.Texture,
                Corner(p.Place - x - y, source.X, source.YMax, color),
                Corner(p.Place + x - y, source.XMax, source.YMax, color),
                Corner(p.Place + x + y, source.XMax, source.Y, color),
                Corner(p.Place - x + y, source.X, source.Y, color));
        }
    }

    private static Vertex Corner(Vector2 at, float u, float v, Color32 color) =>
        new() { X = at.X, Y = at.Y, U = u, V = v, Color = color };

    private void Throw()
    {
        if (alive >= MaxCount) return;
        // Grows when first needed or after `MaxCount` was raised, and never shrinks. The check
        // above keeps `alive` within the array.
        if (all.Length < MaxCount) Array.Resize(ref all, MaxCount);
        // Spreads half of the arc to each side: a direction of 90 with an arc of 60 gives 60 to
        // 120 degrees.
        var angle = (Direction + (random.NextSingle() - 0.5f) * Arc) * (MathF.PI / 180);
        all[alive] = new Particle
        {
            Place = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * Shape,
            Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Between(MinSpeed, MaxSpeed),
            Life = Math.Max(0.01f, Between(MinLife, MaxLife)),
            Size = StartSize, Spin = Spin, Color = StartGradient?.At(random.NextSingle()) ?? StartColor,
        };
        alive++;
    }

    private float Between(float low, float high) => low + (high - low) * random.NextSingle();
}
