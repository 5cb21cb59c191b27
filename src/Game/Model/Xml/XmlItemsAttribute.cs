namespace Quorvane.Game;

/// <summary>Marks a list whose items are directly under the record's element, not in an element of their own.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlItemsAttribute : Attribute;
