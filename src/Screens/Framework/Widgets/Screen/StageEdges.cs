using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A painting for the whole window goes on with its outermost pixels where the window is taller or wider than it.</summary>
public sealed class StageEdges : Component
{
    /// <summary>In units: farther than any window reaches.</summary>
    private const int Reach = 3000;

    /// <summary>Pixels: a wall may have a joint at its very end.</summary>
    private const int Joint = 3;

    /// <summary>Others stand beside it: it only goes on above and below.</summary>
    public bool isInRow { get; set; }

    private Sprite? shown;

    protected override void OnFrame()
    {
        var picture = Get<Image>()!.Sprite;
        if (picture == shown) return;
        shown = picture;
        Object.DestroyChildren();
        if (picture is not { Texture: not null }) return;
        Add(picture, Vector2.UnitY);
        Add(picture, -Vector2.UnitY);
        if (isInRow) return;
        Add(picture, -Vector2.UnitX);
        Add(picture, Vector2.UnitX);
    }

    /// <param name="side">Where it lies from the middle, y upwards.</param>
    private void Add(Sprite picture, Vector2 side)
    {
        var isBeside = side.X != 0;
        var edge = new SceneObject("edge", Object);
        edge.Add<Image>().Sprite = new Sprite
        {
            Texture = picture.Texture,
            X = picture.X + (side.X > 0 ? picture.Width - 1 - Joint : isBeside ? Joint : 0),
            Y = picture.Y + (side.Y < 0 ? picture.Height - 1 : 0),
            Width = isBeside ? 1 : picture.Width,
            Height = isBeside ? picture.Height : 1,
        };
        edge.Get<Image>()!.CatchesPointer = false;
        edge.AnchorMin = new Vector2(side.X > 0 ? 1 : 0, side.Y > 0 ? 1 : 0);
        edge.AnchorMax = new Vector2(side.X < 0 ? 0 : 1, side.Y < 0 ? 0 : 1);
        edge.Pivot = new Vector2(0.5f, 0.5f) - side / 2;
        edge.SizeDelta = isBeside ? new Vector2(Reach, 0) : new Vector2(0, Reach);
    }
}
