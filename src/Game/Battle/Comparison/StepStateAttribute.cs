namespace Quorvane.Game;

/// <summary>Belongs to whoever holds it: its values are part of the holder's state.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepStateAttribute : Attribute;
