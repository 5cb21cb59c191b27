/*
 * Holds the ship plans as data: Plans joins the yard ships, three steel ones rebuilt in other
 * colours, and the starbases. Shapes are measured in cells, with y running down, and are put
 * together from the small builders at the end, joined by + and cut by - or &. Decks and Tall turn
 * strings of digits into masks. The hull must cover each cell of the mask that is not 0, which
 * ShipPlan.Check tests when the exterior is painted. The lists are properties, so each read builds
 * them again, and Rebuild reads Hulls once for each ship it alters.
 */
using static Quorvane.Pictures.Palette;
using static Quorvane.Pictures.Shape;

namespace Quorvane.Pictures;

/// <summary>
/// The plans of three peoples: angular steel ships, round coral
/// ships, and instruments of cut glass. Each deck is two cells high.
/// </summary>
public static class Shipyard
{
    /// <summary>
    /// The tones run dark, base, light. Single ships replace Hull or Trim by with, which copies the
    /// record and leaves the shared style as it is, so a new trim here reaches only the ships that
    /// do not name their own. People goes into the path and keys of the sheets, and Skin picks
    /// seams, windows and cockpit.
    /// </summary>
    private static readonly ShipStyle
        SteelStyle = new("steel", Metal, Fire, Blue, Cyan, Blue, ShipSkin.Plates),
        CoralStyle = new("coral", new(Plum.Toward(Navy, 40), Plum.Toward(Steel, 50), Violet.Toward(Plate, 60)), Life,
            Gold, Mint, Life, ShipSkin.Scales),
        GlassStyle = new("glass", new(Plum.Toward(Plate, 45), Lilac.Toward(Plate, 40), Lilac.Toward(White, 60)), Snow,
            Blue, Straw, Magic, ShipSkin.Facets);

    /// <summary>
    /// People and Name together form the path of a sheet, so the pair must be unique. "1" may stand
    /// for a steel, a coral and a glass ship, but rebuilt ships and stations are all steel and need
    /// names of their own.
    /// </summary>
    public static IEnumerable<ShipPlan> Plans => [.. Hulls, .. Rebuilt, .. Stations];

    /// <summary>Yard ships in other hands: another coat, and what their names promise.</summary>
    private static IEnumerable<ShipPlan> Rebuilt =>
    [
        Rebuild("2", "kingfisher", new(Deep.Toward(Navy, 35), Deep.Toward(Plate, 25), Cyan.Toward(Plate, 30)), Fire,
            Poly(11.4, 5.6, 14, 6.1, 14, 6.4, 10.6, 6.4) + Poly(4, 0.8, 3, 0, 4.4, 0, 6, 0.8)),
        Rebuild("3", "magpie", new(Pitch.Toward(Coal, 55), Coal, Ash), Snow,
            Poly(0.9, 7.6, 0, 9.6, 1.8, 9.6, 3, 8.6) + Mast(7, 0.2, 0.6)),
        Rebuild("4", "shrike", new(Coal.Toward(Wine, 25), Ash.Toward(Wine, 25), Silver), Blood,
            Poly(5, 0.8, 4.6, 0, 5.8, 0.8) + Poly(7, 0.8, 6.6, 0, 7.8, 0.8) + Poly(9, 0.8, 8.6, 0, 9.8, 0.8)
            + Poly(14, 4.4, 14.6, 3, 15, 4.8)),
    ];

    /// <summary>
    /// The copy keeps mask, hull, canopy and engines, so the rooms fit as before. The added shape
    /// joins the wings, which NozzleLeft probes together with the hull: a piece to the left of an
    /// engine, at its height, also moves that nozzle and its flame.
    /// </summary>
    private static ShipPlan Rebuild(string name, string called, Tone hull, Tone trim, Shape more)
    {
        // The name alone would not do, since all three peoples have ships 1 to 5. First throws if
        // no steel ship bears the name, so renaming 2, 3 or 4 in Hulls breaks the whole list.
        var plan = Hulls.First(each => each.Name == name && each.Style.People == "steel");
        return plan with
        {
            Name = called,
            Style = plan.Style with { Hull = hull, Trim = trim },
            Wings = plan.Wings + more
        };
    }

