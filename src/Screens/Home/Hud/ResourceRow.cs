using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>One counter: icon, amount, and how full its store is.</summary>
public sealed class ResourceRow : Component
{
    private static readonly Color Plain = Color.White;

    public Image icon = null!;
    public Label value = null!;
    public SceneObject barFrame = null!;
    public Image bar = null!;
    public Image outline = null!;

    /// <param name="filled">0 to 1; null for what has no store.</param>
    /// <param name="mark">The colour of a full store.</param>
    public void Show(string text, float? filled, Color? mark = null)
    {
        value.Text = text;
        value.Color = mark ?? Plain;
        barFrame.Active = filled != null;
        bar.Fill = filled ?? 0;
        outline.Object.Active = mark != null;
    }
}
