namespace Quorvane.Game;

/// <summary>Takes no part in the XML form.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotXmlAttribute : Attribute;
