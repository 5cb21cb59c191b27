using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A ship in space behind what a scenario shows, and the world's sprites, so that panels find their icons.</summary>
internal static class Backdrop
{
    public static void Make(SceneObject canvas)
    {
        var sprites = new Dictionary<string, Sprite>();
        foreach (var sheet in Directory.EnumerateFiles(AppFiles.Folder(Path.Combine("content", "world", "sprites")), "*.xml", SearchOption.AllDirectories))
        {
            foreach (var sprite in Sprites.ReadSheet(sheet)) sprites[sprite.Name] = sprite;
        }
        Sprites.Current.Sources.Add(sprites.GetValueOrDefault);
        var designs = sprites.Values.Select(static (s, i) => new SpriteDesign { SpriteId = i + 1, SpriteKey = s.Name, Width = s.Width, Height = s.Height }).ToArray();
        Designs.Current.Add(id => designs.ElementAtOrDefault(id - 1), () => designs);

        var sky = Add(canvas, "Space_Background_1");
        sky.Kind = ImageKind.Tiled;
        sky.Object.Fill();
        Add(canvas, "ship.steel.2.exterior");
    }

    private static Image Add(SceneObject canvas, string key)
    {
        var image = new SceneObject(key, canvas).Add<Image>();
        image.Sprite = Sprites.Current.Find(key);
        return image;
    }
}
