namespace Quorvane.Game;

/// <summary>
/// The XML name of a record's element, or of a member's attribute or child element, if it isn't the declared one.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
