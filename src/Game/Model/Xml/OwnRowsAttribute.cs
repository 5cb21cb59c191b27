namespace Quorvane.Game;

/// <summary>
/// Marks a list whose records have rows of their own in a world's file. It is written for others, and left out where
/// the record itself is kept.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class OwnRowsAttribute : Attribute;
