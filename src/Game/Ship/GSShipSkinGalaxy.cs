using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lights that shoot across a hull of stars, one after the other.</summary>
public sealed class GSShipSkinGalaxy : Component
{
    private const float ShortestPause = 0.4f, LongestPause = 2;

    /// <summary>
    /// Start and end of each way in parts of the hull, from its upper left; the start's depth is the time in seconds.
    /// </summary>
    public List<Vector3> colStartEndPos = [];

    public Trail light = null!;

    protected override void OnEnabled() => Run(Shoot());

    private IEnumerator<Wait> Shoot()
    {
        while (colStartEndPos.Count > 1)
        {
            light.Object.Active = false;
            yield return Wait.Seconds(ShortestPause + Random.Shared.NextSingle() * (LongestPause - ShortestPause));
            var way = Random.Shared.Next(colStartEndPos.Count / 2) * 2;
            var seconds = colStartEndPos[way].Z;
            light.Object.LocalPosition = OnHull(colStartEndPos[way]);
            light.Object.Active = true;
            light.Object.MoveLocalTo(OnHull(colStartEndPos[way + 1]), seconds).With(Ease.QuadOut);
            yield return Wait.Seconds(seconds + light.Life);
        }
    }

    private Vector3 OnHull(Vector3 part) => new((part.X - 0.5f) * Object.Width, (0.5f - part.Y) * Object.Height, 0);
}
