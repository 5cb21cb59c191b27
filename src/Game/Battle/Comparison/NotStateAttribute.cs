namespace Quorvane.Game;

/// <summary>
/// No later step reads it, or reads the same from elsewhere: looks, sounds, real time and kept answers. Two runs of a battle may
/// differ in it. On a class: in all of it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class, Inherited = false)]
public sealed class NotStateAttribute : Attribute;
