namespace Quorvane.Game;

/// <summary>A list whose records a world keeps each in a row of its own: written for others, left out where the record itself is kept.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OwnRowsAttribute : Attribute;
