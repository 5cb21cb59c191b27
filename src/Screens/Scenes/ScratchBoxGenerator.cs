using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// A picture and a number under a coat that fingers scratch off. Half of it is enough to reveal them.
/// </summary>
public sealed class ScratchBoxGenerator : Component
{
    private const float ShineTime = 0.5f, FadeTime = 0.4f;

    private readonly Dictionary<int, Vector2> fingers = [];
    private readonly List<PointerEvent> held = [];

    public ScratchCover container = null!;

    /// <summary>The prize is hidden while the card fades in, since it would be seen through the coat.</summary>
    public SceneObject prize = null!;
    public Image itemIcon = null!;
    public Label itemText = null!;

    /// <summary>Runs over the picture, from below it to above it and back.</summary>
    public SceneObject gleam = null!;

    public int scratched { get; private set; }

    public bool revealed { get; private set; }

    public int totalBlocks => container.Columns * container.Rows;

    /// <summary>A block that is scratched again counts again.</summary>
    public void ScratchBlock(int column, int row)
    {
        if (!container.Has(column, row)) return;
        prize.Active = true;
        container.TakeOff(column, row);
        scratched++;
        if (scratched >= totalBlocks / 2) revealed = true;
    }

    /// <summary>Scratches by itself, two blocks a frame.</summary>
    public void AutoScratch() => Run(Scratch());

    public void AnimateShineEffect() => Run(Shine());

    protected override void OnStart() => container.Cover(container.Object.Size);

    /// <summary>A stroke scratches all along its way, even where the pointer was between two frames.</summary>
    protected override void OnFrame()
    {
        held.Clear();
        PointerRouter.Current.AddHeld(held);
        foreach (var finger in held)
        {
            var to = BlockAt(finger.Position);
            var isNew = !fingers.TryGetValue(finger.Pointer, out var from);
            fingers[finger.Pointer] = to;
            if (isNew) Rub(to);
            var steps = isNew ? 0 : (int)MathF.Ceiling(Vector2.Distance(from, to));
            for (var i = 1; i <= steps; i++) Rub(Vector2.Lerp(from, to, i / (float)steps));
        }
        foreach (var pointer in fingers.Keys)
            if (!held.Exists(finger => finger.Pointer == pointer)) fingers.Remove(pointer);
    }

    private Vector2 BlockAt(Vector2 pixel)
    {
        var canvas = Canvas.RootOf(Object)!;
        var world = canvas.Object.ToWorldPoint(new Vector3(canvas.FromScreen(pixel), 0));
        var place = container.Object.Rect;
        var point = container.Object.ToLocalPoint(new Vector2(world.X, world.Y));
        return new Vector2(MathF.Floor((point.X - place.X) / ScratchCover.BlockSize),
            MathF.Floor((point.Y - place.Y) / ScratchCover.BlockSize));
    }

    private void Rub(Vector2 at)
    {
        var (column, row) = ((int)at.X, (int)at.Y);
        if (container.Has(column, row) && !container.IsGone(column, row)) ScratchBlock(column, row);
    }

    /// <summary>
    /// Scratches the coat off along diagonals, to and fro from one corner to the other. What is left of it fades.
    /// </summary>
    private IEnumerator<Wait> Scratch()
    {
        var path = new ScratchPath(container.Rows, Random.Shared);
        var isSecond = false;
        foreach (var (column, row) in path.Blocks())
        {
            ScratchBlock(column, row);
            if (isSecond) yield return Wait.Frame;
            isSecond = !isSecond;
        }
        revealed = true;
        container.FadeTo(0, FadeTime);
    }

    /// <summary>Up, down, and a rest.</summary>
    private IEnumerator<Wait> Shine()
    {
        gleam.Active = true;
        while (true)
        {
            for (var passed = 0f; passed < 2; passed += (float)Clock.Current.Delta / ShineTime)
            {
                // The gleam moves from one end to the other and back.
                gleam.AnchoredPosition = new Vector2(0, (1 - 2 * MathF.Abs(1 - passed)) * container.Object.Height);
                yield return Wait.Frame;
            }
            yield return Wait.Seconds(ShineTime);
        }
    }
}
