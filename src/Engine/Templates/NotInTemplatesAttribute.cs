namespace Quorvane.Engine;

/// <summary>
/// A component or a method that templates can't name. Players use templates by others, which may press every button in
/// the game, but mustn't do anything that no button does.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class NotInTemplatesAttribute : Attribute;
