using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Extends a painting for the whole window where the window is taller or wider: below and at the sides with its
/// outermost pixels, above with its sky or wall.
/// </summary>
public sealed class StageEdges : Component
{
    /// <summary>In units: farther than any window reaches.</summary>
    private const int Reach = 3000;

    /// <summary>
    /// The height of the sky in each painting, where nothing else stands, and how often it is mirrored upwards, so that
    /// no seam is seen.
    /// </summary>
    private const int Sky = 100, Skies = 12;

    /// <summary>Pixels left out at both sides, where a wall may have a joint.</summary>
    private const int Joint = 3;

    /// <summary>Other paintings stand beside this one, so it needs no sides.</summary>
    public bool isInRow;

    private Sprite? shown;

    protected override void OnFrame()
    {
        var picture = Get<Image>()!.Sprite;
        if (picture == shown) return;
        shown = picture;
        Object.DestroyChildren();
        if (picture is not { Texture: not null }) return;
        for (var i = 0; i < Skies; i++)
        {
            var sky = Add(picture, Vector2.UnitY, pixels: Sky, length: Sky, distance: i * Sky);
            sky.FlipY = i % 2 == 0;
        }
        Add(picture, -Vector2.UnitY, pixels: 1, length: Reach);
        if (isInRow) return;
        Add(picture, -Vector2.UnitX, pixels: 1, length: Reach);
        Add(picture, Vector2.UnitX, pixels: 1, length: Reach);
    }

    /// <param name="side">Its direction from the middle, y upwards.</param>
    /// <param name="pixels">How much of the painting it shows.</param>
    private Image Add(Sprite picture, Vector2 side, int pixels, float length, float distance = 0)
    {
        var isBeside = side.X != 0;
        var x = picture.X;
        if (side.X > 0) x += picture.Width - pixels - Joint;
        else if (isBeside) x += Joint;
        var edge = new SceneObject("edge", Object).Add<Image>();
        edge.CatchesPointer = false;
        edge.Sprite = new Sprite
        {
            Texture = picture.Texture,
            X = x,
            Y = picture.Y + (side.Y < 0 ? picture.Height - pixels : 0),
            Width = isBeside ? pixels : picture.Width,
            Height = isBeside ? picture.Height : pixels,
        };
        var place = edge.Object;
        place.AnchorMin = new Vector2(side.X > 0 ? 1 : 0, side.Y > 0 ? 1 : 0);
        place.AnchorMax = new Vector2(side.X < 0 ? 0 : 1, side.Y < 0 ? 0 : 1);
        place.Pivot = new Vector2(0.5f, 0.5f) - side / 2;
        place.SizeDelta = isBeside ? new Vector2(length, 0) : new Vector2(0, length);
        place.AnchoredPosition = side * distance;
        return edge;
    }
}
