using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Bench;

/// <summary>
/// The cost of 40 crew members who all walk about their rooms, not counting the ship itself: under 1 ms a frame.
/// </summary>
internal sealed class Crew : Ships
{
    private const int Walkers = 40;
    private const double MaxPerFrame = 1;

    public override string Name => "crew";

    protected override double Run(FrameLoop loop)
    {
        var ship = Largest();
        foreach (var member in ship.QVMainCharacters.Skip(Walkers).ToList()) ship.QVMainCharacters.Remove(member);
        ShipManager.Instance.ResetPlayerShip(ship);
        ShipEntity view = null!;
        ShipManager.Instance.CreateMainShip(ship, new SceneObject("Layer"), null, made => view = Furnish(made));
        var walking = Measure(loop, view, walks: true);
        foreach (var member in view.characterEntities) member.Object.Active = false;
        var empty = Measure(loop, view, walks: false);
        Console.WriteLine(
            $"{view.characterEntities.Count} crew; {walking:0.000} ms a frame with them, {empty:0.000} without");
        return walking - empty <= MaxPerFrame
            ? walking - empty
            : throw new LimitException($"They take {walking - empty:0.00} ms; {MaxPerFrame} is the limit.");
    }

    private static double Measure(FrameLoop loop, ShipEntity view, bool walks)
    {
        for (var i = 0; i < Frames; i++) loop.Frame();
        var run = 0;
        return Program.Best(5, () =>
        {
            run++;
            foreach (var member in walks ? view.characterEntities : [])
            {
                member.currentGrid = member.CurrentRoom!.GetGridByPositionNum(run % 2, false);
                // The crew walks so slowly that it is still on its way at the end.
                member.AnimateCrewMoveToGridPosition(1);
            }
            for (var i = 0; i < Frames; i++) loop.Frame();
        }) / Frames;
    }
}
