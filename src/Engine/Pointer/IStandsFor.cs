namespace Quorvane.Engine;

/// <summary>
/// A row or button that a panel fills. Filled with something else it is another thing to
/// the pointer, and a new one in its place that stands for the same is the same thing.
/// </summary>
public interface IStandsFor
{
    object? Subject { get; }
}
