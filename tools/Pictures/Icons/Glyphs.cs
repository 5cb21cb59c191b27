namespace Quorvane.Pictures;

/// <summary>Every sign of the game, by name.</summary>
public static partial class Glyphs
{
    public static readonly IReadOnlyDictionary<string, Action<Glyph>> All =
        new[] { Signs, People, Goods, Tools }.SelectMany(set => set).ToDictionary(pair => pair.Key, pair => pair.Value);
}
