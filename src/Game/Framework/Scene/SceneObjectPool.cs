/*
 * Recycles list items: Return parks them under an inactive holder, and GetNext hands back the
 * first living idle one whose ItemIdentifier matches the template's, or else copies the template's
 * object.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Keeps objects that aren't shown any more, so that a list can reuse them.</summary>
public class SceneObjectPool<T> : IDisposable where T : Component, IPoolItem
{
    private readonly SceneObject parent;
    private readonly SceneObject holder;
    private readonly List<T> idle = [];

    public SceneObjectPool(SceneObject parentObject)
    {
        parent = parentObject;
        holder = new SceneObject("Idle cells", parent) { Active = false };
    }

    /// <summary>
    /// Idle items only: GetNext takes an item off the list when it hands it out.
    /// </summary>
    public int Count => idle.Count;

    /// <summary>The one that was returned first, or a new copy.</summary>
    public T GetNext(IPoolItem template)
    {
        var at = idle.FindIndex(i => i.IsAlive() && i.ItemIdentifier == template.ItemIdentifier);
        if (at < 0) return template.ItemComponent.Object.Copy(parent).Get<T>()!;
        var item = idle[at];
        idle.RemoveAt(at);
        item.Object.SetParent(parent, keepPlace: false);
        item.Object.Active = true;
        return item;
    }

    public void Return(T item)
    {
        item.Object.Active = false;
        // Position and rotation are cleared so that the next use doesn't inherit them; scale is
        // left as it is.
        item.Object.Position = default;
        item.Object.LocalRotation = 0;
        item.Object.SetParent(holder, keepPlace: false);
        idle.Add(item);
    }

    public virtual void Dispose()
    {
        // Only idle items are destroyed; those handed out and not returned are left alone.
        foreach (var item in idle) item.OrNull()?.Object.Destroy();
        idle.Clear();
        holder.Destroy();
        GC.SuppressFinalize(this);
    }
}
