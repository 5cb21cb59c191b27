using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The rows of a recycling list.</summary>
public interface IListSource
{
    int Count { get; }

    /// <summary>The row's length along the list: the width where the list runs sideways.</summary>
    float HeightOf(int row);

    /// <summary>
    /// Fills a cell for a row: <c>list.Cell(template)</c> gives a used or a new one. Null leaves the row empty.
    /// </summary>
    SceneObject? CellFor(RecyclingList list, int row);
}

/// <summary>
/// Rows of different heights, of which only the visible ones have cells. Cells that leave the view are reused for other
/// rows with the same template; rows can grow in place. With <see cref="ScrollArea.Vertical"/> off it runs from left to
/// right.
/// </summary>
public sealed class RecyclingList : ScrollArea
{
    private readonly List<(int Row, SceneObject Cell, Template Template)> shown = [];
    private readonly Dictionary<Template, Stack<SceneObject>> spare = [];
    private float[] tops = [0];
    private IListSource? source;

    /// <summary>The template of the cell that was asked for last: while a row is filled, its cell's template.</summary>
    private Template? lastAsked;
    private bool isStale = true;

    public float Gap { get; set; }

    /// <summary>
    /// Opens at its end and stays there, as a chat does; rows that don't fill it gather at the bottom.
    /// </summary>
    public bool FromEnd { get; set; }

    /// <summary>
    /// The list's end was in sight when it was last drawn, whatever has grown or been added since. It also counts as in
    /// sight before the list is first drawn.
    /// </summary>
    public bool IsAtEnd => filledFrom == null || filledFrom >= filledFarthest - 1;

    /// <summary>Units beyond both edges in which rows already have cells.</summary>
    public float LookAhead { get; set; }

    /// <summary>Raised before a cell is recycled.</summary>
    public Signal<SceneObject> Recycling { get; } = new();

    [NotCopied]
    public IListSource? Source
    {
        get => source;
        set
        {
            source = value;
            Reload(place: 0);
        }
    }

    public int Count => tops.Length - 1;

    /// <summary>The length of all rows: a width where the list runs sideways.</summary>
    public float TotalHeight => Math.Max(0, tops[^1] - Gap);

    /// <summary>Measures all rows and refills the cells; keeps the place, or goes to a share of the way down.</summary>
    public void Reload(float? place = null)
    {
        var count = source?.Count ?? 0;
        if (tops.Length != count + 1) tops = new float[count + 1];
        for (var row = 0; row < count; row++) tops[row + 1] = tops[row] + Math.Max(0, source!.HeightOf(row)) + Gap;
        for (var i = shown.Count - 1; i >= 0; i--) Recycle(i);
        if (ContentObject == null) return;
        SetLength();
        if (place is { } share) Along = share * Farthest;
        else if (Along > Farthest) Along = Farthest;
        isStale = true;
        if (IsRunning) Refill();
    }

    /// <summary>Takes a row's new height; what is below moves along.</summary>
    public void Resize(int row)
    {
        var change = source!.HeightOf(row) + Gap - (tops[row + 1] - tops[row]);
        if (change == 0) return;
        for (var i = row + 1; i < tops.Length; i++) tops[i] += change;
        SetLength();
        isStale = true;
    }

    /// <summary>Units that the list has moved away from its start.</summary>
    [NotCopied]
    public float Along
    {
        get => Vertical ? Offset.Y : Offset.X;
        set => Offset = Vertical ? new Vector2(0, value) : new Vector2(value, 0);
    }

    /// <summary>The value of <see cref="Along"/> at the list's end.</summary>
    public float Farthest => Vertical ? Range.Y : Range.X;

    /// <summary>Units from the list's start to where a row begins: its upper edge, or the left one.</summary>
    public float TopOf(int row) => tops[Math.Clamp(row, 0, Count)];

