using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The drawn sprite. It only points to its file's picture, which all sprites of the file share and which the window loads
/// and frees by itself: clearing one sprite never takes a picture from another.
/// </summary>
public partial class SpriteDesign
{
    private const string RepeatedKey = "Space_Background_1";

    private Sprite? engineSprite;
    private Vector2 pivot = new(0.5f, 0.5f);
    private bool pivotUpdated, isRepeated;

    /// <summary>None while the picture isn't on the device; the game's own of its key, or a dot, when the catalogue doesn't know its file.</summary>
    public Sprite? EngineSprite
    {
        get
        {
            // The pivot may have been set before the picture was loaded.
            if (engineSprite == null) SetEngineSprite(pivot.X, pivot.Y, isRepeated);
            return engineSprite ?? (file == null ? Sprites.Current.Find(SpriteKey) ?? Sprites.Current.Find("Props/whiteDot") : null);
        }
    }

    /// <summary>Makes the sprite anew, with its pivot as a part of its size.</summary>
    public void SetEngineSprite(float pivotX = 0.5f, float pivotY = 0.5f, bool repeats = false)
    {
        pivot = new Vector2(pivotX, pivotY);
        isRepeated = repeats;
        if (ImageQvFile is { } image && AssetFileManager.TextureOf(image, repeats || SpriteKey == RepeatedKey) is { } texture)
            engineSprite = new Sprite { Texture = texture, Name = SpriteKey, X = X, Y = Y, Width = Width, Height = Height, Pivot = pivot, Border = SpriteBorders.Of(this) };
    }

    /// <summary>Moves the pivot, once: who draws the sprite asks for it each time.</summary>
    public void UpdateEngineSpritePivot(float pivotX, float pivotY)
    {
        if (pivotUpdated) return;
        pivotUpdated = true;
        SetEngineSprite(pivotX, pivotY);
    }

    /// <summary>Backgrounds repeat.</summary>
    public void UpdateEngineWrapMode(bool repeats) => SetEngineSprite(pivot.X, pivot.Y, repeats);

    /// <summary>Forgets the sprite, unless its file is kept. With <paramref name="resetCheck"/> the pivot can be moved again.</summary>
    public void ClearEngineSpriteData(bool resetCheck)
    {
        if (file?.ShouldPersistTextureData == true) return;
        if (resetCheck)
        {
            pivotUpdated = false;
            pivot = new(0.5f, 0.5f);
            isRepeated = false;
        }
        engineSprite = null;
    }
}
