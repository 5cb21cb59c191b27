using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Lets all pictures of a background scroll at one speed.</summary>
public sealed class ScrollingImageController : Component
{
    public float scrollSpeed;
    public List<RepeatingImage> scrollingImages = [];

    public void SetScrollSpeed(float newSpeed)
    {
        scrollSpeed = newSpeed;
        foreach (var image in scrollingImages) image.scrollSpeed = newSpeed;
    }
}
