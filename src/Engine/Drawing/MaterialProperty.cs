using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The names by which materials hold their values. Equal names have equal ids, for as long as the program runs.</summary>
public static class MaterialProperty
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Names = [];

    /// <summary>
    /// What the shader reads, with the values that change nothing: first those that do something by themselves, then those
    /// that only say how.
    /// </summary>
    public static readonly (string Name, Vector4 Neutral)[] Drawn =
    [
        ("_MainTex", default), ("_Color", Vector4.One), ("_Hue", default), ("_Saturation", default), ("_Brightness", default),
        ("_Contrast", default), ("_RimColor", default), ("_AddColorFade", default), ("_DirectionalAlphaFadeFade", default),
        ("_InnerOutlineFade", default), ("_OuterOutlineFade", default), ("_PixelOutlineWidth", default), ("_SineGlowFade", default),
        ("_PingPongGlowFade", default), ("_MetalFade", default), ("_ShineOffset", new Vector4(-1, 0, 0, 0)), ("_RainbowFade", default),
        ("_ShineFade", default),
        ("_FullDistortionFade", default), ("_GridFlashFade", default),

        ("_AddColor", Vector4.One), ("_DirectionalAlphaFadeRotation", default), ("_InnerOutlineColor", Vector4.One),
        ("_InnerOutlineWidth", Vector4.One), ("_OuterOutlineColor", Vector4.One), ("_OuterOutlineWidth", Vector4.One),
        ("_PixelOutlineColor", Vector4.One), ("_SineGlowColor", Vector4.One), ("_PingPongGlowTo", Vector4.One), ("_RainbowBrightness", default),
    ];

    internal static readonly int EffectCount = Array.FindIndex(Drawn, static p => p.Name == "_AddColor");

    static MaterialProperty()
    {
        foreach (var (name, _) in Drawn) Id(name);
    }

    public static int Id(string name)
    {
        lock (Gate)
        {
            if (Ids.TryGetValue(name, out var id)) return id;
            Ids[name] = id = Names.Count;
            Names.Add(name);
            return id;
        }
    }

    public static string Name(int id)
    {
        lock (Gate) return Names[id];
    }
}