    /// <summary>Starbases stay where they are, so they have no engines.</summary>
    private static IEnumerable<ShipPlan> Stations =>
    [
        new("satellite", SteelStyle with { Hull = Gold, Trim = Blue }, Tall(12, "000011110000", "000011110000"),
            Poly(4.3, 1.4, 7.7, 1.4, 8.5, 2.2, 8.5, 5.8, 7.7, 6.6, 4.3, 6.6, 3.5, 5.8, 3.5, 2.2),
            SolarPanels(0.1) + SolarPanels(8.9) + Box(3, 3.9, 6, 0.3) + (Oval(4.4, -0.8, 3.2, 2) - Box(4, -1, 4, 1))
            + Mast(6, 0.2, 1.4) + Mast(5, 6.4, 1.2), Oval(6.1, 2.2, 1, 1), []),
        Station("harbour", Gold, FirstStation, FirstDecks, Dock(17) + Mast(6, 0, 0.8) + Mast(8.4, 0.2, 0.6),
            FirstCanopy),
        Station("citadel", Blood, FirstStation, FirstDecks, Dock(17) + Mast(6, 0, 0.8) + Mast(8.4, 0.2, 0.6)
            + Poly(13, 3, 15.6, 1.4, 15.4, 4.4) + Poly(2.9, 3, 0.6, 1.4, 1.6, 5) + Poly(0.9, 9, 0, 11.6, 3, 11)
            + Poly(15, 11, 18, 11.6, 17, 9), FirstCanopy),
        // Each keeps the cells of the one before: fleets have their rooms there.
        Station("bastion", Life, Poly(4.72, 0.72, 12.28, 0.72, 14.28, 2.72, 14.28, 3.72, 15.28, 4.72, 18.28, 4.72,
            18.28, 9.28, 16.28, 11.28, 2.72, 11.28, 0.72, 9.28, 0.72, 4.72),
            [
                "00000111111100000000", "00011111111111000000", "01111111111111111100", "01111111111111111100",
                "00022221111122110000"
            ],
            Dock(18) + Wall(5.1, 0.2, 9) + Wall(15.6, 4.2, 3), Window(8.8)),
        Station("stronghold", Magic, Poly(2.72, 0.72, 14.28, 0.72, 14.28, 2.72, 16.28, 2.72, 16.28, 4.72, 18.28, 4.72,
            18.28, 9.28, 16.28, 11.28, 2.72, 11.28, 0.72, 9.28, 0.72, 4.72, 1.72, 4.72, 1.72, 2.72, 2.72, 2.72),
            [
                "00011111111111000000", "00111111111111110000", "01111111111111111100", "01111111111111111100",
                "00022221111122110000"
            ],
            Dock(18) + Tower(0.5, 1.2) + Tower(14.5, 0.4) + Tower(16.4, 2.4) + Wall(3.3, 0.2, 14), Window(11.8)),
        Station("metropolis", Blue, Poly(2.72, 0.72, 16.28, 0.72, 16.28, 2.72, 18.28, 2.72, 18.28, 9.28, 16.28, 11.28,
            2.72, 11.28, 0.72, 9.28, 0.72, 2.72, 2.72, 2.72),
            [
                "00011111111111110000", "01111111111111111100", "01111111111111111100", "01111111111111111100",
                "00022221111122110000"
            ],
            Dock(18) + Box(0.9, 1.6, 1, 2) + Box(1.7, 0.8, 1.2, 2) + Mast(2.2, 0.1, 0.7) + Box(16, 0.4, 1, 3)
            + Box(17, 1.4, 1, 2) + Mast(17.4, 0.7, 0.7)
            + Box(4, 0.3, 1, 1) + Box(5.2, 0.1, 0.8, 1) + Mast(7.2, 0, 0.8) + Box(8, 0.4, 1.6, 1)
            + Oval(10.4, 0.1, 2, 1.6) + Box(13, 0.2, 0.8, 1) + Box(14, 0.4, 1, 1), Window(8.8) + Window(11.8)),
    ];

