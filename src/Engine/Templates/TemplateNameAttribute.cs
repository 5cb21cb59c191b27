namespace Quorvane.Engine;

/// <summary>
/// Another name by which templates know a member. Also lets them set a [NotCopied] one that its class copies by itself.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TemplateNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
