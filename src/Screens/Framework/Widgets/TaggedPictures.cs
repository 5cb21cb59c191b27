using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Pictures of the world that a template names by tags: on an image the key of its picture, on another object the
/// figure that stands there, as "crew.cook.action"; a colour after it makes a shadow.
/// </summary>
public static class TaggedPictures
{
    public static SceneObject Fill(SceneObject screen)
    {
        foreach (var image in screen.GetAll<Image>())
        {
            if (SpriteDesign.ByKey(image.Object.Tag)?.EngineSprite is { } picture) image.Sprite = picture;
        }
        Stand(screen);
        return screen;
    }

    private static void Stand(SceneObject place)
    {
        foreach (var child in place.Children.ToArray()) Stand(child);
        if (!place.Tag.StartsWith("crew.", StringComparison.Ordinal) || place.Get<Image>() != null) return;
        var words = place.Tag.Split(' ');
        var who = words[0][..words[0].LastIndexOf('.')];
        var pose = words[0][words[0].LastIndexOf('.')..];
        foreach (var (part, height) in new[] { ("legs", 0), ("body", 5), ("head", 10) })
        {
            var image = new SceneObject(part, place).Add<Image>();
            image.Sprite = SpriteDesign.ByKey($"{who}.{part}{pose}")?.EngineSprite;
            image.CatchesPointer = false;
            if (words.Length > 1 && Color.TryParse(words[1], out var color)) image.Color = color;
            image.Object.Pivot = new(0.5f, 0);
            image.Object.AnchoredPosition = new Vector2(0, height);
            image.Object.SetNaturalSize();
        }
    }
}
