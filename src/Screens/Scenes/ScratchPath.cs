namespace Quorvane.Screens;

/// <summary>
/// How a card scratches itself: diagonals to and fro, up to the far corner and back, each of random length.
/// </summary>
internal sealed class ScratchPath
{
    private readonly Random random;

    /// <summary>The first and the last row and column that it reaches.</summary>
    private readonly int min, max;

    /// <summary>The diagonals with which it begins and turns back.</summary>
    private readonly int start, end;

    /// <summary>The current diagonal, and where it ends on either side.</summary>
    private int range, low, high;

    private int row, column;

    /// <summary>It goes back along every second diagonal.</summary>
    private bool returning;

    public ScratchPath(int size, Random random)
    {
        this.random = random;
        var quarter = (int)Math.Max(1, size * 0.25);
        min = random.Next(0, quarter);
        max = random.Next(size - quarter, size);
        start = random.Next(min, min + quarter);
        end = random.Next(max - quarter, max + 1);
    }

    public IEnumerable<(int Column, int Row)> Blocks()
    {
        range = start;
        Draw();
        row = range;
        column = low;
        while (range <= end)
        {
            yield return Place;
            Step(rangeChange: 1);
        }
        Draw();
        range = end;
        if (returning)
        {
            row = Math.Max(min, row + 1);
            column = end;
        }
        else
        {
            row = end;
            column = Math.Min(max, column + 1);
        }
        while (range >= start)
        {
            yield return Place;
            Step(rangeChange: -1);
        }
    }

    private (int Column, int Row) Place => (Math.Clamp(column, min, max), Math.Clamp(row, min, max));

    private void Draw() => (low, high) = (random.Next(min, start + 1), random.Next(end, max + 1));

    private void Step(int rangeChange)
    {
        if (!returning && row > low && column < high)
        {
            row--;
            column++;
        }
        else if (returning && row < high && column > low)
        {
            row++;
            column--;
        }
        else
        {
            if (returning) row++;
            else column++;
            returning = !returning;
            range += rangeChange;
            Draw();
        }
    }
}
