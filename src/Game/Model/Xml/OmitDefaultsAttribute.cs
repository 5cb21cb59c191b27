namespace Quorvane.Game;

/// <summary>
/// Marks a child record that is written without the values that a new one also has. It is for large records with few
/// values that are sent often.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class OmitDefaultsAttribute : Attribute;
