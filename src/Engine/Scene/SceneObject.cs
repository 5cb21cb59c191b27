namespace Quorvane.Engine;

/// <summary>
/// One thing in a scene: a widget, a room, a crew member, a battle's missile. It has one transform, which is also a
/// rectangle, ordered children and components that give it behaviour and looks.
/// </summary>
public sealed partial class SceneObject : IDestroyable
{
    internal readonly World world;
    internal SceneObject[] children = [];
    internal int childCount;
    internal bool childrenAreShared;
    internal SceneObject? parent;
    private bool active = true;

    /// <summary>Makes an object below the parent, or at the top of the current scene.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(World.Current, name)
    {
        (parent ?? world.SceneRoot).Adopt(this);
    }

    private SceneObject(World world, string name)
    {
        this.world = world;
        Name = name;
        Id = world.NextId();
    }

    /// <summary>Makes an object outside of every scene: none of it runs until it gets a parent that does.</summary>
    public static SceneObject Apart(string name) => new(World.Current, name);

    internal static SceneObject Root(World world, string name) => new(world, name) { isRoot = true, IsShown = true };

    public int Id { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "Untagged";

    /// <summary>File and line of the template that it was made from; null for what code makes.</summary>
    public string? Source { get; internal set; }

    /// <summary>The number by which cameras choose what they see.</summary>
    public int Layer { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Null at the top of a scene.</summary>
    [LivesWithOwner]
    public SceneObject? Parent => parent is { isRoot: true } ? null : parent;

    public ChildList Children => new(this);

    private bool isRoot;

    /// <summary>The object's own flag. It is shown and runs only while all its parents are active, too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed) return;
            active = value;
            world.Layout.ChildrenChanged(parent);
            UpdateShown();
        }
    }

    /// <summary>Active with all its parents, in a scene that runs.</summary>
    public bool ActiveInScene => IsShown && !IsDestroyed;

    /// <summary>The object's place among its parent's children: drawing order and list order.</summary>
    public int SiblingIndex
    {
        get => parent == null ? 0 : Array.IndexOf(parent.children, this, 0, parent.childCount);
        set
        {
            if (parent == null || IsDestroyed) return;
            var from = SiblingIndex;
            var to = Math.Clamp(value, 0, parent.childCount - 1);
            if (from == to) return;
            parent.UnshareChildren();
            var list = parent.children;
            if (from < to) Array.Copy(list, from + 1, list, from, to - from);
            else Array.Copy(list, to, list, to + 1, from - to);
            list[to] = this;
            world.Layout.ChildrenChanged(parent);
        }
    }

    public void SetFirst() => SiblingIndex = 0;
    public void SetLast() => SiblingIndex = int.MaxValue;

    /// <summary>Moves the object below another parent (null: the top of the scene), as its last child.</summary>
    public void SetParent(SceneObject? newParent, bool keepPlace = true)
    {
        newParent ??= world.SceneRoot;
        if (IsDestroyed || newParent.IsDestroyed || newParent == parent) return;
        for (var up = newParent; up != null; up = up.parent)
        {
            if (up == this) throw new InvalidOperationException($"{Name} can't be moved below itself.");
        }

        var place = Position;
        var (scale, turn) = (WorldScale, WorldRotation);
        Leave();
        newParent.Adopt(this);
        if (keepPlace)
        {
            WorldRotation = turn;
            WorldScale = scale;
            Position = place;
        }
        ParentChanged();
    }

    /// <summary>Copies the object with everything below it, as a template would make it.</summary>
    public SceneObject Copy(SceneObject? newParent = null, bool active = true) =>
        Copier.Copy(this, newParent ?? Parent ?? world.SceneRoot,
            Name.EndsWith("(Clone)", StringComparison.Ordinal) ? Name : Name + "(Clone)", active);

    public bool IsBelow(SceneObject other)
    {
        for (var up = parent; up != null; up = up.parent)
        {
            if (up == other) return true;
        }
        return false;
    }

    public SceneObject? Find(string path)
    {
        var current = this;
        foreach (var name in path.Split('/'))
        {
            SceneObject? next = null;
            for (var i = 0; i < current.childCount && next == null; i++)
            {
                if (current.children[i].Name == name) next = current.children[i];
            }
            if (next == null) return null;
            current = next;
        }
        return current;
    }

    public void SetLayerRecursively(int layer)
    {
        Layer = layer;
        for (var i = 0; i < childCount; i++) children[i].SetLayerRecursively(layer);
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    internal void Adopt(SceneObject child)
    {
        if (IsDestroyed)
        {
            child.Destroy();
            return;
        }
        if (childCount == children.Length) UnshareChildren(Math.Max(4, childCount * 2));
        children[childCount] = child;
        childCount++;
        child.parent = this;
        child.LeaveGroup();
        child.Moved();
        child.InvalidateSize();
        world.Layout.ChildrenChanged(this);
        child.UpdateShown();
    }

    private void Leave()
    {
        if (parent == null) return;
        var index = SiblingIndex;
        if (index >= 0)
        {
            parent.UnshareChildren();
            parent.childCount--;
            Array.Copy(parent.children, index + 1, parent.children, index, parent.childCount - index);
            parent.children[parent.childCount] = null!;
            world.Layout.ChildrenChanged(parent);
        }
    }

    /// <summary>A walk may still be reading the array, so changes in place go to a copy.</summary>
    private void UnshareChildren(int room = 0)
    {
        if (!childrenAreShared && room <= children.Length) return;
        var copy = new SceneObject[Math.Max(room, children.Length)];
        Array.Copy(children, copy, childCount);
        children = copy;
        childrenAreShared = false;
    }
}
