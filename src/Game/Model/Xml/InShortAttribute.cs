namespace Quorvane.Game;

/// <summary>A child record that leaves out what a new one says as well: few values of a large record, sent often.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class InShortAttribute : Attribute;
