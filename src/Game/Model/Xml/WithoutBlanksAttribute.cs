namespace Quorvane.Game;

/// <summary>Marks an enumeration in whose names blanks don't count: "Your Ship" is YourShip.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithoutBlanksAttribute : Attribute;
