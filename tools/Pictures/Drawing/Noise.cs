namespace Quorvane.Pictures;

/// <summary>
/// Soft hills between 0 and 1 that repeat after a number of cells, so that a picture made of them can be tiled.
/// </summary>
public sealed class Noise(int seed)
{
    public double At(double x, double y, int cells)
    {
        double sum = 0, weight = 0.5;
        for (int octave = 0; octave < 4; octave++, x *= 2, y *= 2, cells *= 2, weight /= 2)
            sum += Smooth(x, y, cells) * weight;
        return sum / 0.9375;
    }

    /// <summary>A fixed number between 0 and 1 for a place.</summary>
    public double Dot(int x, int y)
    {
        uint mixed = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        return (mixed ^ mixed >> 16) / (double)uint.MaxValue;
    }

    private double Smooth(double x, double y, int cells)
    {
        int left = (int)Math.Floor(x), top = (int)Math.Floor(y);
        double dx = x - left, dy = y - top;
        dx = dx * dx * (3 - 2 * dx);
        dy = dy * dy * (3 - 2 * dy);
        double Corner(int cx, int cy) => Dot((cx % cells + cells) % cells, (cy % cells + cells) % cells + cells * 1000);
        double upper = Corner(left, top) * (1 - dx) + Corner(left + 1, top) * dx;
        double lower = Corner(left, top + 1) * (1 - dx) + Corner(left + 1, top + 1) * dx;
        return upper * (1 - dy) + lower * dy;
    }
}
