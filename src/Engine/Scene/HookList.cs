namespace Quorvane.Engine;

/// <summary>
/// The components that have one kind of hook. It may change while it runs; newcomers wait for the next run.
/// </summary>
internal sealed class HookList
{
    private readonly List<Component?> components = [];
    private readonly Dictionary<Component, int> places = [];
    private int running;
    private int gone;

    public void Add(Component component)
    {
        places[component] = components.Count;
        components.Add(component);
    }

    public void Remove(Component component)
    {
        if (!places.Remove(component, out var place)) return;
        components[place] = null;
        gone++;
    }

    public void Run(Action<Component> hook) => Run(hook, static (c, h) => h(c));

    public void Run<T>(T value, Action<Component, T> hook)
    {
        running++;
        for (int i = 0, count = components.Count; i < count; i++)
        {
            if (components[i] is { IsDestroyed: false } component) component.Guard(value, hook);
        }
        running--;
        Tidy();
    }

    /// <summary>Closes the gaps of components that are gone, once there are many.</summary>
    private void Tidy()
    {
        if (running > 0 || gone <= 16 || gone * 2 < components.Count) return;
        components.RemoveAll(static c => c == null);
        gone = 0;
        places.Clear();
        for (var i = 0; i < components.Count; i++) places[components[i]!] = i;
    }
}
