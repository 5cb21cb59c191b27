using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The parts that a look's shader can have. It is made of those that the look needs, no more.</summary>
[Flags]
public enum LookParts { None = 0, Color = 1, Effect = 2, Outline = 4, Mask = 8, Rim = 16, Scroll = 32 }

/// <summary>
/// The names by which materials hold their values. Equal names have equal ids, for as long as the program runs.
/// </summary>
public static class MaterialProperty
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Names = [];

    /// <summary>
    /// Values that the shader reads, each with the value that changes nothing, and the part that any other value needs.
    /// Those with the part None only shape what another value switches on.
    /// </summary>
    public static readonly (string Name, Vector4 Neutral, LookParts Needs)[] Drawn =
    [
        ("_MainTex", default, LookParts.Scroll),
        ("_Color", Vector4.One, LookParts.Color),
        ("_Hue", default, LookParts.Color),
        ("_Saturation", default, LookParts.Color),
        ("_Brightness", default, LookParts.Color),
        ("_Contrast", default, LookParts.Color),
        ("_AddColorFade", default, LookParts.Color),
        ("_AddColor", Vector4.One, LookParts.None),
        ("_InnerOutlineFade", default, LookParts.Outline),
        ("_InnerOutlineColor", Vector4.One, LookParts.None),
        ("_InnerOutlineWidth", Vector4.One, LookParts.None),
        ("_OuterOutlineFade", default, LookParts.Outline),
        ("_OuterOutlineColor", Vector4.One, LookParts.None),
        ("_OuterOutlineWidth", Vector4.One, LookParts.None),
        ("_PixelOutlineWidth", default, LookParts.Outline),
        ("_PixelOutlineColor", Vector4.One, LookParts.None),
        ("_SineGlowFade", default, LookParts.Effect),
        ("_SineGlowColor", Vector4.One, LookParts.None),
        ("_PingPongGlowFade", default, LookParts.Effect),
        ("_PingPongGlowTo", Vector4.One, LookParts.None),
        ("_MetalFade", default, LookParts.Effect),
        ("_ShineFade", default, LookParts.Effect),
        ("_ShineOffset", new Vector4(-1, 0, 0, 0), LookParts.Effect),
        ("_RainbowFade", default, LookParts.Effect),
        ("_RainbowBrightness", default, LookParts.None),
        ("_RimColor", default, LookParts.Rim),
        ("_GridFlashFade", default, LookParts.None),
        ("_FullDistortionFade", default, LookParts.Effect),
        ("_DirectionalAlphaFadeFade", default, LookParts.Effect),
        ("_DirectionalAlphaFadeRotation", default, LookParts.None),
    ];

    static MaterialProperty()
    {
        // Comes first, so that the id of what the shader reads is its place in that list.
        foreach (var (name, _, _) in Drawn) Id(name);
    }

    /// <summary>The name's id; a new name gets the next one.</summary>
    public static int Id(string name)
    {
        lock (Gate)
        {
            if (Ids.TryGetValue(name, out var id)) return id;
            id = Names.Count;
            Ids[name] = id;
            Names.Add(name);
            return id;
        }
    }

    public static string Name(int id)
    {
        lock (Gate) return Names[id];
    }
}
