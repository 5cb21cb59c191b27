using static Quorvane.Pictures.Palette;

namespace Quorvane.Pictures;

/// <summary>
/// The captains that players choose from: six faces, each in the uniform of the people that built the ship.
/// </summary>
public static partial class CrewList
{
    /// <summary>
    /// A face without its hat. The first is the one that everybody knows, so it has no name of its own.
    /// </summary>
    private static (string Name, string[] Face, Tone Skin, Tone Hair)[] Faces =>
    [
        ("", ["..hHHSSSSSS.", "..hHSSESSES.", "..sSSSESSES.", "..sSSSSSSSS.", "...sSHHHHS.."], Fair, Gray),
        ("Mara", [".hHHHSSSSSS.", ".hHHSSESSES.", ".hHHSSESSES.", ".hHHSSSSSSS.", ".hHHsSSSSS.."], Pale, Ginger),
        ("Oba", ["..hHSSSSSSS.", "..hSSSESSES.", "..sSSSESSES.", "..hSSSSSSSH.", "...hHHHHHH.."], Dark, Black),
        ("Zuri", ["hHHHHSSSSSS.", "hHHHSSESSES.", "hHHHSSESSES.", ".hHHSSSSSSS.", "...sSSSSSS.."], Dark, Black),
        ("Kenji", ["..hHHSSSSSS.", "..hHSSESSES.", "..sSSSESSES.", "..sSSSSSSSS.", "...sSSSSSS.."], Fair, Black),
        ("Yuki", [".hHHHHSSSSS.", ".hHHSSESSES.", ".hHHSSESSES.", ".hHHSSSSSSS.", "...sSSSSSS.."], Pale, Black),
    ];

    /// <summary>A peaked cap in steel blue, a shell with a fin in the Reef's plum, a crest of glass.</summary>
    private static (string Name, string[] Hat, Tone Cloth, Tone Legs, Tone Trim, string[] Body)[] Uniforms =>
    [
        ("", ["...AAAAAAA..", "..AAAiAAAAA.", "..aaaaaaaaaa"], new(Navy, Hull, Steel), Iron, Gold,
            ["..uUUUUUUl..", ".suUAUUUAlS.", ".SuUUUUUUlS.", ".SuUAUUUAlS.", "..tAAAAAAA.."]),
        ("Reef", ["...aA.......", "...aAAA.....", "..aAAAAAAi..", ".aAAiAAiAAi."],
            new(Plum.Toward(Navy, 40), Plum.Toward(Steel, 35), Violet.Toward(Plate, 40)),
            new(Plum.Toward(Navy, 60), Plum.Toward(Navy, 35), Plum), Life,
            ["..uUAUUAUl..", ".suUUAAUUlS.", ".SuUUAAUUlS.", ".SuUUUUUUlS.", "..uaaaaaal.."]),
        ("Choir", ["...i..i..i..", "...A..A..A..", "..aAi.Ai.Ai.", "..aAAAAAAAA."], Snow, Magic, Magic,
            ["..uUAAAAUl..", ".suUUAAUUlS.", ".SuUUUUUUlS.", ".SuUUUUUUlS.", ".uuUUUUUUll."]),
    ];

    private static IEnumerable<CrewMember> Captains =>
        from uniform in Uniforms
        from face in Faces
        select new CrewMember($"captain{face.Name}{uniform.Name}", [.. uniform.Hat, .. face.Face], face.Skin, face.Hair,
            uniform.Cloth, uniform.Legs, uniform.Trim, uniform.Body);
}
