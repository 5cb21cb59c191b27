using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What is shown while the picture is on its way.</summary>
public sealed class PlaceholderSpriteSettings : SpriteSettings
{
    public Sprite? placeholderSprite;
}
