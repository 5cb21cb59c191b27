using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>
/// Decides which rows of a list are shown. Call <see cref="FiltersChangedDelegate"/> when the player changes it.
/// </summary>
public abstract class FilterControllerBase : Component
{
    /// <summary>Set by the list that ran the filter last.</summary>
    [NotCopied]
    public Action? FiltersChangedDelegate;

    public abstract List<T> RunFilter<T>(List<T> items);
}
