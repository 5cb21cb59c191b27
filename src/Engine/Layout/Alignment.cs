namespace Quorvane.Engine;

/// <summary>
/// Where things are placed in the space they are given. The order matters: three to a row, from the upper left.
/// </summary>
public enum Alignment
{
    UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight,
}

internal static class Alignments
{
    /// <summary>0 on the left, 0.5 in the middle, 1 on the right.</summary>
    public static float Across(this Alignment align) => (int)align % 3 / 2f;

    /// <summary>0 at the top, 0.5 in the middle, 1 at the bottom.</summary>
    public static float Down(this Alignment align) => (int)align / 3 / 2f;
}
