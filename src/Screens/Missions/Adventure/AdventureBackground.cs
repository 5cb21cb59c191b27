using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The place, painted again and again beside itself: it runs by while the crew goes on.</summary>
public sealed class AdventureBackground : Component
{
    private const float UnitsPerSecond = 240;

    private float gone;

    public List<Image> pictures = [];

    /// <summary>0 stands still.</summary>
    [NotCopied] public float Speed { get; set; }

    public void Show(SpriteDesign? sprite)
    {
        foreach (var picture in pictures) picture.SetImageSprite(sprite);
        Place();
    }

    protected override void OnFrame()
    {
        if (Speed == 0) return;
        gone += (float)Clock.Current.Delta * UnitsPerSecond * Speed;
        Place();
    }

    private void Place()
    {
        var width = Math.Max(1, pictures[0].Object.Width);
        for (var i = 0; i < pictures.Count; i++) pictures[i].Object.AnchoredPosition = pictures[i].Object.AnchoredPosition with { X = (i - pictures.Count / 2) * width - gone % width };
    }
}
