using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

public static partial class EngineExtensions
{
    private static readonly Sprite Nothing = new();

    public static void SetImageSprite(this Image? image, Sprite? engineSprite, bool nativeSize = true, ImageKind imageType = ImageKind.Simple, bool isBar = false)
    {
        if (!image.IsAlive() || engineSprite == null) return;
        Show(image, engineSprite, nativeSize ? new Vector2(engineSprite.Width, engineSprite.Height) : null, isBar ? ImageKind.Filled : imageType);
    }

    public static void SetImageSprite(this SceneObject? sceneObject, Sprite? engineSprite, bool nativeSize = true, ImageKind imageType = ImageKind.Simple, bool isBar = false) =>
        sceneObject.OrNone()?.Get<Image>().SetImageSprite(engineSprite, nativeSize, imageType, isBar);

    private static void Show(Image image, Sprite sprite, Vector2? size, ImageKind kind)
    {
        image.Sprite = sprite;
        if (size is { } set) image.Object.Size = set;
        image.Kind = kind;
    }
}
