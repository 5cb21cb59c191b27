namespace Quorvane.Game;

/// <summary>
/// A member of the order of open UI elements: a menu panel, or a view that takes the back key as panels do.
/// </summary>
public interface HierarchyableInterface
{
    /// <summary>The element is the top one.</summary>
    bool isFocused { get; set; }

    void RemovedFromHierarchy();
    bool IsValid();
}
