namespace Quorvane.Game;

/// <summary>Blanks in an enumeration's name don't count: "Your Ship" is YourShip.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class WithoutBlanksAttribute : Attribute;
