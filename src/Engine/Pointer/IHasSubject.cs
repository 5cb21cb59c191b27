namespace Quorvane.Engine;

/// <summary>
/// A row or button that a panel fills. To the pointer it is another thing once it is filled with something else, while
/// a new one in its place that stands for the same is still the same thing.
/// </summary>
public interface IHasSubject
{
    object? Subject { get; }
}
