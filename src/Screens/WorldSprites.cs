using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The world's drawn pictures for scenarios, which have no server to get them from.</summary>
internal static class WorldSprites
{
    public static void Use(string sheet)
    {
        var drawn = Sprites.ReadSheet(Path.Combine(AppFiles.Folder(Path.Combine("content", "world", "sprites")), sheet + ".xml")).ToDictionary(static s => s.Name);
        var designs = drawn.Values.Select(static s => new SpriteDesign { SpriteKey = s.Name, Width = (int)s.Width, Height = (int)s.Height }).ToList();
        Sprites.Current.Sources.Add(drawn.GetValueOrDefault);
        Designs.Current.Add(static _ => null, () => designs);
    }
}
