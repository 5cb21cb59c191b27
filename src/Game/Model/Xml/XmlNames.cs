namespace Quorvane.Game;

/// <summary>The name of a record's element, or of a member's attribute or child element, where it isn't the declared one.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Takes no part in the XML form.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotXmlAttribute : Attribute;

/// <summary>A list whose items stand directly under the record's element, and not in an element of their own.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlItemsAttribute : Attribute;

/// <summary>A date for which the origin date stands for "none" and is written as the empty text.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OrNoDateAttribute : Attribute;

/// <summary>The member that a name which the enumeration doesn't know reads as; without this the one numbered 0.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class UnknownAsAttribute(object member) : Attribute
{
    public object Member { get; } = member;
}

/// <summary>Blanks in an enumeration's name don't count: "Your Ship" is YourShip.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithoutBlanksAttribute : Attribute;

/// <summary>Another name by which an enumeration's member is read; written is the member's own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DisplayNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Written, but never taken from a document.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlReadOutAttribute : Attribute;
