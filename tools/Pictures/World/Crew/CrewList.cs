/*
 * Supplies the crew that the sheets are painted from, as rows of letters plus tones. CrewSheet
 * reads All, and each entry turns its own letters into inks through CrewMember.InkOf, so a row
 * says where skin, hair or cloth goes and the tones say how they look. All and Trades build their
 * entries anew at every read. The names go straight into sprite names such as crew.medic.portrait,
 * so a renamed entry yields differently named sprites, while the literal crew.robot.scrap in
 * CrewSheet stays as it is.
 */
using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>The people one can hire. Each has an outline of its own before any colour.</summary>
public static partial class CrewList
{
    /// <summary>
    /// Three inks make a tone; Fair takes over a whole tone from the palette, and Khaki is mixed
    /// with Toward. Inside this class these names win over palette members of the same name,
    /// because C# looks in the class before the using static import. Skin in Pale and Brown is the
    /// palette's ink, not CrewMember.Skin. C# fixes no order between field initialisers in
    /// different parts of a partial class, so a static field built from these tones belongs below
    /// them here.
    /// </summary>
    private static readonly Tone
        Pale = new(Skin, Peach, White), Fair = Flesh, Brown = new(Umber, Clay, Skin), Dark = new(Bark, Umber, Clay),
        Black = new(Pitch, Coal, Ash), Ginger = new(Rust, Orange, Amber), Blond = new(Orange, Amber, Straw),
        Gray = new(Ash, Silver, Frost), Jade = new(Moss, Green, Mint),
        Khaki = new(Moss.Toward(Bark, 50), Moss.Toward(Clay, 50), Green.Toward(Clay, 40));

    /// <summary>
    /// The sheets list people in this order, trades before specialists. Each read makes new objects
    /// for the trades, and their Head arrays compare by reference, so the engineer of one read does
    /// not equal the engineer of the next: compare names, or keep hold of one list.
    /// </summary>
    public static IEnumerable<CrewMember> All => [.. Trades, .. Specialists];

