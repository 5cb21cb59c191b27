using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>A coat of small blocks over its rectangle, which can be taken off one by one.</summary>
public sealed class ScratchCover : Graphic
{
    public const int BlockSize = 4;

    private bool[,] isGone = new bool[0, 0];

    public int Columns => isGone.GetLength(0);
    public int Rows => isGone.GetLength(1);

    /// <summary>Whole blocks only; what is left over at the far sides stays bare.</summary>
    public void Cover(Vector2 size)
    {
        isGone = new bool[(int)(size.X / BlockSize), (int)(size.Y / BlockSize)];
        Redraw();
    }

    public bool Has(int column, int row) => column >= 0 && row >= 0 && column < Columns && row < Rows;

    public bool IsGone(int column, int row) => isGone[column, row];

    public void TakeOff(int column, int row)
    {
        if (isGone[column, row]) return;
        isGone[column, row] = true;
        Redraw();
    }

    public override Vector2 NaturalSize(float width) => default;

    /// <summary>Neighbours in a row are drawn as one.</summary>
    protected override void Build(QuadList quads, Rect place, float pixelsPerUnit)
    {
        for (var row = 0; row < Rows; row++)
        {
            for (int first = 0, column = 0; column <= Columns; column++)
            {
                if (column < Columns && !isGone[column, row]) continue;
                if (column > first)
                {
                    var stripe = new Rect(place.X + first * BlockSize, place.Y + row * BlockSize,
                        (column - first) * BlockSize, BlockSize);
                    quads.Add(texture: null, stripe, source: default, Color32.White);
                }
                first = column + 1;
            }
        }
    }
}
