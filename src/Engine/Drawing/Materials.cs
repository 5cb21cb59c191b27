namespace Quorvane.Engine;

/// <summary>The session's shared materials, by name.</summary>
public sealed class Materials
{
    private static readonly SessionValue<Materials> Shared = new(() => new Materials());

    private readonly Dictionary<string, Material> known = [];

    public static Materials Current => Shared.Value;

    public IEnumerable<string> Names => known.Keys;

    public Material? Find(string name) => known.GetValueOrDefault(name);

    public Material Add(Material material) => known[material.Name] = material;
}