    /// <summary>
    /// Static fields are set from top to bottom. Stations stands above this array and can still use
    /// it because it is a property, which runs only when read; as a field with an initializer it
    /// would find null here.
    /// </summary>
    private static readonly string[] FirstDecks =
    [
        "00000111110000000000", "00011111111111000000", "00111111111111111000", "01111111111111111000",
        "00022221111122100000"
    ];

    /// <summary>
    /// Harbour and citadel share this outline, the decks above and the canopy, and differ in trim
    /// and in the pieces added to the wings. The outline keeps a small margin around the rooms: the
    /// upper deck begins at column 5 and row 1, the hull there at 4.7 and 0.75.
    /// </summary>
    private static readonly Shape
        FirstStation = Poly(4.7, 0.75, 10.3, 0.75, 14.3, 2.7, 14.3, 3.6, 17.3, 4.7, 17.3, 9.3, 15.3, 11.3, 2.7, 11.3,
            0.7, 9.3, 0.7, 6.7, 1.7, 4.7, 2.7, 2.7),
        FirstCanopy = Oval(10.4, 1.5, 1.7, 1.5);

    /// <summary>
    /// Five decks make 12 rows of 20 cells. The foot added here runs from 11.2, just inside the
    /// hull's lower edge, to the bottom of the picture at 12. With no engines there are no nozzles
    /// and no thrust frames; Flames would fail on the empty list, so ShipSheets tests its length
    /// first.
    /// </summary>
    private static ShipPlan Station(string name, Tone trim, Shape hull, string[] decks, Shape more, Shape canopy) =>
        new(name, SteelStyle with { Trim = trim }, Decks(20, decks), hull,
            more + Poly(6, 11.2, 7, 12, 11, 12, 12, 11.2), canopy, []);

    /// <summary>In the upper deck, where the row of portholes leaves room.</summary>
    private static Shape Window(double x) => Oval(x, 1.2, 1.4, 1.4);

    /// <summary>Two arms between which ships lie.</summary>
    private static Shape Dock(double x) =>
        Poly(x, 5, 19.8, 5, 19.8, 5.6, x + 1.4, 6, x + 1.4, 8, 19.8, 8.4, 19.8, 9, x, 9);

    /// <summary>A wall with a number of battlements.</summary>
    private static Shape Wall(double x, double top, int count)
    {
        // Battlements are 0.4 wide and start 0.8 apart, so this width ends flush with the last
        // one: for a count of 3 they stand at 0, 0.8 and 1.6, and the wall is 2.0 wide. It starts
        // 0.28 below their top while they are 0.4 tall, and the overlap leaves no gap.
        var wall = Box(x, top + 0.28, count * 0.8 - 0.4, 0.8);
        for (int i = 0; i < count; i++) wall += Box(x + i * 0.8, top, 0.4, 0.4);
        return wall;
    }

    /// <summary>
    /// Three battlements are 2.0 wide, so a shaft of 1.52 set in by 0.24 stands centred beneath
    /// them. It starts at top + 0.6, inside the wall, which reaches down to top + 1.08.
    /// </summary>
    private static Shape Tower(double x, double top) => Box(x + 0.24, top + 0.6, 1.52, 3) + Wall(x, top, 3);

