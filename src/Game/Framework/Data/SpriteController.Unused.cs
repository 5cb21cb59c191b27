using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Offered, and not used by the game itself.</summary>
public static class SpriteController
{
    /// <summary>A sprite that comes with the program.</summary>
    public static Sprite? GetSprite(string path) => Sprites.Current.Find(path);
}
