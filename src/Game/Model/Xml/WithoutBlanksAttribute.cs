namespace Quorvane.Game;

/// <summary>Marks an enumeration whose names may be written with spaces: "Your Ship" is YourShip.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithoutBlanksAttribute : Attribute;
