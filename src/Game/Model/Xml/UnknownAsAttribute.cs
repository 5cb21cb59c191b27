namespace Quorvane.Game;

/// <summary>The member that a name which the enumeration doesn't know reads as; without this the one numbered 0.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class UnknownAsAttribute(object member) : Attribute
{
    public object Member { get; } = member;
}
