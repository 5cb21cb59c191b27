/*
 * Turns one person's letters and tones into a small figure of 14 by 21 cells. Figure lays body,
 * legs and head on one canvas, looking up each letter with InkOf, and outlines the result; Parts
 * cuts it into three sprites. FigurePainter takes the same body rows and ToneOf for its finer
 * figures. Look starts out equal to Name, but a copy made using "with" keeps the old Look.
 */
using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>One person: a head of its own, and the colours of skin, hair, clothes and trimmings.</summary>
public sealed record CrewMember(string Name, string[] Head, Tone Skin, Tone Hair, Tone Cloth, Tone Legs, Tone Trim,
    string[]? Body = null)
{
    public const int Width = 14, HeadHeight = 11, BodyHeight = 5, LegHeight = 5;

    public static readonly string[] Rest =
    [
        "..uUUUUUUl..", ".suUUUUUUlS.", ".SuUUUUUUlS.", ".SuUUUUUUlS.", "..tAAAAAAA.."
    ];

    public static readonly (string Name, bool Action)[] Poses = [("standard", false), ("action", true)];

    /// <summary>
    /// Only columns 9 to 11 of Reach are used: the engineer's row 2 becomes .SuUWUUUUlSS, with the
    /// arm held out.
    /// </summary>
    private static readonly string[]
        Reach = ["..uUUUUUUl..", ".suUUUUUUlll", ".SuUUUUUUlSS", ".SuUUUUUU...", "..tAAAAAAA.."],
        Stand = ["...tTTTTT...", "...tT..tT...", "...tT..tT...", "...FFf.FFf.."],
        Step = ["...tTTTTT...", "..tT...tTT..", ".tT.....tT..", ".FFf....FFf."];

    /// <summary>The name of the portrait that the figure is modelled on.</summary>
    public string Look { get; init; } = Name;

    /// <summary>The whole figure is outlined at once and then cut, so that the parts join without a seam.</summary>
    public (Canvas Head, Canvas Body, Canvas Legs) Parts(bool action)
    {
        var figure = Figure(action);
        return (figure.Crop(0, 0, Width, HeadHeight), figure.Crop(0, HeadHeight, Width, BodyHeight),
            figure.Crop(0, HeadHeight + BodyHeight, Width, LegHeight));
    }

    public Canvas Figure(bool action)
    {
        // The copy matters: the action pose overwrites rows, and without it would change Rest for
        // everyone.
        var body = (Body ?? Rest).ToArray();
        if (action)
            for (int row = 0; row < body.Length; row++)
                body[row] = body[row][..9] + Reach[row][9..];
        // The head is placed by its last row: eight rows start at 11 - 8 = 3 and end just above
        // the body.
        return new Canvas(Width, HeadHeight + BodyHeight + LegHeight)
            .Pattern(1, HeadHeight, body, InkOf).Pattern(1, HeadHeight + BodyHeight, action ? Step : Stand, InkOf)
            .Pattern(1, HeadHeight - Head.Length, action ? Blink(Head) : Head, InkOf).Outline(Pitch);
    }

    /// <summary>
    /// Only S, H and U give a shaded tone; another letter gives one ink three times and so comes
    /// out flat.
    /// </summary>
    public Tone ToneOf(char letter) => letter switch
    {
        'S' => Skin,
        'H' => Hair,
        'U' => Cloth,
        _ => new(InkOf(letter), InkOf(letter), InkOf(letter))
    };

    /// <summary>
    /// Only the first row with an E turns to skin, and a second one stays. Without an E, as for the
    /// soldier, the index is -1 and no row changes.
    /// </summary>
    private static string[] Blink(string[] head)
    {
        int first = Array.FindIndex(head, row => row.Contains('E'));
        return [.. head.Select((row, at) => at == first ? row.Replace('E', 'S') : row)];
    }

    /// <summary>
    /// Case matters: L is light skin, l is light cloth. A letter not listed is clear, so a mistyped
    /// one leaves a hole without any error.
    /// </summary>
    private Ink InkOf(char letter) => letter switch
    {
        'S' => Skin.Base,
        's' => Skin.Dark,
        'L' => Skin.Light,
        'H' => Hair.Base,
        'h' => Hair.Dark,
        'G' => Hair.Light,
        'U' => Cloth.Base,
        'u' => Cloth.Dark,
        'l' => Cloth.Light,
        'T' => Legs.Base,
        't' => Legs.Dark,
        'F' => Coal,
        'f' => Ash,
        'A' => Trim.Base,
        'a' => Trim.Dark,
        'i' => Trim.Light,
        'E' => Pitch,
        'W' => White,
        'C' => Cyan,
        'R' => Red,
        _ => Ink.Clear,
    };
}
