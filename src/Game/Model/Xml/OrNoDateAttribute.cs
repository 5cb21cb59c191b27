namespace Quorvane.Game;

/// <summary>A date for which the origin date stands for "none" and is written as the empty text.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OrNoDateAttribute : Attribute;
