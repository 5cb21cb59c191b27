using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One line of a list of values: name, bar and number.</summary>
public sealed class RoomProfileStat : Component
{
    public Label titleText = null!, valueText = null!;
    public SceneObject barFrame = null!, bar = null!;

    /// <param name="barValue">Above 1 is full.</param>
    public void SetStats(string title, string value, bool showBar, float barValue)
    {
        (titleText.Text, valueText.Text) = (title, value);
        barFrame.Active = showBar;
        bar.LocalScale = bar.LocalScale with { X = float.IsNaN(barValue) ? 0 : Math.Clamp(barValue, 0, 1) };
    }
}
