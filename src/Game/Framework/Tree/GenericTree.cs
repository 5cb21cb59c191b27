using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// A tree whose nodes are of the class that derives from it.
/// Walks fill in <see cref="depth"/> and <see cref="parent"/>.
/// </summary>
public class GenericTree<T> where T : GenericTree<T>
{
    public List<T> children { get; } = [];
    public int depth { get; set; }
    public T? parent { get; set; }

    /// <summary>A mark of the node's creator; the tree itself doesn't look at it.</summary>
    public bool parentChildLink { get; set; } = true;

    /// <summary>Shows the node.</summary>
    public SceneObject? nodeObject { get; set; }

    public void AddChild(T newChild) => children.Add(newChild);
    public T GetChild(int index) => children[index];
    public int GetChildCount() => children.Count;

    /// <summary>A node before its children.</summary>
    public void TraverseDFS(Action<T> visitor) => Visit((T)this, depth: 0, visitor);

    /// <summary>One depth after the other.</summary>
    public void TraverseBFS(Action<T> visitor)
    {
        depth = 0;
        var waiting = new Queue<T>([(T)this]);
        while (waiting.TryDequeue(out var node))
        {
            foreach (var child in node.children)
            {
                child.parent = node;
                child.depth = node.depth + 1;
                waiting.Enqueue(child);
            }
            visitor(node);
        }
    }

    private static void Visit(T node, int depth, Action<T> visitor)
    {
        node.depth = depth;
        visitor(node);
        foreach (var child in node.children)
        {
            child.parent = node;
            Visit(child, depth + 1, visitor);
        }
    }
}
