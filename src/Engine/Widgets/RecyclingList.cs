using System.Numerics;

namespace Quorvane.Engine;

/// <summary>What a recycling list shows.</summary>
public interface IListSource
{
    int Count { get; }
    float HeightOf(int row);

    /// <summary>Fills a cell for a row: <c>list.Cell(template)</c> gives a used or a new one.</summary>
    SceneObject CellFor(RecyclingList list, int row);
}

/// <summary>
/// Rows of different heights, of which only the visible ones have cells. Cells that leave the view serve others of their
/// template; rows can grow in place.
/// </summary>
public sealed class RecyclingList : ScrollArea
{
    private readonly List<(int Row, SceneObject Cell, Template Template)> shown = [];
    private readonly Dictionary<Template, Stack<SceneObject>> spare = [];
    private float[] tops = [0];
    private IListSource? source;
    private Template? lastAsked;
    private bool isStale = true;

    public float Gap { get; set; }

    /// <summary>Units beyond both edges in which rows have cells already.</summary>
    public float LookAhead { get; set; }

    /// <summary>Raised before a cell is put aside.</summary>
    public Signal<SceneObject> Recycling { get; } = new();

    [NotCopied]
    public IListSource? Source
    {
        get => source;
        set
        {
            source = value;
            Reload(0);
        }
    }

    public int Count => tops.Length - 1;
    public float TotalHeight => Math.Max(0, tops[^1] - Gap);

    /// <summary>Measures all rows and fills the cells anew; keeps the place, or goes to a share of the way down.</summary>
    public void Reload(float? place = null)
    {
        var count = source?.Count ?? 0;
        if (tops.Length != count + 1) tops = new float[count + 1];
        for (var row = 0; row < count; row++) tops[row + 1] = tops[row] + Math.Max(0, source!.HeightOf(row)) + Gap;
        for (var i = shown.Count - 1; i >= 0; i--) PutAside(i);
        if (ContentObject == null) return;
        ContentObject.Height = TotalHeight;
        if (place is { } share) Offset = new Vector2(0, share * Range.Y);
        else if (Offset.Y > Range.Y) Offset = new Vector2(0, Range.Y);
        isStale = true;
        if (IsRunning) Refill();
    }

    /// <summary>Takes a row's new height; what is below moves along.</summary>
    public void Resize(int row)
    {
        var change = source!.HeightOf(row) + Gap - (tops[row + 1] - tops[row]);
        if (change == 0) return;
        for (var i = row + 1; i < tops.Length; i++) tops[i] += change;
        ContentObject.Height = TotalHeight;
        isStale = true;
    }

    /// <summary>Units from the list's start to a row's upper edge.</summary>
    public float TopOf(int row) => tops[Math.Clamp(row, 0, Count)];

    /// <summary>Brings a row to a share of the view's height: 0 at its top, 1 at its bottom.</summary>
    public void JumpTo(int row, float share = 0)
    {
        row = Math.Clamp(row, 0, Math.Max(0, Count - 1));
        StopMovement();
        var free = Object.Height - (TopOf(row + 1) - TopOf(row) - Gap);
        Offset = new Vector2(0, Math.Clamp(TopOf(row) - free * share, 0, Range.Y));
        Refill();
    }

    /// <summary>The cell of a row; none while it isn't visible.</summary>
    public SceneObject? CellOf(int row) => shown.Find(s => s.Row == row).Cell;

    /// <summary>The rows that have cells now.</summary>
    public IEnumerable<(int Row, SceneObject Cell)> Cells => shown.Select(static s => (s.Row, s.Cell));

    /// <summary>A cell that went out of view, or a new one.</summary>
    public SceneObject Cell(Template template)
    {
        lastAsked = template;
        if (spare.TryGetValue(template, out var pool))
        {
            while (pool.TryPop(out var used))
            {
                if (!used.IsAlive()) continue;
                used.Active = true;
                return used;
            }
        }
        var made = template.Make(ContentObject);
        made.SetAnchors(new Vector2(0, 1), Vector2.One);
        made.Pivot = new Vector2(0.5f, 1);
        return made;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        isStale = true;
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        Refill();
    }

    private float filledFrom = float.NaN, filledHeight;

    private void Refill()
    {
        var from = Offset.Y;
        var height = Object.Height;
        if (source == null || !isStale && from == filledFrom && height == filledHeight) return;
        (filledFrom, filledHeight) = (from, height);
        var (first, last) = (RowAt(from - LookAhead), RowAt(from + height + LookAhead));
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Row < first || shown[i].Row > last || !shown[i].Cell.IsAlive()) PutAside(i);
        }
        for (var row = first; row <= last && row < Count; row++)
        {
            var at = shown.FindIndex(s => s.Row == row);
            if (at < 0)
            {
                var cell = source.CellFor(this, row);
                shown.Add((row, cell, lastAsked!));
                Place(cell, row);
            }
            else if (isStale) Place(shown[at].Cell, row);
        }
        isStale = false;
    }

    private void Place(SceneObject cell, int row)
    {
        cell.SizeDelta = new Vector2(0, tops[row + 1] - tops[row] - Gap);
        cell.AnchoredPosition = new Vector2(0, -tops[row]);
    }

    private void PutAside(int at)
    {
        var (_, cell, template) = shown[at];
        shown.RemoveAt(at);
        if (!cell.IsAlive()) return;
        Recycling.Raise(cell);
        cell.Active = false;
        if (!spare.TryGetValue(template, out var pool)) spare[template] = pool = new Stack<SceneObject>();
        pool.Push(cell);
    }

    private int RowAt(float y)
    {
        var found = Array.BinarySearch(tops, y);
        if (found < 0) found = ~found - 1;
        return Math.Clamp(found, 0, Math.Max(0, Count - 1));
    }
}
