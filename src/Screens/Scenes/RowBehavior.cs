using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// The reel of the slot machine: it runs upwards in steps, slower and slower, and rests on
/// the reward that is due. Its last slot repeats the first, so that it can start over unseen.
/// </summary>
public sealed class RowBehavior : Component
{
    private const int FastSteps = 50, ManySlots = 9;
    private const float LongStep = 12.5f;

    /// <summary>
    /// The reel gets slower: the pause between two steps until this share of all steps is done. It is in seconds, times
    /// the number of slots.
    /// </summary>
    private static readonly (double Until, double Pause)[] Stages =
    [
        (0.25, 0.02), (0.5, 0.045), (0.75, 0.06), (0.9, 0.09)
    ];

    /// <summary>The reel. Its children are the slots, one below the other.</summary>
    public SceneObject row = null!;

    /// <summary>The height of a slot, and how far the reel runs in a step.</summary>
    public float slotHeight, deltaYPerFrame = 10;

    /// <summary>How often it passes the reward before it may stop there.</summary>
    public int slowRound = 2;

    /// <summary>The slot to stop on.</summary>
    [NotCopied] public int forceItemIndex { get; set; }

    [NotCopied] public Action? endAction { get; set; }

    private int Slots => row.Children.Count;

    public void Open()
    {
        Climbed = 0;
        // A reel with fewer slots than rounds passes the reward a few times more.
        slowRound += Math.Clamp(slowRound - Slots, 0, 3);
        if (Slots > ManySlots) deltaYPerFrame = LongStep;
        // The row begins at the first reward. It can only stop at its copy in the last slot.
        if (forceItemIndex == 0) forceItemIndex = Slots - 1;
        Run(Spin());
    }

    private float Climbed
    {
        get => row.LocalPosition.Y;
        set => row.LocalPosition = new Vector3(0, value, 0);
    }

    private void Step() => Climbed = (Climbed >= slotHeight * (Slots - 1) ? 0 : Climbed) + deltaYPerFrame;

    private IEnumerator<Wait> Spin()
    {
        var pause = 0.01 / Slots;
        for (var i = 0; i < FastSteps; i++)
        {
            Step();
            yield return Wait.Seconds(pause);
        }
        var perSlot = (int)(slotHeight / (int)deltaYPerFrame);
        var steps = (Random.Shared.Next(60, 120) / perSlot + 1) * perSlot;
        var height = forceItemIndex * (int)slotHeight;
        int? slot = null;
        for (var count = 0; ; count++)
        {
            // Once it has passed the reward often enough it stops there, or after its last step.
            var isAtReward = slot == forceItemIndex || (int)Climbed == height;
            if (slowRound <= 0 && (isAtReward || count >= steps)) break;
            Step();
            foreach (var (until, seconds) in Stages)
            {
                if (count >= (int)(steps * until)) continue;
                pause = seconds / Slots;
                break;
            }
            slot = (int)Climbed / (int)slotHeight;
            if (slot == forceItemIndex && (int)Climbed == height)
            {
                slowRound--;
                pause += 0.02 / Slots;
            }
            yield return Wait.Seconds(pause);
        }
        endAction?.Invoke();
    }
}
