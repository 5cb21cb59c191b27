namespace Quorvane.Engine;

/// <summary>
/// A component or an operation that templates can't name. Players use templates by others, which may press every button
/// in the game, but do nothing that no button does.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class NotInTemplatesAttribute : Attribute;
