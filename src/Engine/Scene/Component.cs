using System.Collections.Concurrent;

namespace Quorvane.Engine;

/// <summary>
/// Behaviour or looks of a scene object. Override the hooks you need; they run in this order:
/// created, enabled, (the opener sets fields), start, frame, late frame, disabled, destroyed.
/// </summary>
public abstract class Component : IDestroyable
{
    private static readonly ConcurrentDictionary<Type, Hooks> HooksByType = new();

    internal static readonly Action<Component> CallFrame = static c => c.OnFrame();
    internal static readonly Action<Component> CallLateFrame = static c => c.OnLateFrame();
    internal static readonly Action<Component> CallQuit = static c => c.OnQuit();
    internal static readonly Action<Component, bool> CallPaused = static (c, value) => c.OnPaused(value);
    internal static readonly Action<Component, bool> CallFocus = static (c, value) => c.OnFocus(value);
    internal static readonly Action<Component, Key> CallKey = static (c, key) => c.OnKey(key);

    /// <summary>Bindings that a template made; copies get their own.</summary>
    internal List<Binding>? bindings;

    private Hooks hooks;
    private bool created;
    private bool started;
    private bool enabled = true;
    private System.Numerics.Vector2? lastSize;

    [LivesWithOwner]
    public SceneObject Object { get; private set; } = null!;

    public bool IsDestroyed { get; private set; }

    /// <summary>
    /// Enabled and on a shown object; true until the end of the frame in which that object is destroyed.
    /// </summary>
    public bool IsRunning { get; private set; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Object == null || IsDestroyed) return;
            UpdateRunning();
            OnSwitched();
        }
    }

    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnStart() { }
    protected virtual void OnFrame() { }
    protected virtual void OnLateFrame() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }

    /// <summary>The object's rectangle has changed its size since the last layout.</summary>
    protected virtual void OnResized() { }

    protected virtual void OnParentChanged() { }
    protected virtual void OnPaused(bool paused) { }
    protected virtual void OnFocus(bool focus) { }
    protected virtual void OnQuit() { }

    /// <summary>
    /// Called once for each press, while no text field has the focus; objects above that field hear it all the same.
    /// </summary>
    protected virtual void OnKey(Key key) { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public GameTask? Run(IEnumerator<Wait> steps, string? name = null) => Object.Run(steps, name);

    /// <summary>Takes the component off its object; gone at once, last hooks included.</summary>
    public void Remove()
    {
        if (IsDestroyed) return;
        MarkDestroyed();
        Object.components.Remove(this);
        Object.ComponentsChanged();
        RunLastHooks();
    }

    public override string ToString() => $"{GetType().Name} on {Object}";

    internal void Attach(SceneObject owner)
    {
        if (Object != null) throw new InvalidOperationException($"{this} is already on an object.");
        Object = owner;
        hooks = HooksByType.GetOrAdd(GetType(), static type => FindHooks(type));
    }

    internal void Create()
    {
        if (created || IsDestroyed) return;
        created = true;
        Guard(static c => c.OnCreated());
    }

    internal void UpdateRunning()
    {
        var runs = enabled && created && !IsDestroyed && Object.IsShown;
        if (runs == IsRunning) return;
        IsRunning = runs;
        var world = Object.world;
        if (runs)
        {
            world.Register(this, hooks);
            if (!started) world.Unstarted.Add(this);
            Guard(static c => c.OnEnabled());
        }
        else
        {
            world.Unregister(this, hooks);
            Guard(static c => c.OnDisabled());
        }
    }

    /// <summary>Copies the state that isn't in public members.</summary>
    internal virtual void CopyFrom(Component source) => enabled = source.enabled;

    /// <summary>The enabled flag has changed, perhaps on a hidden object.</summary>
    internal virtual void OnSwitched() { }

    internal bool NeedsStart => !started && IsRunning;

    internal void CallStart()
    {
        started = true;
        Guard(static c => c.OnStart());
    }

    internal void NotifyResized()
    {
        var size = Object.Size;
        if (size == lastSize) return;
        var isFirst = lastSize == null;
        lastSize = size;
        if (!isFirst) OnResized();
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    internal void RunLastHooks()
    {
        UpdateRunning();
        if (created) Guard(static c => c.OnDestroyed());
    }

    internal void NotifyParentChanged()
    {
        if ((hooks & Hooks.ParentChanged) != 0) Guard(static c => c.OnParentChanged());
    }

    internal void Guard(Action<Component> hook) => Guard(hook, static (c, h) => h(c));

    internal void Guard<T>(T value, Action<Component, T> hook)
    {
        try
        {
            hook(this, value);
        }
        catch (Exception e)
        {
            Log.Error($"{this}: {e.Message}", e);
        }
    }

    private static Hooks FindHooks(Type type)
    {
        var found = Hooks.None;
        foreach (var hook in Enum.GetValues<Hooks>())
        {
            if (hook == Hooks.None) continue;
            var method = type.GetMethod("On" + hook, System.Reflection.BindingFlags.Instance |
                System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Public)!;
            if (method.DeclaringType != typeof(Component)) found |= hook;
        }
        return found;
    }

    /// <summary>The hooks that are called for many objects at once: only those that have them are asked.</summary>
    [Flags]
    internal enum Hooks
    {
        None = 0, Frame = 1, LateFrame = 2, Resized = 4, ParentChanged = 8, Paused = 16, Focus = 32, Quit = 64,
        Key = 128,
    }
}
