namespace Quorvane.Game;

/// <summary>
/// Marks a field that no later step needs: looks, sounds, real time, and answers that are kept but follow from other
/// fields. Two runs of a battle may differ in it. On a class it counts for all fields.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class, Inherited = false)]
public sealed class NotStateAttribute : Attribute;
