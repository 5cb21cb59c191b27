namespace Quorvane.Game;

/// <summary>A list whose items stand directly under the record's element, and not in an element of their own.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlItemsAttribute : Attribute;
