namespace Quorvane.Screens;

/// <summary>The attempts on a mission's card: those that are used up fill it from its far end.</summary>
public sealed class GSMissionProgressBar : MissionProgressBar
{
    public override void ResetColor()
    {
        for (var i = 0; i < Cells.Count; i++)
            Cells[^(i + 1)].Color = i < curProgress ? completeStateColor : normalStateColor;
    }
}
