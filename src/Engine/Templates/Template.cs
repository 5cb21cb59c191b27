namespace Quorvane.Engine;

/// <summary>A tree of scene objects read from a file: a prototype whose values can be read, and copied as often as wanted.</summary>
public sealed class Template
{
    internal Template(string path, SceneObject prototype)
    {
        Path = path;
        Prototype = prototype;
    }

    public string Path { get; }

    /// <summary>Never runs and is never shown.</summary>
    public SceneObject Prototype { get; }

    public T? Get<T>() where T : class => Prototype.Get<T>();

    /// <summary>
    /// Copies the prototype below a parent (none: the top of the scene). Values, lists and events are filled in before
    /// any hook runs.
    /// </summary>
    public SceneObject Make(SceneObject? parent = null) => Copier.Copy(Prototype, parent ?? World.Current.SceneRoot, Prototype.Name + "(Clone)");

    /// <summary>Makes a copy and gives its component of a class.</summary>
    public T Make<T>(SceneObject? parent = null) where T : class =>
        Make(parent).Get<T>() ?? throw new InvalidOperationException($"The template {Path} has no {typeof(T).Name}.");
}
