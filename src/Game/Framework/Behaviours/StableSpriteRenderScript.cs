/*
 * Finds the design for a sprite key and loads it into the image on the same object. Keys and
 * settings written to the fields are applied when the object is first enabled, while SetSpriteKey
 * and SetSprite store theirs and apply them at once. All of these end in UpdateSprite, which also
 * sets the state pictures of a button if there is one.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Shows a sprite of the asset catalogue on an image, by its key, even if the picture arrives only later. It may also
/// have keys for the states of a button on the same object.
/// </summary>
public sealed class StableSpriteRenderScript : Component
{
    /// <summary>
    /// Limits the automatic update to the first enabling; after that, changed fields need a call to
    /// UpdateSprite.
    /// </summary>
    private bool hasEnabled;

    public string spriteKey = "";
    public ImageKind imageType;
    public bool nativeSize = true;
    public bool isBar;

    /// <summary>Where a bar begins.</summary>
    public FillMethod fillMethod;
    public bool shouldPersistSprite;
    public string pressedSpriteKey = "";
    public string disabledSpriteKey = "";
    public string highlightedSpriteKey = "";
    public string selectedSpriteKey = "";

    [NotCopied]
    public SpriteDesign? sprite { get; private set; }

    public void UpdateSprite()
    {
        // Without an image or a key the method ends here, so the button's states aren't set
        // either.
        if (Get<Image>() is not { } image || spriteKey.Length == 0) return;
        // The design is looked up again only if its key no longer matches, so a new spriteKey
        // written to the field takes effect here. A design handed to SetSprite matches and is used
        // as it is.
        sprite = sprite?.SpriteKey == spriteKey ? sprite : SpriteDesign.ByKey(spriteKey);
        if (sprite == null) QVSDebug.LogWarning($"UpdateSprite(): No sprite found for {spriteKey}");
        else image.LoadImageSprite(sprite, new SpriteSettings
        {
            nativeSize = nativeSize, imageType = imageType, isBar = isBar, shouldPersistSprite = shouldPersistSprite
        });
        if (isBar) image.FillMethod = fillMethod;
        if (Get<Pressable>() is not { } button) return;
        // StateSprite gives null for an empty or unknown key, and the button then keeps the
        // picture it has for that state.
        button.PressedSprite = StateSprite(pressedSpriteKey) ?? button.PressedSprite;
        button.DisabledSprite = StateSprite(disabledSpriteKey) ?? button.DisabledSprite;
        button.HighlightedSprite = StateSprite(highlightedSpriteKey) ?? button.HighlightedSprite;
        button.SelectedSprite = StateSprite(selectedSpriteKey) ?? button.SelectedSprite;
    }

    /// <summary>
    /// With an unknown key the image keeps its picture, although the key and the settings have
    /// already changed.
    /// </summary>
    public void SetSpriteKey(string newSpriteKey, bool native = true, ImageKind type = ImageKind.Simple,
        bool bar = false)
    {
        spriteKey = newSpriteKey;
        sprite = SpriteDesign.ByKey(newSpriteKey);
        if (sprite == null) QVSDebug.LogWarning($"SetSpriteKey(): No sprite found for {newSpriteKey}");
        nativeSize = native;
        imageType = type;
        isBar = bar;
        UpdateSprite();
    }

    /// <summary>
    /// Whether the sprite persists and where a bar begins aren't parameters: both come from the
    /// fields, so set them before this call.
    /// </summary>
    public void SetSprite(SpriteDesign newSprite, bool native = true, ImageKind type = ImageKind.Simple,
        bool bar = false)
    {
        spriteKey = newSprite.SpriteKey;
        sprite = newSprite;
        nativeSize = native;
        imageType = type;
        isBar = bar;
        UpdateSprite();
    }

    protected override void OnEnabled()
    {
        if (hasEnabled) return;
        hasEnabled = true;
        UpdateSprite();
    }

    private static Sprite? StateSprite(string key) => key.Length == 0 ? null : SpriteDesign.ByKey(key)?.EngineSprite;
}
