using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A sky that repeats, with planets and rocks that pass by, the near ones faster.</summary>
public sealed class SpaceView : Component
{
    /// <summary>How much closer together everything is when seen from farthest away.</summary>
    private const float DrawnTogether = 0.1f;

    /// <summary>The sky moves more slowly than what passes by in front of it.</summary>
    private const float SkySpeed = 0.5f;

    /// <summary>
    /// The distance of the background's animation from the middle, as a share of the view: between the hull and the
    /// display at the edges.
    /// </summary>
    private const float OrbitReach = 0.3f;

    private sealed record Passing(Image Thing, float Speed)
    {
        public Vector2 Place { get; set; }
    }

    private readonly List<Passing> passing = [];
    private readonly Material scroller = Materials.Current.Find("BackgroundScroller")!.Copy();
    private Vector2 glided;
    private double skyTraveled, skyRisen;
    private QVBackground? shown;

    public Image sky = null!;

    /// <summary>The material of everything that passes by.</summary>
    public Material? passingLook;

    /// <summary>From 0, the nearest view, to 1, the farthest.</summary>
    public float Farness { get; set; }

    public void Show(QVBackground? background)
    {
        // Passing objects would jump back if the same background started again.
        if (background == null || (background == shown && sky.Enabled)) return;
        shown = background;
        passing.ForEach(static old => old.Thing.Object.Destroy());
        passing.Clear();
        background.BackgroundSprite?.UpdateEngineWrapMode(repeats: true);
        sky.Sprite = background.BackgroundSprite?.EngineSprite;
        sky.Material = scroller;
        sky.Enabled = sky.Sprite != null;
        if (background.OrbitAnimation is { } orbit) Add(orbit, background.OrbitAnchorAlignment);
        Add(background.FarObjectSpriteIds, speed: 1.5f, height: 0.72f, from: 0.2f);
        Add(background.MediumObjectSpriteIds, speed: 5, height: 0.3f, from: 0.45f);
        Add(background.CloseObjectSpriteIds, speed: 12, height: 0.1f, from: 0.8f);
    }

    /// <summary>Lets everything glide to a place that is measured from where it was at first.</summary>
    public void GlideTo(Vector2 place, double seconds) => Tweens.Current.Animate(this, "glide", () => glided, to =>
    {
        var way = to - glided;
        glided = to;
        skyTraveled -= way.X;
        skyRisen += way.Y;
        foreach (var one in passing) one.Place += way;
    }, place, seconds).With(Ease.QuadInOut);

    /// <summary>Without a picture the sky would be a white area, so it is hidden until it has one.</summary>
    protected override void OnCreated() => sky.Enabled = sky.Sprite != null;

    protected override void OnFrame()
    {
        // The sky moves by whole pixels. Stars that lie between two of them flicker.
        skyTraveled += SkySpeed * Clock.Current.Delta;
        if (sky.Sprite is { } picture)
            scroller.Set("_MainTex", new Vector4((float)(Math.Floor(skyTraveled) % picture.Width / picture.Width),
                (float)(Math.Floor(skyRisen) % picture.Height / picture.Height), 0, 0));
        var scale = 1 - DrawnTogether * Math.Clamp(Farness, 0, 1);
        foreach (var one in passing)
        {
            var edge = (Object.Size + one.Thing.Object.Size) / 2 / (1 - DrawnTogether);
            var x = one.Place.X - one.Speed * (float)Clock.Current.Delta;
            one.Place = new(WrapAround(x, edge.X), WrapAround(one.Place.Y, edge.Y));
            one.Thing.Object.AnchoredPosition = one.Place * scale;
        }
    }

    /// <summary>What leaves the view comes in again on its other side.</summary>
    private static float WrapAround(float place, float edge)
    {
        if (place < -edge) return edge;
        return place > edge ? -edge : place;
    }

    /// <summary>An orbiting object stays where it is.</summary>
    private void Add(QVAnimation orbit, OrbitAnchorAlignment side)
    {
        var image = NewImage("Orbit");
        AnimationManager.AddAnimationToObject(image.Object, orbit, nativeSize: true).Loops = true;
        var name = side.ToString();
        var direction = new Vector2(Towards("Right", "Left"), Towards("Top", "Bottom"));
        passing.Add(new(image, Speed: 0) { Place = direction * OrbitReach * Object.Size });

        int Towards(string end, string other)
        {
            if (name.Contains(end, StringComparison.Ordinal)) return 1;
            return name.Contains(other, StringComparison.Ordinal) ? -1 : 0;
        }
    }

    /// <summary>Spreads a layer's things over the view at some height.</summary>
    /// <param name="height">As a share of the view, from its lower edge.</param>
    /// <param name="from">The place of the first one, as a share of the width.</param>
    private void Add(List<int> sprites, float speed, float height, float from)
    {
        for (var i = 0; i < sprites.Count; i++)
        {
            if (Designs.Find<SpriteDesign>(sprites[i])?.EngineSprite is not { } sprite) continue;
            var image = NewImage(sprite.Name);
            image.Sprite = sprite;
            image.Object.SetNaturalSize();
            var place = new Vector2((from + i * 0.37f - 0.5f) * Object.Width, (height - 0.5f) * Object.Height);
            image.Object.AnchoredPosition = place;
            passing.Add(new(image, speed) { Place = place });
        }
    }

    private Image NewImage(string name)
    {
        var image = new SceneObject(name, Object).Add<Image>();
        image.Material = passingLook;
        image.CatchesPointer = false;
        return image;
    }
}
