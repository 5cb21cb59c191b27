using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The open UI elements, oldest first. The last one has the focus and takes the back key.</summary>
public static class UIHierarchyController
{
    private static readonly SessionValue<List<(string Key, HierarchyableInterface Element)>> Shared =
        new(static () => []);

    private static List<(string Key, HierarchyableInterface Element)> Hierarchy => Shared.Value;

    /// <summary>Forgets the elements that are gone.</summary>
    public static void ValidateHierarchy() => Hierarchy.RemoveAll(static e => !e.Element.IsValid());

    /// <summary>A separate list: elements may leave while the caller goes through it.</summary>
    public static List<T> GetHierarchyElements<T>() where T : class
    {
        ValidateHierarchy();
        return [.. Hierarchy.Select(static e => e.Element).OfType<T>()];
    }

    /// <summary>
    /// Whether an open element fits a condition. It allocates nothing, so it can be asked in every frame.
    /// </summary>
    public static bool Any<T>(Predicate<T> holds) where T : class
    {
        ValidateHierarchy();
        foreach (var (_, element) in Hierarchy)
        {
            if (element is T wanted && holds(wanted)) return true;
        }
        return false;
    }

    public static int NumberOfElementsInHierarchy()
    {
        ValidateHierarchy();
        return Hierarchy.Count;
    }

    /// <summary>A key is the name that the element's object had when it was added.</summary>
    public static bool HierarchyContainsKey(string key)
    {
        ValidateHierarchy();
        return Hierarchy.Exists(e => e.Key == key);
    }

    public static void AddToHierarchy(HierarchyableInterface element)
    {
        ValidateHierarchy();
        if (element is not Component component)
        {
            Log.Error("Only a component of a scene object can be in the UI hierarchy.");
            return;
        }
        element.isFocused = true;
        foreach (var (_, other) in Hierarchy.ToArray())
        {
            if (other.isFocused) other.isFocused = false;
        }
        Hierarchy.Add((component.Object.Name, element));
    }

    public static void RemoveFromHierarchy(HierarchyableInterface element)
    {
        ValidateHierarchy();
        element.isFocused = false;
        var index = Hierarchy.FindIndex(e => e.Element == element);
        if (index >= 0)
        {
            Hierarchy.RemoveAt(index);
            element.RemovedFromHierarchy();
        }
        if (GetTopHierarchyElement() is { } top) top.isFocused = true;
    }

    public static HierarchyableInterface? GetTopHierarchyElement()
    {
        ValidateHierarchy();
        return Hierarchy.Count == 0 ? null : Hierarchy[^1].Element;
    }

    public static void RemoveTopHierarchyElement()
    {
        if (GetTopHierarchyElement() is { } top) RemoveFromHierarchy(top);
    }
}
