using Quorvane.Engine;

namespace Quorvane.Game;

public static class TransformExtension
{
    /// <summary>Spares children tagged "DoNotDestroy".</summary>
    public static void DestroyChildSceneObjects(this SceneObject parent) => parent.DestroyChildren();

    public static List<SceneObject> GetAllChildren(this SceneObject parent)
    {
        var children = new List<SceneObject>();
        foreach (var child in parent.Children) children.Add(child);
        return children;
    }

    /// <summary>Leaves the parent without children: spared ones move to the top of the scene.</summary>
    public static void PureDestroyChildren(this SceneObject parent)
    {
        parent.DestroyChildSceneObjects();
        foreach (var child in parent.GetAllChildren()) child.SetParent(null);
    }
}