    /// <summary>
    /// The first engine counts as the main one: the picture of the flames is centred on it and the
    /// sheet takes engineY from it, so the order matters. Only the hull has to cover the rooms;
    /// wings may reach past it and are painted beneath it. In the first steel ship the top deck
    /// begins at column 3 and row 1, and the hull there at 2.6 and 0.72, which leaves 10 and 7
    /// pixels for the wall.
    /// </summary>
    private static IEnumerable<ShipPlan> Hulls =>
    [
        new("1", SteelStyle, Decks(12, "000111110000", "011111111100", "022221110000"),
            Poly(2.6, 0.72, 8.1, 0.72, 8.6, 1.1, 9.8, 2.65, 10.6, 2.8, 12, 3.7, 12, 4.3, 10.6, 5.25, 9.1, 5.5, 8.4, 7,
                8, 7.3, 1.2, 7.3, 0.7, 6.9, 0.7, 2.9, 1, 2.6, 2.5, 2.6),
            Pod(0.9, 1.2, 2.8, 1.1) + Poly(2.7, 0.8, 3, 0, 3.7, 0, 4.9, 0.8) + Poly(3, 7.2, 2.4, 8, 4, 8, 6, 7.2)
            + Mast(7.2, 0.1, 0.7),
            Cockpit(8.24, 1.36, 0.4, 1.28), [(3.2, 1.6), (5.4, 1.2), (1.35, 0.8)]),
        new("2", SteelStyle with { Trim = Blood }, Decks(14, "00011111110000", "01111111111100", "02222111110000"),
            Poly(2.6, 0.7, 9.6, 0.7, 10.5, 1, 11.9, 2.65, 12.7, 2.9, 14, 3.8, 14, 4.4, 12.6, 5.2, 11.2, 5.5, 10.4, 7,
                9.9, 7.3, 1.2, 7.3, 0.7, 6.9, 0.7, 2.9, 1, 2.6, 2.5, 2.6),
            Pod(0.7, 1, 3.4, 1.3) + Poly(2.8, 0.8, 2.4, 0, 3.6, 0, 5.4, 0.8) + Poly(3, 7.2, 1.6, 8, 5, 8, 8, 7.2)
            + Mast(8, 0.1, 0.7) + Mast(8.6, 0.3, 0.5),
            Cockpit(10.2, 1.4, 0.4, 1.28), [(3.1, 1.8), (5.4, 1.4), (1.2, 1)]),
        new("3", SteelStyle with { Trim = Gold },
            Decks(16, "0000111110000000", "0011111111100000", "0111111111111000", "0022221111100000"),
            Poly(3.6, 0.72, 9.2, 0.72, 9.8, 1.1, 11.3, 2.6, 12.2, 3.4, 13.1, 4.7, 14.4, 5, 16, 5.8, 16, 6.4, 14.2, 7.2,
                12.2, 7.6, 11.3, 9.1, 10.8, 9.3, 1.8, 9.3, 1.4, 8.9, 1.3, 7.4, 0.7, 7.2, 0.7, 4.8, 1.5, 4.4, 1.7, 2.7,
                3.5, 2.6),
            Pod(0.7, 2.5, 2.6, 1.6) + Poly(3.8, 0.8, 3, 0, 4.6, 0, 6.6, 0.8) + Poly(4, 9.2, 2, 10, 6, 10, 9.6, 9.2)
            + Poly(9, 9.2, 12.6, 8.2, 13.6, 8.4, 12, 9.6) + Mast(8.2, 0.1, 0.7),
            Cockpit(9.24, 1.4, 0.6, 1.28), [(5, 2), (7.7, 1.3), (2.8, 1.1)]),
        new("4", SteelStyle with { Trim = Magic },
            Decks(18, "000011111110000000", "001111111111100000", "011111111111111000", "002222111112200000"),
            Poly(3.6, 0.7, 11, 0.7, 11.8, 1.1, 13.1, 2.6, 14, 3.3, 15, 4.6, 16.4, 5, 18, 5.9, 18, 6.5, 16.2, 7.3, 14.3,
                7.6, 13.3, 9.1, 12.8, 9.3, 1.8, 9.3, 1.4, 8.9, 1.3, 7.4, 0.7, 7.2, 0.7, 4.8, 1.5, 4.4, 1.7, 2.7, 3.5,
                2.6),
            Pod(0.7, 1.4, 3.6, 2.6) + Poly(3.8, 0.8, 1.8, 0, 4.8, 0, 7.4, 0.8) + Poly(3.4, 9.2, 1, 10, 7, 10, 11, 9.2)
            + Poly(11, 9.2, 15, 8, 16, 8.2, 14, 9.7) + Mast(9.4, 0.1, 0.7) + Mast(10, 0.3, 0.5),
            Cockpit(11.24, 1.4, 0.6, 1.28), [(5, 2), (7.7, 1.4), (1.8, 1.8)]),
        new("5", SteelStyle with { Trim = Snow }, Decks(20, "00000111110000000000", "00011111111111000000",
            "00111111111111111000", "01111111111111111000", "00022221111122100000"),
            Poly(4.6, 0.72, 10.1, 0.72, 10.9, 1.1, 12.2, 2.6, 14, 2.7, 14.8, 3.2, 16, 4.5, 17.6, 4.8, 18.7, 5.6, 20,
                6.7, 20, 7.4, 18.6, 8.6, 17.2, 9.3, 15.6, 9.5, 15, 11, 14.6, 11.3, 2.8, 11.3, 2.4, 10.8, 2.2, 9.4, 0.7,
                9.2, 0.7, 6.8, 1.6, 6.4, 1.6, 4.7, 2.6, 4.3, 2.7, 2.7, 4.5, 2.6),
            Pod(0.6, 2.6, 4, 2) + Poly(4.8, 0.8, 3.4, 0, 5.4, 0, 8, 0.8) + Poly(4.4, 11.2, 1.6, 12, 8, 12, 13, 11.2)
            + Poly(12, 11.2, 16.4, 9.8, 17.6, 10, 15.4, 11.6) + Mast(9, 0.1, 0.7) + Mast(13.2, 2, 0.8),
            Cockpit(10.24, 1.4, 0.6, 1.28), [(7, 2), (4.9, 1.4), (9.7, 1.3), (2.9, 1.4)]),

        new("1", CoralStyle, Decks(12, "000111110000", "011111111100", "000221220000"),
            Oval(0.5, 0.4, 10.3, 7.2) + Oval(7.7, 1.9, 4.2, 3.9)
            + Poly(9, 4, 11.7, 4.6, 11.9, 6.4, 10.6, 5.9, 8.6, 6.4),
            Spine(2, 0.1, 2, 1.6) + Spine(4, 0, 2, 1) + Spine(2, 7.9, 2, -1.6) + Spine(4.4, 8, 2, -1),
            Oval(10, 2.7, 1.2, 1.1), [(3.3, 1.4), (1.9, 0.9), (5.2, 0.9)]),
        new("2", CoralStyle with
        {
            Hull = new(Deep.Toward(Navy, 50), Deep.Toward(Steel, 45), Cyan.Toward(Plate, 60)), Trim = Fire
        }, Decks(15, "000011111000000", "001111111110000", "011111111111000", "000022122100000"),
            Oval(0.4, 0.3, 12.9, 9.4) + Oval(10, 2.4, 4.9, 4.6) + Poly(11, 5, 14.6, 5.8, 14.8, 8, 13.4, 7.4, 10.8, 8),
            Spine(2.6, 0.4, 2.4, 2) + Spine(5, 0, 2.4, 1.2) + Spine(2.6, 9.6, 2.4, -2) + Spine(5.4, 10, 2.4, -1.2),
            Oval(12.6, 3.3, 1.5, 1.4), [(4.2, 1.6), (2.5, 1), (6.5, 1)]),
        new("3", CoralStyle with
        {
            Hull = new(Wine.Toward(Navy, 55), Wine.Toward(Steel, 30), Rose.Toward(Wine, 45)), Trim = Magic
        }, Decks(19, "0000011111110000000", "0001111111111100000", "0011111111111110000", "0000122122111000000"),
            Oval(0.3, 0, 16.5, 10) + Oval(13.4, 2.4, 5.5, 5) + Poly(14, 5, 18.6, 6.2, 18.8, 8.7, 17, 8, 14, 8.6),
            Spine(2.4, 0.5, 3, 2.4) + Spine(5.6, 0, 3, 1) + Spine(2.4, 9.5, 3, -2.4) + Spine(6, 10, 3, -1),
            Oval(16.3, 3.4, 1.7, 1.6), [(4, 2), (2.4, 1.1), (6.5, 1.1)]),
        new("4", CoralStyle with
        {
            Hull = new(Deep.Toward(Navy, 60), Steel.Toward(Navy, 20), Mint.Toward(Steel, 55)), Trim = Fire
        }, Decks(20, "00000111111111100000", "00000111111111111100", "00011111111111111000", "00000012212213300000"),
            Oval(1.6, 0, 17, 10) + Oval(14, 2.2, 5.8, 5.6) + Poly(15, 5, 19.6, 6.4, 19.8, 9, 18, 8.4, 15, 8.8),
            Spine(4, 0.7, 3.4, 2.6) + Spine(7.4, 0, 3, 1) + Spine(4, 9.3, 3.4, -2.6) + Spine(7.8, 10, 3, -1)
            + Poly(3, 3.6, 0.4, 1.6, 1.2, 5, 0.4, 8.4, 3, 6.4),
            Oval(17.2, 3.6, 1.8, 1.7), [(4, 2), (2.3, 1.1), (6.7, 1.1)]),
        new("5", CoralStyle with
        {
            Hull = new(Plum.Toward(Pitch, 40), Violet.Toward(Navy, 50), Rose.Toward(Violet, 40)), Trim = Gold
        }, Decks(22, "0000001111111111000000", "0000011111111111100000", "0000011111111111111000",
            "0000111111111111110000", "0000000122122133000000"),
            Oval(1.8, 0, 18.6, 12) + Oval(15.4, 2.8, 6.4, 6.2)
            + Poly(17, 6, 21.6, 7.6, 21.8, 10.4, 19.6, 9.8, 16.4, 10.4),
            Spine(4.6, 0.9, 3.8, 3) + Spine(8.4, 0, 3.4, 1.2) + Spine(4.6, 11.1, 3.8, -3) + Spine(8.8, 12, 3.4, -1.2)
            + Poly(3.2, 4.6, 0.3, 2, 1.3, 6, 0.3, 10, 3.2, 7.4),
            Oval(19, 4.4, 2, 1.9), [(5, 2), (3, 1.2), (7.8, 1.2)]),

        // Each carries its instrument, so that most stand taller than
        // others: a triangle, a lyre, a viola's bow, kettledrums, bells.
        new("1", GlassStyle, Decks(12, "000111110000", "011111111100", "022221111100"),
            Poly(2.75, 0.75, 8.25, 0.75, 10.25, 2.75, 12, 5.1, 12, 5.5, 10.25, 7.25, 0.75, 7.25, 0.75, 2.75, 2.75,
                2.75),
            Line(0.32, 1.9, 2.66, 0.4, 2.66, 1.5, 0.4, 2.5, 2.3) + Line(0.14, 5.2, 0.8, 5.2, 0.1)
            + Line(0.14, 5.8, 0.8, 5.8, 0.1) + Shard(3.4, 7, 1.6, 8, 1.6) + Shard(8.4, 7, 10, 8, 1.6),
            Pane(8.3, 1.4, 1.5), [(3.5, 1.7), (5.6, 1.1)]),
        new("2", GlassStyle with { Trim = Gold }, Tall(14, "00011111110000", "01111111111100", "02222111111100"),
            Poly(2.75, 1.75, 10.25, 1.75, 12.25, 3.75, 14, 5.9, 14, 6.3, 12.25, 8.25, 0.75, 8.25, 0.75, 3.75),
            Horn(2.2, 3.4, 1) + Horn(10.8, 3.4, -1) + Line(0.3, 1, 0.6, 12, 0.6) + Strings(4, 0.6, 9, 2)
            + Shard(4, 8, 2.4, 10, 1.6) + Shard(9, 8, 10.6, 10, 1.6),
            Pane(10.3, 2.4, 1.5), [(4.4, 1.8), (6.6, 1.2)]),
        new("3", GlassStyle with { Trim = Tan },
            Tall(16, "0000111110000000", "0011111111100000", "0111111111111000", "0022221111111000"),
            Poly(3.75, 1.75, 9.25, 1.75, 11.25, 3.75, 13.25, 5.75, 16, 7, 16, 7.4, 13.25, 8.6, 13.25, 10.25, 1.75,
                10.25, 1.75, 8.25, 0.75, 8.25, 0.75, 5.75, 1.75, 4.75, 1.75, 3.75),
            Line(0.34, 0.8, 11.4, 15.2, 0.5) + Line(0.13, 1.4, 11.8, 15.6, 1.1) + Line(0.3, 15.1, 0.4, 15.7, 1.2)
            + Line(0.5, 0.9, 11.2, 1.5, 11.8),
            Pane(9.3, 2.4, 1.5), [(6, 2), (8.7, 1.2)]),
        new("4", GlassStyle with { Trim = Fire },
            Tall(18, "000011111110000000", "001111111111100000", "011111111111111000", "002222111111122000"),
            Poly(3.75, 1.75, 11.25, 1.75, 13.25, 3.75, 15.25, 5.75, 18, 7, 18, 7.4, 15.25, 8.6, 15.25, 10.25, 1.75,
                10.25, 1.75, 8.25, 0.75, 8.25, 0.75, 5.75, 1.75, 4.75, 1.75, 3.75),
            Mallet(7, 2, 4.4, 0.6) + Mallet(8, 2, 10.6, 0.6) + Drum(2.2, 10, 3.6) + Drum(6.2, 10, 4.4)
            + Drum(11, 10, 3.6),
            Pane(11.3, 2.4, 1.5), [(6, 2), (8.7, 1.2)]),
        new("5", GlassStyle with { Trim = Gold }, Tall(20, "00000111110000000000", "00011111111111000000",
            "00111111111111111000", "01111111111111111000", "00022221111111220000"),
            Poly(4.75, 1.75, 10.25, 1.75, 12.25, 3.75, 14.25, 3.75, 16.25, 5.75, 17.25, 5.75, 20, 8, 20, 8.5, 17.25,
                10.25, 16.25, 10.75, 16.25, 12.25, 2.75, 12.25, 2.75, 10.25, 0.75, 10.25, 0.75, 7.75, 1.75, 6.75, 1.75,
                5.75, 2.75, 4.75, 2.75, 3.75),
            Line(0.3, 5.6, 2, 5.6, 0.9, 7.5, 0.15, 9.4, 0.9, 9.4, 2) + Bell(7.5, 0.3, 0.8) + Bell(4, 12.1, 1)
            + Bell(6.6, 12.1, 0.8) + Bell(9, 12.1, 1) + Bell(11.4, 12.1, 0.8) + Bell(14.2, 12.1, 1)
            + Bell(17.2, 10.1, 1),
            Pane(10.3, 2.4, 1.5), [(8, 2), (10.8, 1.2), (5.8, 1.4)]),
    ];

