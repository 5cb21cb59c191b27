namespace Quorvane.Game;

/// <summary>Another name by which a member of an enumeration can be read. It is written by its own name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisplayNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
