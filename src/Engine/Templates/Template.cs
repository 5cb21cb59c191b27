namespace Quorvane.Engine;

/// <summary>
/// A tree of scene objects from a file: a prototype whose values can be read, and
/// copied as often as wanted. The file is read when the prototype is first asked for.
/// </summary>
public sealed class Template
{
    private readonly Func<Template, TemplateContent> read;
    private TemplateContent? content;

    internal Template(string path, Func<Template, TemplateContent> read)
    {
        this.read = read;
        Path = path;
    }

    internal Template(string path, SceneObject prototype) : this(path, _ => new TemplateContent(prototype, [])) { }

    public string Path { get; }

    /// <summary>Never runs and is never shown. Empty when the file can't be read, which is logged.</summary>
    public SceneObject Prototype => Content.Prototype;

    internal TemplateContent Content => content ??= read(this);

    internal string Name => Path[(Path.LastIndexOf('/') + 1)..];

    public T? Get<T>() where T : class => Prototype.Get<T>();

    /// <summary>
    /// Copies the prototype below a parent (null: the top of the scene). Values, lists and events are filled in before
    /// any hook runs. An inactive copy runs no hook before it is activated.
    /// </summary>
    public SceneObject Make(SceneObject? parent = null, bool active = true) =>
        Copier.Copy(Prototype, parent ?? World.Current.SceneRoot, Name + "(Clone)", active);

    /// <summary>Makes a copy and returns its component of a class.</summary>
    public T Make<T>(SceneObject? parent = null, bool active = true) where T : class =>
        Prototype.Get<T>() != null
            ? Make(parent, active).Get<T>()!
            : throw new InvalidOperationException($"The template {Path} has no {typeof(T).Name}.");
}

/// <summary>The content of a template's file.</summary>
internal sealed record TemplateContent(SceneObject Prototype, IReadOnlyList<OpenEnd> OpenEnds);
