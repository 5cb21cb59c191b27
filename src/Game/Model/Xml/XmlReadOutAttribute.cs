namespace Quorvane.Game;

/// <summary>Written, but never taken from a document.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlReadOutAttribute : Attribute;
