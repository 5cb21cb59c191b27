using System.Numerics;
using System.Runtime.CompilerServices;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Shows sprites on images, also those that have to be downloaded first.</summary>
public static partial class EngineExtensions
{
    private static readonly Sprite Nothing = new();
    private static readonly Color HighlightedTint = Color.Of(222, 232, 246), PressedTint = Color.Of(176, 186, 204),
        DisabledTint = Color.Of(120, 128, 144);

    private static readonly SessionValue<ConditionalWeakTable<Image, DownloadAssetsCompletionHandler>> Downloads =
        new(static () => []);

    /// <summary>Shows a sprite that is already there. Without one the image stays as it was.</summary>
    public static void SetImageSprite(this Image? image, Sprite? engineSprite, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false)
    {
        if (!image.IsAlive() || engineSprite == null) return;
        ForgetDownload(image);
        Show(image, engineSprite, nativeSize ? SizeOf(engineSprite) : null, isBar ? ImageKind.Filled : imageType);
    }

    public static void SetImageSprite(this SceneObject? sceneObject, Sprite? engineSprite, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false) =>
            ImageOf(sceneObject).SetImageSprite(engineSprite, nativeSize, imageType, isBar);

    /// <summary>
    /// Shows a sprite design; an empty image while its picture isn't on the device. Without a design the image stays as
    /// it was. See
    /// <see cref="LoadImageSprite(Image, SpriteDesign, SpriteSettings, PlaceholderSpriteSettings)"/>.
    /// </summary>
    public static void SetImageSprite(this Image? image, SpriteDesign? spriteDesign, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false, bool shouldPersistSprite = false)
    {
        if (!image.IsAlive() || spriteDesign == null) return;
        ForgetDownload(image);
        Place(image, spriteDesign, nativeSize, imageType, isBar, shouldPersistSprite);
    }

    private static void Place(Image image, SpriteDesign spriteDesign, bool nativeSize, ImageKind imageType, bool isBar,
        bool shouldPersistSprite)
    {
        if (shouldPersistSprite && spriteDesign.ImageQvFile is { } file) file.ShouldPersistTextureData = true;
        Show(image, spriteDesign.EngineSprite ?? Nothing, nativeSize ? SizeOf(spriteDesign) : null,
            isBar ? ImageKind.Filled : imageType);
    }

    public static void SetImageSprite(this SceneObject? sceneObject, SpriteDesign? spriteDesign, bool nativeSize = true,
        ImageKind imageType = ImageKind.Simple, bool isBar = false, bool shouldPersistSprite = false) =>
            ImageOf(sceneObject).SetImageSprite(spriteDesign, nativeSize, imageType, isBar, shouldPersistSprite);

    /// <summary>Shows a sprite design; without one the image is hidden.</summary>
    public static void ShowIfAny(this Image image, SpriteDesign? spriteDesign)
    {
        image.Object.Active = spriteDesign != null;
        image.SetImageSprite(spriteDesign);
    }

    /// <summary>
    /// Stretches a picture from the server over a button; without one, the button keeps its own. Built-in faces would
    /// replace it under the pointer, so it is tinted there.
    /// </summary>
    public static void Wear(this Pressable button, SpriteDesign? spriteDesign)
    {
        if (spriteDesign == null) return;
        button.HighlightedSprite = null;
        button.PressedSprite = null;
        button.SelectedSprite = null;
        button.DisabledSprite = null;
        button.HighlightedColor = HighlightedTint;
        button.PressedColor = PressedTint;
        button.DisabledColor = DisabledTint;
        (button.Target.OrNull() ?? button.Get<Image>()).SetImageSprite(spriteDesign, nativeSize: false,
            ImageKind.Sliced);
    }

    /// <summary>
    /// Shows a sprite design, after a download if its picture isn't on the device. Returns the download's handler, with
    /// which a caller that shows another picture can drop the answer.
    /// </summary>
    public static DownloadAssetsCompletionHandler? LoadImageSprite(
        this Image? image, SpriteDesign? spriteDesign, SpriteSettings? spriteSettings = null,
        PlaceholderSpriteSettings? placeholderSpriteSettings = null)
    {
        if (!image.IsAlive()) return null;
        ForgetDownload(image);
        var settings = spriteSettings ?? new SpriteSettings();
        if (spriteDesign is { EngineSprite: not null, ImageQvFile: not null })
        {
            ShowPicture();
            return null;
        }

        var initial = placeholderSpriteSettings ?? settings;
        Show(image, placeholderSpriteSettings?.placeholderSprite ?? Nothing,
            initial.nativeSize ? SizeOf(spriteDesign) : null,
            initial.isBar ? ImageKind.Filled : initial.imageType);
        if (spriteDesign?.ImageQvFile is not { } file)
        {
            Log.Warning("Tried to load a sprite with a null SpriteDesign or QVFile.");
            return null;
        }
        // A program that only works out battles shows no pictures, and has no server to get them from.
        if (ServerAddress.Current.Length == 0) return null;
        var handler = new DownloadAssetsCompletionHandler(image.Object, (_, progress, _, success, _, _, _) =>
        {
            if (success && progress == 100) ShowPicture();
        });
        Downloads.Value.AddOrUpdate(image, handler);
        AssetFileManager.downloadAsset(file, handler, downloadSeed: 0);
        return handler;

        void ShowPicture() => Place(image, spriteDesign, settings.nativeSize, settings.imageType, settings.isBar,
            settings.shouldPersistSprite);
    }

    /// <summary>For masks and particles: hands over the picture at once, or when it has reached the device.</summary>
    public static void WhenLoaded(this SpriteDesign? spriteDesign, SceneObject owner, Action<Sprite> show)
    {
        if (spriteDesign?.EngineSprite is { } sprite) show(sprite);
        else if (spriteDesign?.ImageQvFile is { } file && ServerAddress.Current.Length > 0)
        {
            AssetFileManager.downloadAsset(file,
                new DownloadAssetsCompletionHandler(owner, (_, progress, _, success, _, _, _) =>
                {
                    if (success && progress == 100 && spriteDesign.EngineSprite is { } late) show(late);
                }), downloadSeed: 0);
        }
    }

    /// <summary>A picture that is still on its way to an image must not replace a newer one.</summary>
    private static void ForgetDownload(Image image)
    {
        if (!Downloads.Value.TryGetValue(image, out var late)) return;
        late.Invalidate();
        Downloads.Value.Remove(image);
    }

    private static Image? ImageOf(SceneObject? sceneObject) => sceneObject.OrNull()?.Get<Image>();

    private static Vector2 SizeOf(Sprite sprite) => new(sprite.Width, sprite.Height);

    private static Vector2 SizeOf(SpriteDesign? design) =>
        design == null ? default : new Vector2(design.Width, design.Height);

    private static void Show(Image image, Sprite sprite, Vector2? size, ImageKind kind)
    {
        image.Sprite = sprite;
        if (size is { } set)
        {
            // A side that is stretched follows its parent, not the picture.
            var thing = image.Object;
            if (thing.AnchorMin.X == thing.AnchorMax.X) thing.Width = set.X;
            if (thing.AnchorMin.Y == thing.AnchorMax.Y) thing.Height = set.Y;
        }
        image.Kind = kind;
    }
}
