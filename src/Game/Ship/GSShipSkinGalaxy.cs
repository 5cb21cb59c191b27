using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A hull of stars: some flash up, and lights shoot across it, as long as it is seen.</summary>
public sealed class GSShipSkinGalaxy : Component
{
    private const float MinScale = 0.35f, MaxScale = 1.25f;

    /// <summary>The large stars, and the ray of each at the same place of the list.</summary>
    public List<SceneObject> flareEffect = [], flareLineEffect = [];

    /// <summary>A star that flashes up anywhere, and a light that shoots.</summary>
    public Template specialFlareEffectPref = null!, flareMicroLineEffectPref = null!;

    /// <summary>
    /// Start and end of each path, as fractions of the hull from its upper left; the start's depth is the time in
    /// seconds.
    /// </summary>
    public List<Vector3> colStartEndPos = [];

    protected override void OnEnabled()
    {
        Run(SchedulePlayEffect());
        for (var i = 0; i + 1 < colStartEndPos.Count; i += 2) Run(Shoot(colStartEndPos[i], colStartEndPos[i + 1]));
    }

    private IEnumerator<Wait> SchedulePlayEffect()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            var lit = Random.Shared.Next(flareEffect.Count);
            foreach (var part in (SceneObject[])[flareEffect[lit], flareLineEffect[lit]])
            {
                // It restarts when it is shown.
                part.Active = false;
                part.Active = true;
            }
            // The limit is drawn again each time, so that few flashes are more common than many.
            for (var i = 0; i < Random.Shared.Next(1, 5); i++)
            {
                var flare = specialFlareEffectPref.Make(Object);
                flare.Add<TimedLife>();
                flare.LocalPosition = OnHull(new(Random.Shared.NextSingle(), Random.Shared.NextSingle(), 0));
                var scale = MinScale + Random.Shared.NextSingle() * (MaxScale - MinScale);
                flare.LocalScale = new(scale, scale, 1);
                yield return Wait.Seconds(Random.Shared.Next(1, 11) / 100.0);
            }
        }
    }

    /// <summary>Each path has a light of its own, which disappears with the task.</summary>
    private IEnumerator<Wait> Shoot(Vector3 start, Vector3 end)
    {
        var light = flareMicroLineEffectPref.Make<Trail>(Object);
        try
        {
            while (true)
            {
                light.Object.LocalPosition = OnHull(start);
                // A trail that isn't cleared would draw the way back to the start, too.
                light.Clear();
                light.Object.MoveLocalTo(OnHull(end), start.Z).With(Ease.QuadOut);
                yield return Wait.Seconds(start.Z + light.Life);
            }
        }
        finally
        {
            light.OrNull()?.Object.Destroy();
        }
    }

    private Vector3 OnHull(Vector3 part) => new((part.X - 0.5f) * Object.Width, (0.5f - part.Y) * Object.Height, 0);
}
