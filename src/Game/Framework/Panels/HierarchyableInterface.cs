namespace Quorvane.Game;

/// <summary>A member of the order of open UI elements, as menu panels are.</summary>
public interface HierarchyableInterface
{
    /// <summary>The element is the top one.</summary>
    bool isFocused { get; set; }

    void RemovedFromHierarchy();
    bool IsValid();
}
