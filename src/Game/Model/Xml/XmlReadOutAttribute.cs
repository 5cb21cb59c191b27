namespace Quorvane.Game;

/// <summary>Marks a member that is written, but never read from a document.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class XmlReadOutAttribute : Attribute;
