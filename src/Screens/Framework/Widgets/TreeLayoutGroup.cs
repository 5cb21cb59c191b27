using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Shows a tree. A derived layout places the nodes and says how much room they take.</summary>
public abstract class TreeLayoutGroup<T> : Component where T : GenericTree<T>
{
    public int horizontalPadding = 5;
    public int verticalPadding = 5;

    [NotCopied] public int maxTreeX { get; set; }
    [NotCopied] public int maxTreeY { get; set; }

    /// <summary>The tree that was laid out last.</summary>
    [NotCopied]
    public GenericTree<T>? currentGenericTree { get; protected set; }

    /// <summary>The lines between the nodes, and their objects.</summary>
    public List<Vector2[]> branchLocations { get; } = [];
    public List<SceneObject> branchObjects { get; } = [];

    /// <summary>Makes the content as large as the tree.</summary>
    [NotCopied]
    public Action<float, float>? resizeContentDelegate;

    public virtual void LayoutTree(GenericTree<T> tree)
    {
        currentGenericTree = tree;
        // The walk itself tells each node its parent and its depth.
        tree.TraverseBFS(static _ => { });
        resizeContentDelegate?.Invoke(maxTreeX, maxTreeY);
        branchObjects.Clear();
    }
}
