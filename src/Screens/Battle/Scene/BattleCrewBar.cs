using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The own crew, at hand wherever it is. Of more than two rows the third peeps out: they scroll.</summary>
public sealed class BattleCrewBar : BattlePart
{
    private const int Columns = 3;
    private const float RowHeight = 45, Peep = 14, FromEdge = 4;

    private readonly List<BattleCrewCell> cells = [];

    /// <summary>Takes the wheel also between the faces.</summary>
    public Image ground = null!;
    public SceneObject list = null!;
    public Template cell = null!;

    public void Show(ShipBattleEntity ship)
    {
        list.DestroyChildren();
        cells.Clear();
        foreach (var member in ship.Crew.Where(static member => member.CurrentRoom != null))
        {
            var made = cell.Make<BattleCrewCell>(list);
            made.Show(member);
            cells.Add(made);
        }
        Object.Active = cells.Count > 0 && !Configuration.CrewSidebarDisabled;
        var rows = (cells.Count + Columns - 1) / Columns;
        Object.Height = Math.Min(rows, 2) * RowHeight + (rows > 2 ? Peep : 0);
        // What doesn't scroll leaves the space between to the ship.
        ground.CatchesPointer = rows > 2;
        Object.Get<ScrollArea>()!.VerticalPosition = 1;
    }

    /// <summary>From the window's lower edge.</summary>
    public float Top => Object.Active ? Object.Height + FromEdge : 0;

    public void ShowSelected(CharacterBattleEntity? member)
    {
        foreach (var shown in cells) shown.chosen.Object.Active = shown.Member == member;
    }
}
