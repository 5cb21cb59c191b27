namespace Quorvane.Game;

/// <summary>Marks a date for which the origin date stands for "none", and is written as an empty text.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OrNoDateAttribute : Attribute;
