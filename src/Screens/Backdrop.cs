using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A ship in space, as the background of what a scenario shows.</summary>
internal static class Backdrop
{
    public static void Make(SceneObject canvas)
    {
        var sky = Add(canvas, "Space_Background_1");
        sky.Kind = ImageKind.Tiled;
        sky.Object.Fill();
        Add(canvas, "ship.steel.2.exterior");
    }

    private static Image Add(SceneObject canvas, string key)
    {
        var image = new SceneObject(key, canvas).Add<Image>();
        image.Sprite = SpriteManager.GetSpriteByKey(key)?.EngineSprite;
        return image;
    }
}
