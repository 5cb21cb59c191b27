using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The own crew, at hand wherever it is.</summary>
public sealed class BattleCrewBar : BattlePart
{
    private readonly List<BattleCrewCell> cells = [];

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
    }

    public void ShowSelected(CharacterBattleEntity? member)
    {
        foreach (var shown in cells) shown.chosen.Object.Active = shown.Member == member;
    }
}