    /// <summary>
    /// After the name and head rows come the tones for skin, hair, cloth, legs and trim, then
    /// optional body rows; cook, pirate, cadet and crystal give none and get CrewMember.Rest. Rows
    /// must be 12 letters wide, since FigurePainter writes to cells up to index 11, and a body has
    /// five rows to match Reach. These heads have eight, the last one resting on the body, so blank
    /// rows on top, as the locksmith has, make a lower head. For the engineer, A is Gold.Base and U
    /// is Fire.Base.
    /// </summary>
    private static IEnumerable<CrewMember> Trades =>
    [
        .. Captains,
        new("engineer", [
            "....AAAAA...", "..AAiAAAAA..", ".aAAAAAAAAAA", "..hHSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
            Brown, Black, Fire, Fire, Gold,
            ["..uTUUUTUl..", ".suUUUUUUlS.", ".SuUWUUUUlS.", ".SuUUUUUUlS.", "..taaaaaaa.."]),
        new("medic", [
            "...hHHHHHG..", "..hHHHHHHHG.", ".hHHHHSSSSS.", ".hHHSSSSSSS.", ".hHHSSESSES.", ".hHHSSESSES.",
            ".hHHSSSSSSS.", ".hHH.SSSSS.."
        ],
            Pale, Ginger, Snow, Snow, Blood,
            [".huUUUUUUl..", ".suUUUARUlS.", ".SuUUARRRlS.", ".SuUUUARUlS.", "..tUUUUUUl.."]),
        new("soldier", [
            "......ii....", "...uUUiilU..", "..uUUUUUUUl.", "..uUUUCCCCC.", "..uUUUCWCCC.", "..uUUUUUUUl.",
            "..uUUSSSSSS.", "...uUSSSSS.."
        ],
            Fair, Black, Khaki, Khaki, Blood,
            [".uuUUUUUUll.", "uuuUUAUUUlll", ".SuUUUUUUlS.", ".SuUUUUUUlS.", "..taaaaaaa.."]),
        new("scientist", [
            "..HHH.HHH...", ".hHHHHHHHHG.", "hHHHHHHHHHHG", "hHHHSSSSSHH.", ".hHWWWSWWWS.", ".hHWEWSWEWS.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
            Dark, new(Plum, Violet, Lilac), Snow, Iron, Magic,
            ["..uUUaAUUl..", ".suUUaAUUlS.", ".SuUUaAUUlS.", ".SuUUaAUUlS.", "..uUUtTUUl.."]),
        new("pilot", [
            "...hHHHHHG..", "..hHHHHHHHG.", "..aAAAAAAAAA", "..aACWAACWA.", "..hSSSSSSSS.", "..sSSSESSES.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
            Fair, Blond, Wood, Iron, Stone,
            [".RRRRRRRRR..", "RRuUUUUUUlS.", ".SuUUWUUUlS.", ".SuUUUUUUlS.", "..tUUUUUUl.."]),
        new("envoy", [
            "..A......A..", "...S....S...", "..sSSSSSSSL.", ".sSSSSSSSSSL", ".sSSEESSEESL", ".sSSEESSEESL",
            "..sSSSSSSSL.", "...sSSSSSS.."
        ],
            Jade, Black, Magic, Magic, Gold,
            ["..uUAAAAUl..", ".suUUAAUUlS.", ".SuUUUUUUlS.", ".SuUUUUUUlS.", ".uuUUUUUUll."]),
        new("robot", [
            ".....R......", ".....s......", "..sSSSSSSSL.", "..sSSSSSSSL.", "..sSEEEEEEE.", "..sSECCEECC.",
            "..sSEEEEEEE.", "..sSSSSSSSL."
        ],
            Bright, Black, Metal, Stone, Blue,
            ["....sSSS....", ".suUUUUUUlS.", ".suUEEEEUlS.", ".suUECAEUlS.", "..uUUUUUUl.."]),
        new("cook", [
            "..WWWWWWWW..", ".WWWWWWWWWW.", "..WWWWWWWW..", "..hHSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.",
            "..sSHHHHHHH.", "...sSSSSSS.."
        ],
            Brown, Black, Snow, Iron, Blood),
        new("pirate", [
            "..RRRRRRRR..", ".RRRRWRRRRR.", "RRRRRRRRRRR.", ".RhSSEEEEEE.", "..hSSSESEEE.", "..sSSSESSES.",
            "..hHHSSSSHH.", "...hHHHHHH.."
        ],
            Fair, Ginger, Black, Wood, Gold),
        new("cadet", [
            "......HG....", "...hHHHHHG..", "..hHHHHHHHG.", "..hHHSSSSSS.", "..hSSSESSES.", "..sSSSESSES.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
            Pale, new(Moss, Green, Mint), Blue, Iron, Snow),
        new("crystal", [
            "....L..L....", "...SSL.SL...", "..sSSLSSSL..", "..sSSSSSSSL.", "..sSSSESSEL.", "..sSSSESSEL.",
            "..sSSSSSSSL.", "...sSSSSSL.."
        ],
            Blue, Black, Iron, Iron, Blue),
        new("gardener", [
            "....AAAA....", "...AAAAAAi..", "...RRRRRRR..", "aaAAAAAAAAAA", ".hHSSSSSSS..", ".hHSSESSES..",
            ".hHSSESSES..", "..hSSSSSSS.."
        ],
            Dark, Black, Jade, Wood, new(Orange, Amber, Straw),
            ["..uUAUUAUl..", ".suUAAAAUlS.", ".SuUAAAAUlS.", ".SuUAAAAUlS.", "..uUUUUUUl.."]),
        new("locksmith", [
            "............", "....AAAAA...", "..aAAAAAAA..", ".aAAAAAAAAAA", "..hSSSSSSS..", "..hSSESSCWC.",
            "..HHSSSSCCC.", "..hHHHHHHH.."
        ],
            Fair, Gray, Wood, Iron, Stone,
            ["..uUUUUUUl..", ".suUWUUUUlS.", ".SuUUUUWUlS.", ".SuUiUiUUlS.", "..taaaaaaa.."]),
        new("stoker", [
            "............", "...RRRRRR...", "..RRRRRRRR..", ".RRSSSSSSS..", "R.ssSSSSSSS.", "..sEECEEECE.",
            "..sSSSSSSSS.", "...sHHHHHH.."
        ],
            Brown, Black, Iron, Fire, Blood,
            ["..sSUUUUSl..", ".ssSUUUUSsS.", ".SsUUUUUUsS.", ".SsUUUUUUsS.", "..taaaaaaa.."]),
        new("auditor", [
            "...sSSSSS...", "..sSSSSSSSL.", "..sSSSSSSSL.", "..AAAAAAAAA.", "..AEAAEAAEA.", "..AAAAAAAAA.",
            "..sSSSSSSSL.", "...sSSSSSL.."
        ],
            Snow, Black, Snow, Stone, Gold,
            ["..uUUAAUUl..", ".suUUAAUUlS.", ".SuUUUAUUlS.", ".SuUUUAUUlS.", "..uUUUUUUl.."]),
        new("tuner", [
            "..L..L..L...", "..SL.SL.SL..", "..sSSSSSSL..", ".sSSSSSSSSL.", ".sSSSESSESL.", ".sSSSESSESL.",
            "..sSSSSSSL..", "...sSSSSL..."
        ],
            Magic, Black, Snow, Magic, Gold,
            ["..uUAUUAUl..", ".suUUAAUUlS.", ".SuUUUUUUlS.", ".SuUUUUUUlS.", ".uuUUUUUUll."]),
        new("turner", [
            "...hHHHHHH..", "..hHHHHHHHG.", ".hHHHHSSSSS.", ".hHSSSSSSSS.", ".hHEEESEEES.", ".hHEWESEWES.",
            ".hHSSSSSSSS.", ".hHHsSSSSS.."
        ],
            Pale, Black, Wood, Iron, Snow,
            [".huUUUUUUl..", ".hUUAAAAUUS.", ".SuAWAAWAlS.", ".SuAAAAAAlS.", "..uUUUUUUl.."]),
        new("diver", [
            "....AAAA....", "..aAAAAAAi..", ".aAAAAAAAAi.", ".aAACCCCCAi.", ".aACCWCCCCi.", ".aACCCCCCCi.",
            ".aAACCCCCAi.", "..aAAAAAAi.."
        ],
            Fair, Black, Blue, Blue, new(Rust, Orange, Amber),
            ["..aAAAAAAi..", ".suUUUUUUlS.", ".SuUUAAUUlS.", ".SuUUUUUUlS.", "..taaaaaaa.."]),
        new("guard", [
            "............", "............", "..sSSSSSSSL.", "..sSEEEEEEE.", "..sSERREEEE.", "..sSEEEEEEE.",
            "..sSSSSSSSL.", "..sSSsSsSsL."
        ],
            Metal, Black, Khaki, Stone, Gold,
            [".uuUUUUUUll.", "uuuUAAAAUlll", ".SuUUUUUUlS.", ".SuUUUUUUlS.", "..taaaaaaa.."]),
        new("ensign", [
            "............", "...AAAAAAA..", "..AAAAiAAAA.", "..aaaaaaaaaa", "..hHHSSSSSS.", "..hHSSESSES.",
            "..hHSSESSES.", "..hHHSSSSS.."
        ],
            Pale, new(Moss, Green, Mint), Blue, Iron, Snow,
            ["..uUUUUUUl..", ".suUAUUUUlS.", ".SuUAUUUUlS.", ".SuUUUUUUlS.", "..tAAAAAAA.."]),
    ];
}
