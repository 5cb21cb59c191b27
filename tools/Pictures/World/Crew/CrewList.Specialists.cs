using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>
/// People of odd professions, dressed like somebody known but
/// in colours of their own; most have a head of their own, too.
/// </summary>
public static partial class CrewList
{
    private static (string Name, string Like, Tone Skin, Tone Hair, Tone Cloth, Tone Legs, Tone Trim)[] Wardrobe =>
    [
        ("gamekeeper", "soldier", Pale, Ginger, Wood, Wood, Life),
        ("undertaker", "turner", Fair, Gray, Black, Black, Stone),
        ("iceSeller", "diver", Dark, Black, Snow, Snow, Blue),
        ("fuseCollector", "engineer", Pale, Blond, Magic, Iron, Magic),
        ("barber", "locksmith", Brown, Black, Snow, Iron, Blood), ("teaSteward", "medic", Fair, Gray, Wood, Wood, Gold),
        ("hypochondriac", "cadet", Pale, Blond, Snow, Snow, Blood),
        ("umbrellaMaker", "gardener", Fair, Gray, Iron, Iron, Magic),
        ("choirmaster", "tuner", Gold, Black, Black, Black, Snow),
        ("fireworkMaker", "stoker", Pale, Ginger, Magic, Iron, Gold),
        ("beekeeper", "gardener", Pale, Blond, Snow, Snow, Snow),
        ("mattressTester", "medic", Dark, Black, Blue, Snow, Snow),
        ("boxingCoach", "locksmith", Dark, Black, Blood, Black, Gold),
        ("stuntwoman", "pilot", Pale, Ginger, Blood, Black, Gold),
        ("mirrorPolisher", "crystal", Bright, Black, Magic, Iron, Snow),
        ("heckler", "envoy", Blood, Black, Stone, Stone, Gold),
        ("upholsterer", "turner", Dark, Ginger, Blood, Wood, Gold),
        ("recruiter", "ensign", Dark, Black, Blood, Black, Gold),
        ("pickpocket", "locksmith", Pale, Blond, Black, Black, Iron),
        ("hypnotist", "scientist", Fair, Black, Magic, Magic, Gold),
        ("encoreSinger", "crystal", Magic, Black, Gold, Gold, Snow),
        ("courier", "pilot", Dark, Black, Blue, Iron, Gold),
        ("chimneySweep", "stoker", Pale, Blond, Black, Black, Stone),
        ("herbalist", "envoy", Gold, Black, Life, Wood, Snow),
        ("tinker", "guard", Fire, Black, Wood, Wood, Gold), ("drummer", "cadet", Dark, Blood, Black, Black, Gold),
        ("soreLoser", "pirate", Pale, Black, Life, Iron, Gold),
        ("understudy", "auditor", Stone, Black, Black, Black, Magic),
        ("gunnersMate", "soldier", Dark, Black, Metal, Iron, Gold),
        ("powderClerk", "cook", Pale, Gray, Metal, Metal, Gold),
        ("bailiff", "auditor", Tan, Black, Wood, Wood, Blood), ("houseGhost", "tuner", Snow, Black, Snow, Snow, Bright),
        ("harbourmaster", "ensign", Tan, Snow, Iron, Black, Gold),
        // Captains who are met in battle.
        ("nib", "turner", Fair, Gray, Fire, Wood, Gold), ("cinder", "stoker", Pale, Ginger, Wood, Black, Blood),
        ("knox", "pirate", Dark, Black, Fire, Wood, Gold), ("jory", "pilot", Brown, Black, Blue, Iron, Stone),
        ("ditto", "robot", Snow, Black, Gold, Snow, Gold), ("merrin", "ensign", Dark, Blood, Iron, Blue, Blood),
        ("ilu", "envoy", Magic, Black, Life, Life, Snow), ("oriel", "crystal", Gold, Black, Snow, Magic, Magic),
        ("garnet", "locksmith", Brown, Black, Blood, Wood, Gold), ("memo", "guard", Snow, Black, Gold, Stone, Gold),
        // What a skin makes of the guard.
        ("copperGuard", "guard", Tan, Black, Wood, Iron, Blue),
    ];

    private static readonly string[] Face =
    [
        "..hHSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.", "..sSSSSSSSS.", "...sSSSSSS.."
    ];

