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

    /// <summary>
    /// Copies the prototype below a parent (none: the top of the scene). Values, lists and events are filled in before
    /// any hook runs.
    /// </summary>
    public SceneObject Make(SceneObject? parent = null) => throw new InvalidOperationException(Path);
}