    /// <summary>Brings a row to a share of the view's height: 0 at its top, 1 at its bottom.</summary>
    public void JumpTo(int row, float share = 0)
    {
        row = Math.Clamp(row, 0, Math.Max(0, Count - 1));
        StopMovement();
        var free = SeenLength - (TopOf(row + 1) - TopOf(row) - Gap);
        Along = Math.Clamp(TopOf(row) - free * share, 0, Farthest);
        Refill();
    }

    /// <summary>The cell of a row; null while it isn't visible.</summary>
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
        made.SetAnchors(Vertical ? new Vector2(0, 1) : Vector2.Zero, Vertical ? Vector2.One : new Vector2(0, 1));
        made.Pivot = Vertical ? new Vector2(0.5f, 1) : new Vector2(0, 0.5f);
        return made;
    }

    /// <summary>The length that a template's cell takes for each of some rows, once it is filled.</summary>
    public void Measure<T>(Template template, IEnumerable<T> rows, Action<SceneObject, T> fill, Action<T, float> tell)
    {
        var cell = Cell(template);
        var own = template.Prototype.FixedLength(horizontal: !Vertical);
        foreach (var row in rows)
        {
            fill(cell, row);
            if (own == null) cell.SetNaturalSize();
            tell(row, own ?? (Vertical ? cell.Height : cell.Width));
        }
        Keep(cell, template);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!Vertical) ContentObject.SetAnchors(Vector2.Zero, new Vector2(0, 1));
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

    /// <summary>The list's position when it was last drawn; null before the first time.</summary>
    private float? filledFrom;
    private float filledHeight, filledFarthest;

    private void Refill()
    {
        var from = Along;
        var height = SeenLength;
        var isFilled = !isStale && from == filledFrom && height == filledHeight;
        if (source == null || isFilled) return;
        if (FromEnd && height != filledHeight)
        {
            // A list that begins at its end, as a chat does, stays there when its view gets lower or higher.
            if (IsAtEnd)
            {
                from = Farthest;
                Along = from;
            }
            isStale = true;
        }
        filledFrom = from;
        filledHeight = height;
        filledFarthest = Farthest;
        var (first, last) = (RowAt(from - LookAhead), RowAt(from + height + LookAhead));
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            if (shown[i].Row < first || shown[i].Row > last || !shown[i].Cell.IsAlive()) Recycle(i);
        }
        for (var row = first; row <= last && row < Count; row++)
        {
            var at = shown.FindIndex(s => s.Row == row);
            if (at < 0)
            {
                if (source.CellFor(this, row) is not { } cell) continue;
                shown.Add((row, cell, lastAsked!));
                Place(cell, row);
            }
            else if (isStale) Place(shown[at].Cell, row);
        }
        isStale = false;
    }

    private void Place(SceneObject cell, int row)
    {
        var length = tops[row + 1] - tops[row] - Gap;
        var top = tops[row] + (FromEnd ? Math.Max(0, SeenLength - TotalHeight) : 0);
        cell.SizeDelta = Vertical ? new Vector2(0, length) : new Vector2(length, 0);
        cell.AnchoredPosition = Vertical ? new Vector2(0, -top) : new Vector2(top, 0);
    }

    private float SeenLength => Vertical ? Object.Height : Object.Width;

    private void SetLength()
    {
        if (Vertical) ContentObject.Height = TotalHeight;
        else ContentObject.Width = TotalHeight;
    }

    private void Recycle(int at)
    {
        var (_, cell, template) = shown[at];
        shown.RemoveAt(at);
        if (!cell.IsAlive()) return;
        Recycling.Raise(cell);
        Keep(cell, template);
    }

    private void Keep(SceneObject cell, Template template)
    {
        cell.Active = false;
        if (!spare.TryGetValue(template, out var pool))
        {
            pool = new Stack<SceneObject>();
            spare[template] = pool;
        }
        pool.Push(cell);
    }

    private int RowAt(float y)
    {
        var found = Array.BinarySearch(tops, y);
        // Within a row the search returns the complement of the next row's index.
        if (found < 0) found = ~found - 1;
        return Math.Clamp(found, 0, Math.Max(0, Count - 1));
    }
}
