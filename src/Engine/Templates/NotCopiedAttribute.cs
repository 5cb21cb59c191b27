namespace Quorvane.Engine;

/// <summary>
/// A value that follows from others, or belongs to one object alone: copies don't take it, and templates can't set it
/// unless it has a [TemplateName].
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotCopiedAttribute : Attribute;
