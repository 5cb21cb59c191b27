using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A shelf of tiles that is as high as its lines, up to a limit; then it scrolls.</summary>
public sealed class TileShelf : Component
{
    public SceneObject tiles = null!;

    /// <summary>The greatest height; 0 if the height is set elsewhere.</summary>
    public float most;

    protected override void OnLateFrame()
    {
        if (most > 0) Object.GetOrAdd<LayoutElement>().PreferredHeight = Math.Min(most, tiles.Height);
    }
}
