using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// The player's crew, at hand wherever it is: two rows beside the weapons, and above the weapons those who don't fit
/// there.
/// </summary>
public sealed class BattleCrewBar : BattlePart
{
    private const int Rows = 2, MinColumns = 3;

    /// <summary>The row above leaves the weapons' ammunition in sight.</summary>
    private const float ColumnWidth = 28, RowHeight = 45, FromEdge = 4, Above = 98;

    private readonly List<BattleCrewCell> cells = [];
    private float free;

    public Template cell = null!;

    /// <summary>From the window's lower edge.</summary>
    public float Top { get; private set; }

    /// <summary>Some stand above the weapons, where they would hide a ship's lowest rooms.</summary>
    public bool IsAboveWeapons { get; private set; }

    public void Show(ShipBattleEntity ship)
    {
        Object.DestroyChildren();
        cells.Clear();
        foreach (var member in ship.Crew.Where(static member => member.CurrentRoom != null))
        {
            var made = cell.Make<BattleCrewCell>(Object);
            made.Show(member);
            cells.Add(made);
        }
        Object.Active = cells.Count > 0 && !Configuration.CrewSidebarDisabled;
        Arrange();
    }

    public void ShowSelected(CharacterBattleEntity? member)
    {
        foreach (var shown in cells) shown.chosen.Object.Active = shown.Member == member;
    }

    protected override void OnFrame()
    {
        if (free != Object.Parent!.Width) Arrange();
    }

    /// <summary>
    /// Makes as many columns as the window has room for, but no more than three, unless two rows need them.
    /// </summary>
    private void Arrange()
    {
        free = Object.Parent!.Width;
        var maxColumns = Math.Max(1, (int)((free - 2 * FromEdge) / ColumnWidth));
        var fitting = Math.Max(1, (int)(((free - Hud.weapons.Width) / 2 - FromEdge) / ColumnWidth));
        var columns = Math.Min(fitting, Math.Max(MinColumns, CeilDivide(cells.Count, Rows)));
        var beside = Math.Min(cells.Count, columns * Rows);
        var rows = CeilDivide(beside, columns);
        for (var i = 0; i < cells.Count; i++)
        {
            var (row, column) =
                i < beside
                    ? (rows - 1 - i / columns, i % columns)
                    : ((i - beside) / maxColumns, (i - beside) % maxColumns);
            cells[i].Object.AnchoredPosition = new(column * ColumnWidth, row * RowHeight + (i < beside ? 0 : Above));
        }
        Object.Size = new(Math.Min(beside, columns) * ColumnWidth, rows * RowHeight);
        IsAboveWeapons = Object.Active && cells.Count > beside;
        var height = cells.Count > beside
            ? Above + CeilDivide(cells.Count - beside, maxColumns) * RowHeight
            : rows * RowHeight;
        Top = Object.Active ? height + FromEdge : 0;
    }

    private static int CeilDivide(int count, int by) => (count + by - 1) / by;
}
