using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A battle in the log.</summary>
public sealed class BattleRow : Component
{
    public Image badge = null!;
    public Label line = null!;
    public Label time = null!;
}
