/*
 * Keeps materials by name and fills the collection from an XML file when it is constructed. Each
 * entry passes through Read, which checks its attributes, and then through Add, which code can
 * also call later to add or replace a look.
 */
using System.Numerics;
using System.Xml.Linq;

namespace Quorvane.Engine;

/// <summary>
/// The session's shared materials, by name without regard to case: those that come with the program, and what is added.
/// </summary>
public sealed class Materials
{
    private static readonly SessionValue<Materials> Shared =
        new(() => new Materials(Path.Combine(AppFiles.Folder(Path.Combine("content", "builtin")), "materials.xml")));

    private readonly Dictionary<string, Material> known = new(StringComparer.OrdinalIgnoreCase);

    internal Materials(string file)
    {
        // Without the file the collection simply starts empty.
        if (!File.Exists(file)) return;
        foreach (var entry in AppFiles.ReadXml(file).Root!.Elements("Material")) Add(Read(entry));
    }

    public static Materials Current => Shared.Value;

    public IEnumerable<string> Names => known.Keys;

    public Material? Find(string name) => known.GetValueOrDefault(name);

    public Material Add(Material material)
    {
        // A name that differs only in case replaces the material, but Names keeps the spelling
        // that was added first.
        known[material.Name] = material;
        return material;
    }

    private static Material Read(XElement entry)
    {
        var material =
            new Material((string?)entry.Attribute("name") ?? throw new FormatException("A material has no name."));
        // Unknown attributes throw, since setting them would quietly register a new property. A
        // value is tried as a colour first, then as four numbers, then as a single one stored in
        // X, where GetFloat reads it.
        foreach (var value in entry.Attributes())
        {
            var name = value.Name.LocalName;
            if (name == "name") continue;
            if (name == "additive") material.IsAdditive = ValueReader.ReadFlag(value.Value);
            else if (!Array.Exists(MaterialProperty.Drawn, p => p.Name == name))
                throw new FormatException($"The material {material.Name} sets {name}, which no look has.");
            else if (Color.TryParse(value.Value, out var color)) material.Set(name, color);
            else material.Set(name, ValueReader.Numbers(value.Value, 1, 4) is [var x, var y, var z, var w]
                ? new Vector4(x, y, z, w)
                : new Vector4(ValueReader.Number(value.Value), 0, 0, 0));
        }
        return material;
    }
}
