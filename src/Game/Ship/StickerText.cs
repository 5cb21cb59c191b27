using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Stickers as "12@-3.5-20-1|7@10--20": the item's design, its place and its size.</summary>
public static class StickerText
{
    /// <summary>Never an exponent: its minus would be taken for the one between numbers.</summary>
    private const string Plain = "0.#########";

    public static string Write(IEnumerable<QVSticker> stickers) => string.Join('|', stickers.Select(static sticker =>
        $"{sticker.itemDesignId.ToString(CultureInfo.InvariantCulture)}@{Number(sticker.xPos)}-{Number(sticker.yPos)}-{Number(sticker.Scale)}"));

    /// <summary>Whether all of it can be read. Nothing is logged, or strangers could fill the log.</summary>
    public static bool CanRead(string text) => Array.TrueForAll(Pieces(text), static piece => ReadOne(piece) != null);

    /// <summary>One that can't be read is left out, and the ship keeps the others.</summary>
    public static List<QVSticker> Read(string text)
    {
        var stickers = new List<QVSticker>();
        foreach (var piece in Pieces(text))
        {
            if (ReadOne(piece) is { } sticker) stickers.Add(sticker);
            else Log.Warning($"The sticker \"{piece}\" can't be read; the hull does without it.");
        }
        return stickers;
    }

    private static string[] Pieces(string text) =>
        text.Replace(" ", "", StringComparison.Ordinal).Split('|', StringSplitOptions.RemoveEmptyEntries);

    private static QVSticker? ReadOne(string piece)
    {
        var at = piece.IndexOf('@', StringComparison.Ordinal);
        if (at < 0 || !XmlValues.Read(piece[..at], out int design)) return null;
        // Numbers are separated by a minus. One at the start, or after another minus, belongs to the number.
        var rest = piece.AsSpan(at + 1);
        Span<float> numbers = [0, 0, 1];
        var count = 0;
        while (rest.Length > 0 && count < numbers.Length)
        {
            var end = rest[1..].IndexOf('-') + 1;
            if (end == 0) end = rest.Length;
            if (!XmlValues.Read(rest[..end].ToString(), out numbers[count])) return null;
            count++;
            rest = end < rest.Length ? rest[(end + 1)..] : [];
        }
        return count < 2 || rest.Length > 0 || !float.IsFinite(numbers[0] + numbers[1] + numbers[2]) ? null
            : new QVSticker { itemDesignId = design, xPos = numbers[0], yPos = numbers[1], Scale = numbers[2] };
    }

    private static string Number(float value) =>
        BattleMath.ToDecimal(value).ToString(Plain, CultureInfo.InvariantCulture);
}
