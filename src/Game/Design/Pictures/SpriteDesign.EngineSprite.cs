using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The sprite as it is drawn. It only points to the picture of its file, which all sprites of the file share and which
/// the window loads and frees by itself. So clearing one sprite never takes a picture from another.
/// </summary>
public partial class SpriteDesign
{
    private const string RepeatedKey = "Space_Background_1";

    private Sprite? engineSprite;
    private Vector2 pivot = new(0.5f, 0.5f);
    private bool pivotUpdated, isRepeated;

    /// <summary>
    /// The sprite; null while its picture isn't on the device. If the catalogue doesn't know its file, it is the game's
    /// own picture of this key, or a dot.
    /// </summary>
    public Sprite? EngineSprite
    {
        get
        {
            // The pivot may have been set before the picture was loaded.
            if (engineSprite == null) SetEngineSprite(pivot.X, pivot.Y, isRepeated);
            return engineSprite
                ?? (file == null ? Sprites.Current.Find(SpriteKey) ?? Sprites.Current.Find("Props/whiteDot") : null);
        }
    }

    /// <summary>Remakes the sprite, with its pivot as a part of its size.</summary>
    public void SetEngineSprite(float pivotX = 0.5f, float pivotY = 0.5f, bool repeats = false)
    {
        pivot = new Vector2(pivotX, pivotY);
        isRepeated = repeats;
        if (ImageQvFile is { } image
            && AssetFileManager.TextureOf(image, repeats || SpriteKey == RepeatedKey) is { } texture)
            engineSprite = new Sprite
            {
                Texture = texture, Name = SpriteKey, X = X, Y = Y, Width = Width, Height = Height, Pivot = pivot,
                Border = SpriteBorders.Of(this)
            };
    }

    /// <summary>Moves the pivot the first time only. Code that draws the sprite calls this each time.</summary>
    public void UpdateEngineSpritePivot(float pivotX, float pivotY)
    {
        if (pivotUpdated) return;
        pivotUpdated = true;
        SetEngineSprite(pivotX, pivotY);
    }

    /// <summary>Sets whether the picture is repeated, as backgrounds are.</summary>
    public void UpdateEngineWrapMode(bool repeats) => SetEngineSprite(pivot.X, pivot.Y, repeats);

    /// <summary>
    /// Forgets the sprite, unless its file is to be kept. With <paramref name="resetCheck"/> the pivot
    /// can be moved again.
    /// </summary>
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
