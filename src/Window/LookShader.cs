/*
 * Builds one shader program from the embedded quad sources, with a define for each part of the
 * look, and finds the places of its uniforms once, in the constructor. Enable must come first when
 * drawing, because SetTexture, SetValues and SetMask write to whichever program is enabled. The
 * last material values sent are remembered, so SetValues sends only those that differ.
 */
using System.Numerics;
using Quorvane.Engine;
using Raylib_cs;

namespace Quorvane.Window;

/// <summary>The one shader, made for the parts that a look needs, and the values that it was last given.</summary>
internal sealed unsafe class LookShader : IDisposable
{
    private const int PictureSlot = 0, MaskSlot = 1;

    private readonly uint program;
    private readonly int windowSize, texel, seconds, maskRowX, maskRowY, maskCut;
    private readonly int[] properties;
    private readonly Vector4[] current;

    public LookShader(LookParts parts)
    {
        // A member counts if it shares any bit with the parts, so one with the value 0 adds no
        // define.
        var defined = string.Concat(Enum.GetValues<LookParts>().Where(p => (parts & p) != 0)
            .Select(p => $"#define {p.ToString().ToUpperInvariant()}\n"));
        // GLSL wants the version line first, so the defines go right behind it. The match includes
        // the line feed: without that exact line nothing is inserted.
        program = Load(Read("quad.vert"),
            Read("quad.frag").Replace("#version 330\n", "#version 330\n" + defined, StringComparison.Ordinal));
        // On failure rlgl can hand back its default shader instead of 0, so both are checked.
        if (program == 0 || program == Rlgl.GetShaderIdDefault())
            throw new NoWindowException($"The graphics driver refuses the shader for {parts}.");
        windowSize = Place("windowSize");
        texel = Place("texel");
        seconds = Place("seconds");
        maskRowX = Place("maskRowX");
        maskRowY = Place("maskRowY");
        maskCut = Place("maskCut");
        // The index in Drawn also serves for properties, current and the values of a material.
        properties = MaterialProperty.Drawn.Select(p => Place(p.Name)).ToArray();
        current = new Vector4[properties.Length];
        // Uniforms stay with their program, so the texture slots are set only here. Sending the
        // neutral values makes current agree with the program from the start.
        Rlgl.EnableShader(program);
        Set(Place("picture"), PictureSlot);
        Set(Place("mask"), MaskSlot);
        for (var i = 0; i < current.Length; i++) SetValue(i, MaterialProperty.Drawn[i].Neutral);
        Rlgl.DisableShader();
    }

    public void Enable(Vector2 window, float time)
    {
        Rlgl.EnableShader(program);
        Rlgl.SetUniform(windowSize, &window, (int)ShaderUniformDataType.Vec2, count: 1);
        if (Has(seconds)) Set(seconds, time);
    }

    public void SetTexture(DeviceTexture texture)
    {
        Rlgl.ActiveTextureSlot(PictureSlot);
        Rlgl.EnableTexture(texture.Id);
        var size = texture.Texel;
        Rlgl.SetUniform(texel, &size, (int)ShaderUniformDataType.Vec2, count: 1);
    }

    public void SetValues(Material? material, MaterialValues? own)
    {
        for (var i = 0; i < properties.Length; i++)
        {
            if (!Has(properties[i])) continue;
            // A quad's own value wins over the material's, and the neutral one fills in where
            // there is no material.
            var value = own != null && own.Has(i) ? own.Get(i) : material?.Get(i) ?? MaterialProperty.Drawn[i].Neutral;
            if (current[i] != value) SetValue(i, value);
        }
    }

    public void SetMask(DrawMask mask, DeviceTexture texture)
    {
        Rlgl.ActiveTextureSlot(MaskSlot);
        Rlgl.EnableTexture(texture.Id);
        var m = mask.ToTexture;
        // Each row yields one texture coordinate as its dot product with (x, y, 1). With M11 = 2,
        // M21 = 0, M31 = 10 and a texel of 0.01, the row is (0.02, 0, 0.1), and x = 20 gives 0.5.
        Set(maskRowX, new Vector3(m.M11, m.M21, m.M31) * texture.Texel.X);
        Set(maskRowY, new Vector3(m.M12, m.M22, m.M32) * texture.Texel.Y);
        // Below 0 the shader shows what is outside the mask.
        Set(maskCut, mask.ShowsOutside ? -mask.AlphaCut : mask.AlphaCut);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(program);

    private void SetValue(int property, Vector4 value)
    {
        current[property] = value;
        Set(properties[property], value);
    }

    /// <summary>Where the shader takes a value; see <see cref="Has"/>.</summary>
    private int Place(string name)
    {
        // Room for 63 ASCII characters and the closing zero that the C side needs; a longer name
        // throws.
        Span<byte> text = stackalloc byte[64];
        var length = System.Text.Encoding.ASCII.GetBytes(name, text);
        text[length] = 0;
        fixed (byte* first = text) return Rlgl.GetLocationUniform(program, (sbyte*)first);
    }

    /// <summary>Whether the shader takes a value there: it has only what its parts need.</summary>
    private static bool Has(int place) => place >= 0;

    private static void Set(int place, Vector4 value) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec4, count: 1);
    private static void Set(int place, Vector3 value) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec3, count: 1);
    private static void Set(int place, float value) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float, count: 1);
    private static void Set(int place, int value) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Int, count: 1);

    private static uint Load(string vertex, string fragment)
    {
        // The added zero ends the C string, and the arrays stay pinned until the call returns.
        fixed (byte* v = System.Text.Encoding.UTF8.GetBytes(vertex + '\0'))
        fixed (byte* f = System.Text.Encoding.UTF8.GetBytes(fragment + '\0'))
            return Rlgl.LoadShaderCode((sbyte*)v, (sbyte*)f);
    }

    private static string Read(string name)
    {
        using var reader = new StreamReader(typeof(LookShader).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }
}
