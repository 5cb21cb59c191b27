using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>How a sprite design is put on an image.</summary>
public class SpriteSettings
{
    /// <summary>The image becomes as large as the sprite.</summary>
    public bool nativeSize = true;
    public ImageKind imageType = ImageKind.Simple;

    /// <summary>A bar, of which only the filled part is drawn.</summary>
    public bool isBar;

    /// <summary>The picture stays in memory when scenes change.</summary>
    public bool shouldPersistSprite;
}
