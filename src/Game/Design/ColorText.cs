using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

internal static class ColorText
{
    /// <summary>Reads a colour such as "255,128,0". A text that isn't made of three numbers is a clear one.</summary>
    public static Color Read(string text) =>
        text.Split(',') is [var red, var green, var blue] ? new Color(Part(red), Part(green), Part(blue)) : Color.Clear;

    private static float Part(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var part) ? part / 255f : 0;
}
