using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

internal static class ColorText
{
    /// <summary>Reads "255,128,0". Without three parts a colour is clear; a part that isn't a number is 0.</summary>
    public static Color Read(string text) =>
        text.Split(',') is [var red, var green, var blue] ? new Color(Part(red), Part(green), Part(blue)) : Color.Clear;

    private static float Part(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var part) ? part / 255f : 0;
}
