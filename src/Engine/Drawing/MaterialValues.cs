namespace Quorvane.Engine;

/// <summary>What the one shader reads: the numbers of hue, outline, glow and the other looks, by name.</summary>
public sealed class MaterialValues
{
    // Filled in by the material work: names, defaults and the order in which the shader takes them.
}
