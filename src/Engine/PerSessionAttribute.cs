namespace Quorvane.Engine;

/// <summary>
/// Keeps a class-wide property in the session: <c>[PerSession]
/// public static partial bool returnToGalaxyView { get; set; }</c>.
/// The rest is generated.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PerSessionAttribute : Attribute
{
    /// <summary>The initial value, if it isn't the type's default or, for a text, the empty one.</summary>
    public object? Start { get; set; }

    /// <summary>The name of a static method without arguments that makes the initial value.</summary>
    public string? From { get; set; }
}
