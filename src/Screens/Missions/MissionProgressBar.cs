/*
 * Draws progress as a row of cells, one for each possible step, with the first ones in the colour
 * for completed steps. SetProgress stores both numbers and rebuilds the row, and enabling the
 * component rebuilds it from the stored ones. A subclass can colour the cells differently by
 * overriding ResetColor.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A cell for each attempt of a day; those that are used up have another colour.</summary>
public class MissionProgressBar : Component
{
    public Template cell = null!;
    public Color completeStateColor = Color.White;
    public Color normalStateColor = Color.White;
    public float cellWidth;
    public float cellHeigh;

    [NotCopied] protected List<Image> Cells { get; } = [];
    [NotCopied] public int maxProgress { get; private set; }
    [NotCopied] public int curProgress { get; private set; }

    public void SetProgress(int maxProgress, int curProgress)
    {
        this.maxProgress = maxProgress;
        this.curProgress = curProgress;
        Refresh();
    }

    public virtual void ResetColor()
    {
        // With curProgress 2 of 5, cells 0 and 1 are complete. A value above the number of cells
        // colours them all and reaches no further.
        for (var i = 0; i < Cells.Count; i++) Cells[i].Color = i < curProgress ? completeStateColor : normalStateColor;
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        // Objects and list are emptied together, so Cells doesn't keep images that were destroyed.
        Object.DestroyChildren();
        Cells.Clear();
        for (var i = 0; i < maxProgress; i++)
        {
            var made = cell.Make<Image>(Object);
            made.Object.Name = $"{cell.Prototype.Name}-{i}";
            var size = made.Object.GetOrAdd<LayoutElement>();
            size.PreferredWidth = cellWidth;
            size.PreferredHeight = cellHeigh;
            made.Color = normalStateColor;
            Cells.Add(made);
        }
        // Comes last, because it colours what is in Cells by then.
        ResetColor();
    }
}
