namespace Quorvane.Engine;

/// <summary>
/// A component or an operation that templates can't name. Players take templates from others, and those may press each
/// button of the game, but do nothing that no button does.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class NotInTemplatesAttribute : Attribute;
