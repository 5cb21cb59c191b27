/*
 * Provides the functions that formulas can call by name. FormulaParser looks a name up in the
 * table and checks the number of arguments while reading. The resulting Call node then runs the
 * worker at each evaluation, so workers can index their values without checking.
 */
using System.Collections.Frozen;

namespace Quorvane.Game;

/// <summary>A function that formulas can call, with the minimum and maximum number of its arguments.</summary>
internal sealed record FormulaFunction(int MinArguments, int MaxArguments, FormulaFunction.Worker Work)
{
    public delegate double Worker(ReadOnlySpan<double> values);

    /// <summary>
    /// Also bounds the stack space of a call, which holds its values there: 32 doubles are 256
    /// bytes.
    /// </summary>
    private const int Many = 32;

    /// <summary>
    /// Keys are lowercase and the lookup is case-sensitive. Halves round to the even neighbour, so
    /// round(2.5) is 2; mod keeps the sign of its first value, so mod(-7, 3) is -1. With crossed
    /// limits clamp gives the upper one: clamp(5, 10, 2) is 2. Each evaluation draws a new random
    /// number.
    /// </summary>
    public static readonly FrozenDictionary<string, FormulaFunction> All = new Dictionary<string, FormulaFunction>
    {
        ["sqrt"] = new(1, 1, static a => Math.Sqrt(a[0])),
        ["exp"] = new(1, 1, static a => Math.Exp(a[0])),
        ["floor"] = new(1, 1, static a => Math.Floor(a[0])),
        ["ceiling"] = new(1, 1, static a => Math.Ceiling(a[0])),
        ["round"] = new(1, 1, static a => Math.Round(a[0])),
        ["min"] = new(1, Many, static a => Best(a, static (x, y) => Math.Min(x, y))),
        ["max"] = new(1, Many, static a => Best(a, static (x, y) => Math.Max(x, y))),
        ["ln"] = new(1, 1, static a => Math.Log(a[0])),
        ["log10"] = new(1, 1, static a => Math.Log10(a[0])),
        ["pow"] = new(2, 2, static a => Math.Pow(a[0], a[1])),
        ["mod"] = new(2, 2, static a => a[0] % a[1]),
        ["lerp"] = new(3, 3, static a => a[0] + (a[1] - a[0]) * Math.Clamp(a[2], 0, 1)),
        ["inverselerp"] = new(3, 3, static a => a[0] == a[1] ? 0 : Math.Clamp((a[2] - a[0]) / (a[1] - a[0]), 0, 1)),
        ["random"] = new(0, 2, static a => a.Length == 2
            ? a[0] + (a[1] - a[0]) * Random.Shared.NextDouble()
            : Random.Shared.NextDouble() * (a.Length == 1 ? a[0] : 1)),
        ["clamp"] = new(3, 3, static a => Math.Min(Math.Max(a[0], a[1]), a[2])),
        ["clamp01"] = new(1, 1, static a => Math.Clamp(a[0], 0, 1)),
    }.ToFrozenDictionary();

    /// <summary>
    /// Needs at least one value, which the minimum of 1 for "min" and "max" ensures.
    /// </summary>
    private static double Best(ReadOnlySpan<double> values, Func<double, double, double> better)
    {
        var best = values[0];
        foreach (var value in values[1..]) best = better(best, value);
        return best;
    }
}