    /// <summary>Two rows of cells for each deck, with a free row above and below for fins and guns.</summary>
    private static string[] Decks(int columns, params string[] decks)
    {
        // The plan counts its columns in the first row, which is this one, so each deck must have
        // exactly that many digits. A shorter one makes lookups run past its end, and a longer one
        // shifts the mask that ShipSheets joins from all rows. Decks(2, "01", "11") gives 00, 01,
        // 01, 11, 11, 00.
        string space = new('0', columns);
        return [space, .. decks.SelectMany(deck => new[] { deck, deck }), space];
    }

    private static string[] Tall(int columns, params string[] decks)
    {
        // Adds a second empty row above and below, so three decks make 10 rows instead of 8 and
        // the first deck moves from row 1 to row 2. A ship changed from Decks to Tall needs the y
        // of its hull, wings, canopy and engines raised by 1; the painter's FirstDeck follows by
        // itself.
        string space = new('0', columns);
        return [space, .. Decks(columns, decks), space];
    }

    /// <summary>Its slant falls two pixels for each one across, so that its edge runs clean.</summary>
    private static Shape Cockpit(double x, double y, double roof, double height) =>
        Poly(x, y, x + roof, y, x + roof + height / 2, y + height, x, y + height);

    /// <summary>A splinter of glass from its root to its tip.</summary>
    private static Shape Shard(double x, double y, double tipX, double tipY, double width) =>
        Poly(x - width / 2, y, tipX, tipY, x + width / 2, y, x, y + (y > tipY ? 0.4 : -0.4));

