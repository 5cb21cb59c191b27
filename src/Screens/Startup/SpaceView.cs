using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A sky that repeats, with planets and rocks that pass by, the near ones faster.</summary>
public sealed class SpaceView : Component
{
    private readonly List<(Image Thing, float Speed)> passing = [];

    public Image sky = null!;

    public void Show(QVBackground? background)
    {
        if (background == null) return;
        passing.ForEach(static old => old.Thing.Object.Destroy());
        passing.Clear();
        background.BackgroundSprite?.UpdateEngineWrapMode(repeats: true);
        sky.Sprite = background.BackgroundSprite?.EngineSprite;
        Add(background.FarObjectSpriteIds, 1.5f, 0.72f, 0.2f);
        Add(background.MediumObjectSpriteIds, 5, 0.3f, 0.45f);
        Add(background.CloseObjectSpriteIds, 12, 0.1f, 0.8f);
    }

    protected override void OnFrame()
    {
        foreach (var (thing, speed) in passing)
        {
            var place = thing.Object.AnchoredPosition;
            var edge = (Object.Width + thing.Object.Width) / 2;
            place.X -= speed * (float)Clock.Current.Delta;
            if (place.X < -edge) place.X = edge;
            thing.Object.AnchoredPosition = place;
        }
    }

    /// <summary>Spreads a layer's things over the view at some height.</summary>
    private void Add(List<int> sprites, float speed, float height, float from)
    {
        for (var i = 0; i < sprites.Count; i++)
        {
            if (Designs.Find<SpriteDesign>(sprites[i])?.EngineSprite is not { } sprite) continue;
            var image = new SceneObject(sprite.Name, Object).Add<Image>();
            image.Sprite = sprite;
            image.CatchesPointer = false;
            image.Object.SetNaturalSize();
            image.Object.AnchoredPosition = new((from + i * 0.37f - 0.5f) * Object.Width, (height - 0.5f) * Object.Height);
            passing.Add((image, speed));
        }
    }
}
