namespace Quorvane.Game;

/// <summary>Marks a class whose objects belong to their holder: their values are part of the holder's state.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepStateAttribute : Attribute;
