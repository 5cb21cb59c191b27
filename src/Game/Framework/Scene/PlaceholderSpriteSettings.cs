using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The look of an image while its picture is on its way.</summary>
public sealed class PlaceholderSpriteSettings : SpriteSettings
{
    public Sprite? placeholderSprite;
}
