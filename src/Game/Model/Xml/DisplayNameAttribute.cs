namespace Quorvane.Game;

/// <summary>Another name by which an enumeration's member is read; written is the member's own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisplayNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
