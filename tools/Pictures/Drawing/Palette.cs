namespace Quorvane.Pictures;

/// <summary>The colours that every picture shares. Patterns name them by the letter given beside each.</summary>
public static class Palette
{
    public static readonly Ink
        Pitch = Ink.Parse("#0b1020"), Navy = Ink.Parse("#141c33"), Dusk = Ink.Parse("#1f2b4d"),
        Hull = Ink.Parse("#2f4468"), Steel = Ink.Parse("#4a6a94"), Plate = Ink.Parse("#7d9cc0"),
        Frost = Ink.Parse("#c3d6ea"), White = Ink.Parse("#f6fbff"),
        Deep = Ink.Parse("#14608a"), Cyan = Ink.Parse("#29c7e8"), Ice = Ink.Parse("#a8f2ff"),
        Rust = Ink.Parse("#9a4a1c"), Orange = Ink.Parse("#ee7f2d"), Amber = Ink.Parse("#ffb830"),
        Straw = Ink.Parse("#ffe896"), Moss = Ink.Parse("#1d6b50"), Green = Ink.Parse("#46d07a"),
        Mint = Ink.Parse("#b8f7a8"), Wine = Ink.Parse("#86243f"), Red = Ink.Parse("#e5484d"),
        Rose = Ink.Parse("#ff9d8c"), Plum = Ink.Parse("#4b3596"), Violet = Ink.Parse("#9b6bff"),
        Lilac = Ink.Parse("#d6c0ff"), Bark = Ink.Parse("#4a2b33"), Umber = Ink.Parse("#80492f"),
        Clay = Ink.Parse("#bd764b"), Skin = Ink.Parse("#eda97a"), Peach = Ink.Parse("#ffdcb4"),
        Coal = Ink.Parse("#343b4a"), Ash = Ink.Parse("#5f6879"), Silver = Ink.Parse("#9ba5b6");

    /// <summary>
    /// Surfaces of panels, between the tones above: a title's band, cards, the chosen card, the ground behind pictures.
    /// </summary>
    public static readonly Ink
        Band = Ink.Parse("#26365c"), Card = Ink.Parse("#1b2645"), Chosen = Ink.Parse("#1d4463"),
            Stage = Ink.Parse("#0f1730"), Abyss = Ink.Parse("#060a14");

    public static readonly Tone
        Space = new(Pitch, Navy, Dusk), Night = new(Navy, Dusk, Hull), Iron = new(Dusk, Hull, Steel),
        Metal = new(Hull, Steel, Plate), Bright = new(Steel, Plate, Frost), Snow = new(Plate, Frost, White),
        Blue = new(Deep, Cyan, Ice), Gold = new(Orange, Amber, Straw), Fire = new(Rust, Orange, Amber),
        Life = new(Moss, Green, Mint), Blood = new(Wine, Red, Rose), Magic = new(Plum, Violet, Lilac),
        Wood = new(Bark, Umber, Clay), Flesh = new(Clay, Skin, Peach), Tan = new(Umber, Clay, Skin),
        Stone = new(Coal, Ash, Silver);

    private const string Letters = "0123456789" + "abcdefghijklmnopqrstuv";

    private static readonly Ink[] Inks =
    [
        Pitch, Navy, Dusk, Hull, Steel, Plate, Frost, White, Deep, Cyan,
        Ice, Rust, Orange, Amber, Straw, Moss, Green, Mint, Wine, Red, Rose,
        Plum, Violet, Lilac, Bark, Umber, Clay, Skin, Peach, Coal, Ash, Silver,
    ];

    /// <summary>A dot or a space is see-through.</summary>
    public static Ink Letter(char letter) =>
        letter is '.' or ' ' ? Ink.Clear
        : Letters.IndexOf(letter) is >= 0 and var at ? Inks[at]
        : throw new ArgumentException($"No colour is called '{letter}'.");
}
