using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>What a ship has of one thing, in segments: power, hull, shield or evasion.</summary>
public sealed partial class StatusBarPanel : Component
{
    public enum BarType { Energy = 0, Hull = 1, Shield = 2, Evasion = 3 }

    /// <summary>Full.</summary>
    public void InitBar(BarType type, int maxPoint) => Later.Answer();

    /// <param name="dividerValue">Where a line stands, as a part of the width; 0 for none.</param>
    public void UpdateBar(int points, string textValue, float dividerValue) => Later.Answer();
}
