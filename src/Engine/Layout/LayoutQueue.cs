namespace Quorvane.Engine;

/// <summary>Knows which groups must lay out their children anew, and does it when a place or size is read.</summary>
internal sealed class LayoutQueue
{
    private readonly HashSet<SceneObject> dirty = [];

    public void ChildrenChanged(SceneObject? group) { }
    public void SizeChanged(SceneObject thing) { }

    public void Settle(SceneObject thing)
    {
        if (dirty.Count == 0) return;
    }

    public void SettleAll() { }
}
