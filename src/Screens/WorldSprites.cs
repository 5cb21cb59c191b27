using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The world's drawn pictures for scenarios, which have no server to get them from: by key, and as designs.</summary>
internal static class WorldSprites
{
    public static void Use()
    {
        var sheets = Directory.EnumerateFiles(AppFiles.Folder(Path.Combine("content", "world", "sprites")), "*.xml", SearchOption.AllDirectories);
        var drawn = sheets.SelectMany(static sheet => Sprites.ReadSheet(sheet)).ToDictionary(static s => s.Name);
        var designs = drawn.Values.Select(static (s, i) => new SpriteDesign { SpriteId = i + 1, SpriteKey = s.Name, Width = s.Width, Height = s.Height }).ToArray();
        Sprites.Current.Sources.Add(drawn.GetValueOrDefault);
        Designs.Current.Add(id => designs.ElementAtOrDefault(id - 1), () => designs);
    }
}