    /// <summary>An arm of a lyre.</summary>
    private static Shape Horn(double x, double y, int side) => Line(0.42, x, y, x - side * 0.9, y - 0.7, x - side * 1.1,
        y - 1.6, x - side * 0.5, y - 2.5, x - side * 0.6, y - 3.1);

    /// <summary>
    /// Upright lines one cell apart, both ends included: from 4 to 9 makes six. The first is drawn
    /// before the loop, to give += a shape to add to.
    /// </summary>
    private static Shape Strings(double from, double top, double to, double bottom)
    {
        var strings = Line(0.13, from, top, from, bottom);
        for (double x = from + 1; x <= to; x++) strings += Line(0.13, x, top, x, bottom);
        return strings;
    }

    private static Shape SolarPanels(double x)
    {
        var panels = Box(x, 2.1, 0.9, 1.8);
        // The panel above is number 0, and the six form two rows of three: i = 4 lands in the
        // middle of the lower row, at x + 1.02 and 4.2. A step of 1.02 against a width of 0.9
        // leaves gaps of three pixels. Between the rows, from 3.9 to 4.2, the satellite's beam
        // passes.
        for (int i = 1; i < 6; i++) panels += Box(x + i % 3 * 1.02, i < 3 ? 2.1 : 4.2, 0.9, 1.8);
        return panels;
    }

