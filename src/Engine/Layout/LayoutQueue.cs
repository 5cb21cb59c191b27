namespace Quorvane.Engine;

/// <summary>
/// Knows which groups must place their children again. That happens before drawing, or at once when code reads a place
/// or size that such a group decides. Hidden groups wait until they are shown or read.
/// </summary>
internal sealed class LayoutQueue(World world)
{
    private const int MaxRounds = 64;

    private readonly HashSet<SceneObject> stale = [];
    private bool running;

    public void ChildrenChanged(SceneObject? parent)
    {
        if (parent != null) Mark(parent);
    }

    /// <summary>The object's content may want another size: its own group and the one above must look again.</summary>
    public void ContentChanged(SceneObject thing)
    {
        if (thing.group != null) Mark(thing);
        if (thing.parent is { group: not null } above) Mark(above);
    }

    public void SizeChanged(SceneObject thing)
    {
        if (thing.group is { Enabled: true }) Add(thing);
    }

    public void Shown(SceneObject thing)
    {
        if (thing.layoutIsStale) Queue(thing);
    }

    /// <summary>Lays out whatever determines an object's place and size, which are about to be read.</summary>
    public void Settle(SceneObject thing)
    {
        if (running || stale.Count == 0 && thing.IsShown) return;
        for (var round = 0; round < MaxRounds; round++)
        {
            SceneObject? top = null;
            for (var up = thing; up != null; up = up.parent)
            {
                if (up.layoutIsStale) top = up;
            }
            if (top == null) return;
            LayOut(top);
        }
    }

    public void SettleAll()
    {
        // Each change needs at most one round of its own. More rounds would mean that two groups push each other for
        // ever.
        var rounds = MaxRounds + stale.Count;
        for (var round = 0; round < rounds && stale.Count > 0; round++)
        {
            var next = stale.First();
            if (next is { IsDestroyed: false, IsShown: true }) Settle(next);
            Done(next);
            if (round == rounds - 1 && stale.Count > 0) Log.Warning($"The layout of {next} doesn't settle.");
        }
    }

    private void Mark(SceneObject thing)
    {
        if (thing.group is not { Enabled: true }) return;
        if (thing.layoutIsStale && !running) return;
        Add(thing);
        // What a group wants determines its own size and its neighbours' places.
        if (running) return;
        thing.InvalidateFittedSize();
        if (thing.parent is { group: not null } above) Mark(above);
    }

    private void Add(SceneObject thing)
    {
        thing.layoutIsStale = true;
        // Places below this object are worked out when they are read. The count tells them to settle the layout first.
        world.MovesAbove++;
        if (thing.IsShown) Queue(thing);
    }

    private void Queue(SceneObject thing)
    {
        stale.Add(thing);
        world.LayoutIsWaiting = true;
    }

    private void Done(SceneObject thing)
    {
        stale.Remove(thing);
        world.LayoutIsWaiting = stale.Count > 0;
    }

    private void LayOut(SceneObject top)
    {
        running = true;
        try
        {
            Arrange(top, horizontal: true);
            Arrange(top, horizontal: false);
        }
        finally
        {
            running = false;
        }
    }

    private void Arrange(SceneObject thing, bool horizontal)
    {
        if (!horizontal)
        {
            thing.layoutIsStale = false;
            Done(thing);
        }
        if (thing.group is not { Enabled: true } group) return;
        if (thing.FitsContent(horizontal)) thing.Give(horizontal, LayoutSizes.Preferred(thing, horizontal));
        group.Arrange(horizontal);
        for (var i = 0; i < thing.childCount; i++)
        {
            var child = thing.children[i];
            if (child.group != null && LayoutGroup.Places(child)) Arrange(child, horizontal);
        }
    }
}
