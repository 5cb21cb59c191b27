namespace Quorvane.Engine;

/// <summary>
/// A value that follows from others, or belongs to one object alone: copies don't take it, templates can't set it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
