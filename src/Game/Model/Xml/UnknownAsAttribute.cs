namespace Quorvane.Game;

/// <summary>
/// The member that stands for names that the enumeration doesn't know. Without this attribute it is the one numbered 0.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class UnknownAsAttribute(object member) : Attribute
{
    public object Member { get; } = member;
}
