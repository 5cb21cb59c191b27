using System.Numerics;

namespace Quorvane.Engine;

/// <summary>The names by which materials hold their values. Equal names have equal ids, for as long as the program runs.</summary>
public static class MaterialProperty
{
    private static readonly Lock Gate = new();
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Names = [];

    /// <summary>What the shader reads, with the values that change nothing.</summary>
    public static readonly (string Name, Vector4 Neutral)[] Drawn =
    [
        ("_Color", Vector4.One), ("_MainTex", default), ("_Hue", default), ("_Saturation", default), ("_Brightness", default),
        ("_Contrast", default), ("_RimColor", default), ("_AddColorFade", default), ("_AddColor", Vector4.One),
        ("_DirectionalAlphaFadeFade", default), ("_DirectionalAlphaFadeRotation", default),
        ("_InnerOutlineFade", default), ("_InnerOutlineColor", Vector4.One), ("_InnerOutlineWidth", Vector4.One),
        ("_OuterOutlineFade", default), ("_OuterOutlineColor", Vector4.One), ("_OuterOutlineWidth", Vector4.One),
        ("_PixelOutlineWidth", default), ("_PixelOutlineColor", Vector4.One),
        ("_SineGlowFade", default), ("_SineGlowColor", Vector4.One), ("_PingPongGlowFade", default), ("_PingPongGlowTo", Vector4.One),
        ("_MetalFade", default), ("_ShineOffset", new Vector4(-1, 0, 0, 0)), ("_RainbowBrightness", default), ("_RainbowFade", default),
        ("_FullDistortionFade", default), ("_GridFlashFade", default),
    ];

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