    private static Dictionary<string, string[]> Heads => new()
    {
        ["undertaker"] = ["...FFFFFF...", "...FFFFFF...", "...FFFFFF...", "...AAAAAA...", ".FFFFFFFFFF.", .. Face],
        ["chimneySweep"] = ["...FFFFFF...", "...FFFFFF...", "...AAAAAA...", ".FFFFFFFFFF.", .. Face],
        ["beekeeper"] =
        [
            "....AAAA....", "...AAAAAAi..", "aAAAAAAAAAAA", ".WSSSSSSSSW.", ".WSSSESSESW.", ".WSSSESSESW.",
            ".WSWSWSWSWW.", ".WWWWWWWWWW."
        ],
        ["umbrellaMaker"] = ["....AAAA....", "..AAiAAiAA..", "AAAiAAAAiAAA", "A..A.ff.A..A", ".....ff.....", .. Face],
        ["hypnotist"] =
        [
            "....UUUU....", "..UUUAAUUU..", ".uUUUAAUUUU.", ".uuUUUUUUUl.", "..sSSSSSSSS.", "..sSSWCSWCS.",
            "..sSSCWSCWS.", "..sSSSSSSSS.", "...sSHHHHS.."
        ],
        ["courier"] = ["W..AAAAAA..W", "WWAAAAiAAAWW", ".WAAAAAAAAW.", "..aaaaaaaaa.", .. Face],
        ["iceSeller"] =
        [
            "...WWWWWWW..", "..WWUUUUUWW.", ".WWUUUUUUUWW", ".WUSSSSSSSUW", ".WUSSESSESUW", ".WUSSESSESUW",
            ".WWSSSSSSSWW", "..WWWWWWWWW."
        ],
        ["boxingCoach"] =
        [
            "...HHHHHHH..", "..HHHHHHHHH.", "..RRRRRRRRR.", "..hSSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.",
            "..sSSSSSSSS.", "...sSHHHHS.."
        ],
        ["pickpocket"] =
        [
            "...uUUUUU...", "..uUUUUUUUl.", ".uUUUUUUUUUl", ".uUUFFFFFFFl", ".uUFFWFFWFFl", ".uUFFFFFFFFl",
            ".uUUSSSSSSSl", "..uUSSSSSSl."
        ],
        ["houseGhost"] =
        [
            "...SSSSSS...", "..SSSSSSSSL.", ".sSSSSSSSSSL", ".sSSEESSEESL", ".sSSEESSEESL", ".sSSSSSSSSSL",
            ".sSSSEEESSSL", ".sSSSEEESSSL"
        ],
        ["fireworkMaker"] = [".....R......", "....RWR.....", "....WRW.....", "..RRRRRRRR..", ".RRRRRRRRRR.", .. Face],
        ["drummer"] =
        [
            ".....HHH....", "....HHHHH...", "....HHHHH...", "...sSHHHSS..", "..sSSSSSSSS.", "..sSSSESSES.",
            "..sSSSESSES.", "..sSSSSSSSS.", "...sSSSSSS.."
        ],
        ["barber"] =
        [
            "...HHHHHHG..", "..HHHHHHHHG.", "..HhSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.", "..sSSSSSSSS.",
            "..HHHHSHHHH.", "...sSSSSSS.."
        ],
        ["teaSteward"] =
        [
            "....SSSSS...", "...SSSSSSL..", "..SSSSSSSSL.", "..HSSSSSSSS.", ".HHHSSESSES.", ".HHSSSESSES.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
        ["mattressTester"] =
        [
            "W...........", "UU..........", "UUUUUUU.....", ".UUUUUUUUU..", "..WWWWWWWWW.", "..hSSSSSSSS.",
            "..sSSSSSSSS.", "..sSSEESEES.", "..sSSSSSSSS.", "...sSSSSSS.."
        ],
        ["gamekeeper"] =
        [
            "....UUUU....", "...UUUUUU...", "..UUUUUUUUU.", ".UUUUUUUUUUU", ".AAhSSSSSSS.", ".AASSSESSES.",
            "..sSSSESSES.", "..sSSSSSSSS.", "...HHHHHHH.."
        ],
        ["fuseCollector"] =
        [
            "H..H..H..H..", ".H.HH.HH.HH.", "..HHHHHHHHH.", ".HHHHHHHHHHH", "..hHSSSSSSS.", "..hSWWSSWWS.",
            "..sSWESSWES.", "..sSSSSSSSS.", "...sSSRRSS.."
        ],
        ["hypochondriac"] =
        [
            "....CC......", "...CCCCCC...", "..CCWCCCCCC.", "..hHSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.",
            "..sSSSSSWWWR", "...sSSSSSS.."
        ],
        ["upholsterer"] =
        [
            "....HHHHG...", "...HHHHHHG..", "...HHHHHHG..", "..hHHHHHHHG.", "..hHHHHHHHG.", "..hHSSSSSSS.",
            ".AhSSSESSES.", "..sSSSESSES.", "..sSSSSSSSS.", "...sSSRRSS.."
        ],
        ["herbalist"] =
        [
            "...U..U..U..", "..lU.lU.lU..", "..UUUUUUUUU.", "..sSSSSSSSL.", ".sSSEESSEESL", ".sSSEESSEESL",
            "..sSSSSSSSL.", "...sSSSSSS.."
        ],
        ["tinker"] =
        [
            "..FFFFFFFF..", "..FfFFFFFFF.", "..FFFFFFFFFF", ".AAAAAAAAAA.", "..sSEEEEEEE.", "..sSECCEECC.",
            "..sSEEEEEEE.", "..sSSSsSsSs."
        ],
        ["soreLoser"] =
        [
            "..A...A..A..", "..AA.AA.AA..", "..AAAAAAAAA.", "..hHSSSSSSS.", "..hEESSSEES.", "..sSSESSESS.",
            "..sSSSSSSSS.", "...sSEEEES.."
        ],
        ["understudy"] =
        [
            "...HHHHHHH..", "..HHHHHHHHH.", "..hHWWWWSSS.", "..hWWEWWSES.", "..sWWEWWSES.", "..sWWWWWSSS.",
            "...sWEESSS.."
        ],
        ["gunnersMate"] =
        [
            "...AAAAAAA..", "..AHHHHHHHA.", "..AHHHHHHHA.", ".RRHSSSSSSS.", ".RRSSSESSES.", ".RRSSSESSES.",
            "..sSSSSSSSS.", "...sHHHHHH.."
        ],
        ["powderClerk"] =
        [
            "...sSSSSS...", "..HSSSSSSS..", "..HAAAAAAAAA", ".HHaaaaaaaaa", ".HHSSSESSES.", "..sSSSESSES.",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
        ["bailiff"] =
        [
            "...WWWWWWW..", "..WfWWfWWfW.", ".WWWWWWWWWWW", ".WfWSSSSSSfW", ".WWWSSESSEWW", ".WfWSSESSEfW",
            ".WWWSSSSSSWW", ".WfW.SSSS.fW"
        ],
        ["recruiter"] = ["...AAAAAA...", "...AAWAAA...", "...AWWWAA...", "...RRRRRR...", ".AAAAAAAAAA.", .. Face],
        ["nib"] =
        [
            "....sSSSS...", "...sSSSSSS..", "..HSSSSSSSSA", "..HSSSSSSSA.", "..HWWWSWWA..", "..HWEWSWEW..",
            "..sSSSSSSSS.", "...sSSSSSS.."
        ],
        ["cinder"] =
        [
            "...R..G..R..", "..RG.RGR.GR.", "..HGHHGHHGH.", ".hHHHHHHHHHH", ".hHHSSSSSSS.", ".hHSSSESSES.",
            ".hHSSSESSES.", ".hHsSSSSSSS.", "..H.sSSSSS.."
        ],
        ["merrin"] =
        [
            "....HHHHHH..", "..HHHHHHHHH.", ".HHHAAAAAAAA", ".HHaaaaaaaaa", ".HHSSSSSSSS.", ".HHSSSESSES.",
            "HHHSSSESSES.", "HH.sSSSSSSS.", "H...sSSSSS.."
        ],
        ["garnet"] =
        [
            "....HHH.....", "...HHHHH....", "..hHHHHHHH..", ".hHHAAAAAAA.", ".hHSSSSSSSS.", ".hHSSSESCWC.",
            ".hHSSSSSCCC.", "..HsSSSSSS.."
        ],
        ["stuntwoman"] =
        [
            "...AAAAAAA..", "..AAAAWAAAA.", "..AAAWWWAAA.", "..AAAAWAAAA.", ".HaaaaaaaaA.", ".HHSSSESSES.",
            ".HHSSSESSES.", ".HHSSSSSSSS.", ".HH.SSSSSS.."
        ],
    };

    private static IEnumerable<CrewMember> Specialists =>
        from worn in Wardrobe
        join like in Trades on worn.Like equals like.Name
        select like with
        {
            Name = worn.Name,
            Look = worn.Like,
            Head = Heads.GetValueOrDefault(worn.Name) ?? like.Head,
            Skin = worn.Skin,
            Hair = worn.Hair,
            Cloth = worn.Cloth,
            Legs = worn.Legs,
            Trim = worn.Trim
        };
}