    private static Shape Mallet(double x, double y, double headX, double headY) =>
        Line(0.2, x, y, headX, headY) + Oval(headX - 0.6, headY - 0.5, 1.2, 1);

    /// <summary>
    /// The oval runs from y - 1.7 to y + 1.8, and the box keeps only what lies below y: a bowl with
    /// a flat top, 1.8 deep. At y = 10 it ends at 11.8, just inside a picture of 12 rows.
    /// </summary>
    private static Shape Drum(double x, double y, double width) => Oval(x, y - 1.7, width, 3.5) & Box(x, y, width, 2);

    /// <summary>
    /// The clapper reaches lowest, to 1.7 times the size below y. A bell of size 1 at 12.1 thus
    /// ends at 13.8 in a picture of 14 rows, and the hull, whose edge lies at 12.25, covers its
    /// top.
    /// </summary>
    private static Shape Bell(double x, double y, double size) =>
        Poly(x - 0.3 * size, y, x + 0.3 * size, y, x + 0.5 * size, y + size, x + 0.8 * size, y + 1.4 * size,
                x - 0.8 * size, y + 1.4 * size, x - 0.5 * size, y + size)
        + Oval(x - 0.25 * size, y + 1.2 * size, 0.5 * size, 0.5 * size);

    /// <summary>A window cut parallel to the slope in front of it.</summary>
    private static Shape Pane(double x, double y, double size) => Poly(x, y, x + size, y + size, x, y + size);

