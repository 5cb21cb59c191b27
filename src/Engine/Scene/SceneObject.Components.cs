namespace Quorvane.Engine;

public sealed partial class SceneObject
{
    internal readonly List<Component> components = [];

    /// <summary>Parts that the painter and the layout ask for in every frame, kept at hand.</summary>
    internal PaintComponent[]? painted;
    internal DrawOffset? offset;
    internal LayoutGroup? group;
    internal LayoutElement? element;
    internal IMeasured? content;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Shakes, recoil and the like: seen by the player, by nothing else.</summary>
    public DrawOffset DrawOffset => offset ??= new DrawOffset();

    /// <summary>
    /// Draws a moving object on whole window pixels, with everything below it, where its lines would otherwise change
    /// width as it moves.
    /// </summary>
    public bool SnapsToPixels { get; set; }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    public void Add(Component component)
    {
        component.Attach(this);
        if (IsDestroyed)
        {
            component.MarkDestroyed();
            return;
        }
        components.Add(component);
        ComponentsChanged();
        if (!IsShown) return;
        component.Create();
        component.UpdateRunning();
    }

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T { } found && !component.IsDestroyed) return found;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a class or interface on this object or below it.</summary>
    public T? GetBelow<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !ActiveInScene) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < childCount; i++)
        {
            if (children[i].GetBelow<T>(includeInactive) is { } found) return found;
        }
        return null;
    }

    /// <summary>The first component of a class or interface on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var up = this; up != null; up = up.parent)
        {
            if (up.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>All components of a type on this object and below it, in the order of the tree.</summary>
    public List<T> GetAll<T>(bool includeInactive = true) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void ComponentsChanged()
    {
        // Groups also apply to the object's own graphic, a mask only to what is below.
        painted = components.Exists(static c => c is PaintComponent)
            ? [.. components.OfType<PaintComponent>().OrderBy(static c => c switch { Mask => 2, Graphic => 1, _ => 0 })]
            : null;
        group = Get<LayoutGroup>();
        element = Get<LayoutElement>();
        content = Get<IMeasured>();
        ContentChanged();
    }

    private void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInScene) return;
        foreach (var component in components)
        {
            if (component is T { } match && !component.IsDestroyed) found.Add(match);
        }
        for (var i = 0; i < childCount; i++) children[i].Collect(found, includeInactive);
    }
}
