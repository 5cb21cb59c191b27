namespace Quorvane.Engine;

public sealed partial class SceneObject
{
    private List<GameTask>? tasks;

    /// <summary>
    /// The object and everything above it are active, as its hooks were last told. A destroyed one stays shown until
    /// its last hooks run.
    /// </summary>
    internal bool IsShown
    {
        get => at.IsShown;
        private set => at.IsShown = value;
    }

    /// <summary>Rises each time something is shown: a higher number means that it appeared later.</summary>
    internal int ShownOrder { get; private set; }

    /// <summary>
    /// Destroys the object: it is gone at once for all code that asks. Its last hooks run at the end of the frame, and
    /// plain fields stay readable.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        Leave();
        MarkDestroyed();
        world.Dying.Add(this);
    }

    /// <summary>Like <see cref="Destroy"/>, with the last hooks run inside the call.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Leave();
        MarkDestroyed();
        RunLastHooks();
    }

    /// <summary>Destroys the children, except for those tagged "DoNotDestroy".</summary>
    public void DestroyChildren(bool now = false)
    {
        foreach (var child in Children)
        {
            if (child.Tag == "DoNotDestroy") continue;
            if (now) child.DestroyNow();
            else child.Destroy();
        }
    }

    /// <summary>
    /// Starts a sequence of steps that ends with this object; null if the object is hidden or destroyed.
    /// </summary>
    public GameTask? Run(IEnumerator<Wait> steps, string? name = null)
    {
        // What was destroyed counts as shown until its last hooks have run.
        if (IsDestroyed || (!ActiveInScene && !IsBeingShown))
        {
            steps.Dispose();
            return null;
        }
        var task = new GameTask(this, steps, name ?? steps.GetType().Name);
        tasks ??= [];
        tasks.Add(task);
        task.Begin();
        if (!task.HasEnded) world.Tasks.Add(task);
        return task;
    }

    /// <summary>
    /// Whether the object is about to be shown with its parents. They fill their lists in their own hooks, which run
    /// before the children are shown.
    /// </summary>
    private bool IsBeingShown
    {
        get
        {
            for (var thing = this; !thing.IsShown; thing = thing.parent)
            {
                if (!thing.active || thing.IsDestroyed || thing.parent == null) return false;
            }
            return true;
        }
    }

    public void StopTasks()
    {
        if (tasks == null) return;
        foreach (var task in tasks.ToArray()) task.Stop();
    }

    public void StopTasks(string name)
    {
        if (tasks == null) return;
        foreach (var task in tasks.ToArray())
        {
            if (task.Name == name) task.Stop();
        }
    }

    internal void Forget(GameTask task) => tasks?.Remove(task);

    internal void UpdateShown()
    {
        var shown = active && parent is { IsShown: true } && !IsDestroyed;
        if (shown == IsShown) return;
        if (shown) Show();
        else Hide();
    }

    private void Show()
    {
        IsShown = true;
        world.Shown++;
        ShownOrder = world.Shown;
        world.Layout.Shown(this);
        for (var i = 0; i < components.Count && IsShown; i++) components[i].Create();
        for (var i = 0; i < components.Count && IsShown; i++) components[i].UpdateRunning();
        foreach (var child in Children)
        {
            if (!IsShown) return;
            if (!child.IsDestroyed) child.UpdateShown();
        }
    }

    private void Hide()
    {
        IsShown = false;
        StopTasks();
        for (var i = 0; i < components.Count && !IsShown; i++) components[i].UpdateRunning();
        foreach (var child in Children)
        {
            if (IsShown) return;
            child.UpdateShown();
        }
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components) component.MarkDestroyed();
        for (var i = 0; i < childCount; i++) children[i].MarkDestroyed();
        StopTasks();
    }

    /// <summary>Runs the last hooks of the object and everything below it.</summary>
    internal void RunLastHooks()
    {
        IsShown = false;
        for (var i = 0; i < components.Count; i++) components[i].RunLastHooks();
        for (var i = 0; i < childCount; i++) children[i].RunLastHooks();
    }

    private void ParentChanged()
    {
        for (var i = 0; i < components.Count; i++) components[i].NotifyParentChanged();
        foreach (var child in Children) child.ParentChanged();
    }
}