    /// <summary>
    /// The back is bevelled by 0.3 and the front slopes over the last 0.8, whatever the length. A
    /// length of 1.1 or less would make the outline collapse or cross itself.
    /// </summary>
    private static Shape Pod(double x, double y, double length, double height) =>
        Poly(x + 0.3, y, x + length - 0.8, y, x + length, y + height / 2, x + length, y + height, x + 0.3, y + height,
            x, y + height * 0.7, x, y + height * 0.3);

    /// <summary>
    /// The pole goes 0.2 deeper than its height, so that the hull covers its foot: Mast(7.2, 0.1,
    /// 0.7) ends at 1.0, where the hull starts at 0.72. In pixels the pole is 4 wide and the bar
    /// across its top 12.
    /// </summary>
    private static Shape Mast(double x, double y, double height) =>
        Box(x, y, 0.16, height + 0.2) + Box(x - 0.16, y, 0.48, 0.16);

    /// <summary>
    /// The tip lies at x - 1 and y, the root at y + height. A negative height turns the fin
    /// downwards: Spine(2, 7.9, 2, -1.6) has its tip at 7.9 and its root at 6.3, inside the hull.
    /// An x below 1 would put the tip outside the picture.
    /// </summary>
    private static Shape Spine(double x, double y, double length, double height) =>
        Poly(x - 1, y, x + length * 0.4, y + height * 0.25, x + length, y + height, x + 0.2, y + height);
}
