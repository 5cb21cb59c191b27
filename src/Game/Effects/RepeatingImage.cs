using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>One picture of a background that scrolls without end.</summary>
public sealed partial class RepeatingImage : Component
{
    public float scrollSpeed { get; set; }

    protected override void OnFrame() => Later.Answer();
}
