namespace Quorvane.Engine;

/// <summary>
/// A row or button that a panel fills. To the pointer, it is another thing once its subject has changed, while a new
/// row in its place with the same subject is still the same thing.
/// </summary>
public interface IHasSubject
{
    object? Subject { get; }
}
