namespace Quorvane.Game;

/// <summary>Marks a member that isn't part of the XML form.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotXmlAttribute : Attribute;
