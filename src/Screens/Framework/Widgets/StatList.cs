using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Values of a design, one below the other.</summary>
public sealed class StatList : Component
{
    public void Show(IEnumerable<Stat> stats) => Later.Answer();
}
