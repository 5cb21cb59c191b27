using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A ship in space, to be looked at behind what a scenario shows.</summary>
internal static class Backdrop
{
    public static void Make(SceneObject canvas)
    {
        var sky = Add(canvas, "space/sky1");
        sky.Kind = ImageKind.Tiled;
        sky.Object.Fill();
        Add(canvas, "ships/steel2");
    }

    private static Image Add(SceneObject canvas, string sheet)
    {
        var file = Path.Combine(AppFiles.Folder(Path.Combine("content", "world", "sprites")), sheet + ".xml");
        var image = new SceneObject(sheet, canvas).Add<Image>();
        image.Sprite = Sprites.ReadSheet(file).First();
        return image;
    }
}
