namespace Quorvane.Engine;

/// <summary>The session's tree of scene objects and the lists of what runs in it.</summary>
public sealed class World : IDisposable
{
    private static readonly SessionValue<World> Shared = new(() => Session.Current.Own(new World()));

    internal readonly List<SceneObject> Dying = [];
    internal readonly List<Component> Unstarted = [];
    internal readonly TaskScheduler Tasks = new();
    internal readonly LayoutQueue Layout;

    /// <summary>Some visible group has to be laid out before places are read.</summary>
    internal bool LayoutIsWaiting;

    /// <summary>How often something with children has moved or needed a new layout.</summary>
    internal int MovesAbove;

    internal readonly List<Canvas> Canvases = [];
    private readonly HookList frame = new();
    private readonly HookList lateFrame = new();
    private readonly HookList resized = new();
    private readonly HookList paused = new();
    private readonly HookList focus = new();
    private readonly HookList quit = new();
    private readonly HookList keys = new();
    private int lastId;

    private World()
    {
        Layout = new LayoutQueue(this);
        SceneRoot = SceneObject.Root(this, "(scene)");
        PersistentRoot = SceneObject.Root(this, "(persistent)");
    }

    public static World Current => Shared.Value;

    /// <summary>The object above the current scene's top objects.</summary>
    internal SceneObject SceneRoot { get; private set; }

    /// <summary>The object above everything that survives scene changes.</summary>
    internal SceneObject PersistentRoot { get; }

    /// <summary>Marks an object at the top of a scene to survive scene changes.</summary>
    public void Keep(SceneObject thing) => thing.SetParent(PersistentRoot);

    /// <summary>The first component of a class among visible objects.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class =>
        SceneRoot.GetBelow<T>(includeInactive) ?? PersistentRoot.GetBelow<T>(includeInactive);

    public List<T> FindAll<T>(bool includeInactive = false) where T : class =>
        [.. SceneRoot.GetAll<T>(includeInactive), .. PersistentRoot.GetAll<T>(includeInactive)];

    public SceneObject? FindByTag(string tag) => FindByTag(SceneRoot, tag) ?? FindByTag(PersistentRoot, tag);

    /// <summary>Runs everything between input and drawing.</summary>
    internal void Step(Clock clock)
    {
        MainThread.Current.Drain();
        Tasks.Resume(clock, endOfFrame: false);
        Tweens.Current.Step(clock);
        RunStarts();
        frame.Run(Component.CallFrame);
        RunStarts();
        lateFrame.Run(Component.CallLateFrame);
        RunStarts();
        for (var i = 0; i < Canvases.Count; i++) Canvases[i].Fit();
        Layout.SettleAll();
        resized.Run(static c => c.NotifyResized());
        Layout.SettleAll();
        Tasks.Resume(clock, endOfFrame: true);
    }

    /// <summary>Runs the last hooks of what was destroyed since the last call.</summary>
    internal void RunLastHooks()
    {
        // A last hook may destroy more objects: the list grows while it is walked.
        for (var i = 0; i < Dying.Count; i++) Dying[i].RunLastHooks();
        Dying.Clear();
    }

    internal void RunStarts()
    {
        for (var i = 0; i < Unstarted.Count; i++)
        {
            if (Unstarted[i].NeedsStart) Unstarted[i].CallStart();
        }
        Unstarted.Clear();
    }

    public void NotifyPaused(bool value) => paused.Run(value, Component.CallPaused);
    public void NotifyFocus(bool value) => focus.Run(value, Component.CallFocus);
    public void NotifyKey(Key key) => keys.Run(key, Component.CallKey);

    public void Dispose()
    {
        quit.Run(Component.CallQuit);
        foreach (var root in new[] { SceneRoot, PersistentRoot })
        {
            foreach (var top in root.Children) top.DestroyNow();
        }
        RunLastHooks();
    }

    /// <summary>How often anything was shown.</summary>
    internal int Shown { get; set; }

    internal int NextId()
    {
        lastId++;
        return lastId;
    }

    /// <summary>Puts an empty top in place of the current scene's, which is destroyed with its last hooks.</summary>
    internal void ReplaceScene()
    {
        var old = SceneRoot;
        SceneRoot = SceneObject.Root(this, "(scene)");
        old.DestroyNow();
        RunLastHooks();
        // Anything that last hooks made belongs to the old scene, unless it was kept.
        foreach (var late in SceneRoot.Children) late.DestroyNow();
    }

    internal void Register(Component component, Component.Hooks hooks) => Change(component, hooks, add: true);
    internal void Unregister(Component component, Component.Hooks hooks) => Change(component, hooks, add: false);

    private void Change(Component component, Component.Hooks hooks, bool add)
    {
        if (hooks == Component.Hooks.None) return;
        ChangeList(frame, Component.Hooks.Frame);
        ChangeList(lateFrame, Component.Hooks.LateFrame);
        ChangeList(resized, Component.Hooks.Resized);
        ChangeList(paused, Component.Hooks.Paused);
        ChangeList(focus, Component.Hooks.Focus);
        ChangeList(quit, Component.Hooks.Quit);
        ChangeList(keys, Component.Hooks.Key);

        void ChangeList(HookList list, Component.Hooks hook)
        {
            if ((hooks & hook) == 0) return;
            if (add) list.Add(component);
            else list.Remove(component);
        }
    }

    private static SceneObject? FindByTag(SceneObject below, string tag)
    {
        foreach (var child in below.Children)
        {
            if (!child.ActiveInScene) continue;
            if (child.Tag == tag) return child;
            if (FindByTag(child, tag) is { } found) return found;
        }
        return null;
    }
}
