using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A row of bars that a template asks for: one at its own place, and the given number to the left of it.
/// </summary>
public sealed class RoomHealthBar : Component
{
    private bool isMade;

    public int numberOfBars;
    public int barWidth;
    public int barHeight;
    public int barSpacing;
    public SortingLayer sortingLayerName { get; set; }
    public Sprite? barSprite;

    public void UpdateBars()
    {
        Object.DestroyChildren();
        for (var i = 0; i <= numberOfBars; i++)
        {
            var bar = new SceneObject($"{Object.Name}-Bar{i}", Object)
            {
                Size = new(barWidth, barHeight), LocalPosition = new Vector3(-i * (barWidth + barSpacing), 0, 0)
            };
            var image = bar.Add<Image>();
            image.Sprite = barSprite;
            image.Kind = ImageKind.Sliced;
            image.SortingLayer = sortingLayerName;
        }
    }

    protected override void OnEnabled()
    {
        if (isMade) return;
        isMade = true;
        UpdateBars();
    }
}
