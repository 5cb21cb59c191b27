using Quorvane.Engine;

namespace Quorvane.Screens;

public delegate void QVSCellSelectedChangedDelegate(bool val);

/// <summary>The data of a row that can open.</summary>
public abstract class QVSSuperCell;

/// <summary>A row that opens and closes, with its two heights and how it moves between them.</summary>
public class QVSExpandableData<T>
{
    public T? coreData { get; set; }
    public bool isExpanded { get; set; }
    public float collapsedSize { get; set; }
    public float expandedSize { get; set; }
    public Ease tweenType { get; set; }
    public float tweenTimeExpand { get; set; }
    public float tweenTimeCollapse { get; set; }

    /// <summary>The row's height now, even while it opens or closes: what its list asks for.</summary>
    public float Size => moving ?? RestingSize;

    internal float RestingSize => isExpanded ? expandedSize : collapsedSize;
    internal float? moving;
}

/// <summary>
/// A cell that opens and closes in place. The list's owner answers <see cref="updateTween"/> with <see
/// cref="RecyclingList.Resize"/>, which moves the rows below.
/// </summary>
public class QVSSuperView : ScrollCellView
{
    private Action? stop;

    public LayoutGroup? layoutGroup;
    public LayoutElement? layoutElement;

    /// <summary>Called with the row, and whether it opens.</summary>
    [NotCopied] public Action<int, bool>? startTween { get; set; }
    /// <summary>Called with the height, and by how much it has changed.</summary>
    [NotCopied] public Action<float, float>? updateTween { get; set; }
    /// <summary>Called with the row when it has come to rest.</summary>
    [NotCopied] public Action<int>? endTween { get; set; }

    public override void RefreshCellView() => UpdateUI();

    protected virtual void UpdateUI() { }

    /// <summary>Opens a closed row and closes an open one.</summary>
    protected void Toggle<T>(QVSExpandableData<T> row)
    {
        var height = row.Size;
        stop?.Invoke();
        row.isExpanded = !row.isExpanded;
        startTween?.Invoke(DataIndex, row.isExpanded);
        var seconds = row.isExpanded ? row.tweenTimeExpand : row.tweenTimeCollapse;
        var tween = Motion.Count(this, height, row.RestingSize, seconds, now =>
        {
            row.moving = now;
            if (layoutElement.IsAlive()) layoutElement.MinHeight = now;
            updateTween?.Invoke(now, now - height);
            height = now;
        }).With(row.tweenType).Then(() =>
        {
            row.moving = null;
            endTween?.Invoke(DataIndex);
        });
        stop = () =>
        {
            tween.Stop();
            row.moving = null;
        };
    }

    /// <summary>A cell that goes out of view serves another row next.</summary>
    protected override void OnDisabled() => stop?.Invoke();
}
