using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A bar with one segment per point. Too many points make it a plain one.</summary>
public sealed class DivisionBarUI : Component
{
    private const int MaxSegments = 20;

    public Image ground = null!;
    public Image bar = null!;
    public SceneObject cuts = null!;

    /// <summary>-1 until it is set.</summary>
    private int max = -1;

    public Color Color { get => bar.Color; set => bar.Color = value; }

    public int MaxPoint
    {
        get => max;
        set
        {
            if (max == value) return;
            max = value;
            Divide();
        }
    }

    /// <summary>May be less than a whole segment.</summary>
    public double Points { get; private set; }

    public void Show(double points)
    {
        Points = points;
        bar.Fill = max > 0 ? (float)(points / max) : 0;
    }

    private void Divide()
    {
        cuts.DestroyChildren();
        if (max > MaxSegments) return;

        for (var i = 1; i < max; i++)
        {
            var cut = new SceneObject("Cut", cuts).Add<Image>();
            cut.Sprite = Sprites.Current.Find("white");
            cut.Color = Color.Of(20, 28, 51);
            cut.CatchesPointer = false;
            cut.Object.SetAnchors(new((float)i / max, 0), new((float)i / max, 1));
            cut.Object.SizeDelta = new Vector2(1, 0);
        }
    }
}
