using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Kept for its name; the game doesn't use it.</summary>
public static class SpriteController
{
    /// <summary>A sprite that comes with the program.</summary>
    public static Sprite? GetSprite(string path) => Sprites.Current.Find(path);
}
