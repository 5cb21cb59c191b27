using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A column of slots behind a window: it races, slows down and stops exactly on one of them. The last slot repeats the first.</summary>
public sealed class SlotReel : Component
{
    private const int Rounds = 4;
    private const double Seconds = 4;

    public SceneObject row = null!;
    public float slotHeight { get; set; } = 50;

    public void Spin(int index, int count, Action stopped)
    {
        var round = Math.Max(1, count) * slotHeight;
        Motion.Count(this, 0, Rounds * round + index * slotHeight, Seconds, way => row.AnchoredPosition = new Vector2(0, way % round)).With(Ease.QuartOut).Then(stopped);
    }
}
