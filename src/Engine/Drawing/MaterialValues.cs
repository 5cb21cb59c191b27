using System.Numerics;

namespace Quorvane.Engine;

/// <summary>
/// Some values by property: a material's own, or those with which one graphic overrides a shared material.
/// </summary>
public class MaterialValues
{
    private Vector4[] values = [];

    /// <summary>A bit for each id.</summary>
    private ulong[] isSet = [];

    /// <summary>The version for which the parts were last worked out.</summary>
    private int? partsVersion;
    private LookParts parts;

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    /// <summary>The parts of the shader that these values need; None leaves the picture as it is.</summary>
    internal LookParts Parts
    {
        get
        {
            if (partsVersion == Version) return parts;
            partsVersion = Version;
            parts = LookParts.None;
            for (var id = 0; id < MaterialProperty.Drawn.Length; id++)
            {
                if (Get(id) != MaterialProperty.Drawn[id].Neutral) parts |= MaterialProperty.Drawn[id].Needs;
            }
            return parts;
        }
    }

    /// <summary>Whether both draw alike, so that their graphics can go to the device together.</summary>
    internal static bool Same(MaterialValues? a, MaterialValues? b)
    {
        if (a == b) return true;
        if (a == null || b == null) return false;
        for (var id = 0; id < MaterialProperty.Drawn.Length; id++)
        {
            // What a graphic doesn't set comes from its material; a material itself has nothing beneath.
            if (a.Get(id) != b.Get(id) || a is not Material && a.Has(id) != b.Has(id)) return false;
        }
        return true;
    }

    public float GetFloat(string name) => Get(MaterialProperty.Id(name)).X;

    public Color GetColor(string name)
    {
        var value = Get(MaterialProperty.Id(name));
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public void Set(string name, float value) => Set(MaterialProperty.Id(name), new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) =>
        Set(MaterialProperty.Id(name), new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string name, Vector4 value) => Set(MaterialProperty.Id(name), value);

    public bool Has(int id) => id >> 6 < isSet.Length && (isSet[id >> 6] >> (id & 63) & 1) != 0;

    public Vector4 Get(int id)
    {
        if (Has(id)) return values[id];
        return id < MaterialProperty.Drawn.Length ? MaterialProperty.Drawn[id].Neutral : default;
    }

    public void Set(int id, Vector4 value)
    {
        if (Has(id) && values[id] == value) return;
        if (id >= values.Length)
        {
            Array.Resize(ref values, Math.Max(id + 1, MaterialProperty.Drawn.Length));
            Array.Resize(ref isSet, (values.Length + 63) / 64);
        }
        values[id] = value;
        isSet[id >> 6] |= 1ul << (id & 63);
        Version++;
    }

    public void Clear()
    {
        Array.Clear(isSet);
        Version++;
    }

    public void CopyFrom(MaterialValues other)
    {
        values = [.. other.values];
        isSet = [.. other.isSet];
        Version++;
    }
}
