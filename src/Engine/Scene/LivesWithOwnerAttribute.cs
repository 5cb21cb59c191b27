namespace Quorvane.Engine;

/// <summary>The object in this member lives as long as its holder: a null test on it tells the truth.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LivesWithOwnerAttribute : Attribute;
