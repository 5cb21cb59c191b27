namespace Quorvane.Game;

/// <summary>What can stand in the order of open UI elements: menu panels, and views that take the back key as they do.</summary>
public interface HierarchyableInterface
{
    /// <summary>It is the top one.</summary>
    bool isFocused { get; set; }

    void RemovedFromHierarchy();
    bool IsValid();
}
