namespace Quorvane.Engine;

/// <summary>
/// The session's scenes: templates below "Scenes/", one at a time. A change happens between two frames: the old scene is
/// gone, last hooks included, before the first hook of the next.
/// </summary>
public sealed class Scenes
{
    private static readonly SessionValue<Scenes> Shared = new(() => new Scenes());

    private PreparedScene? next;

    public static Scenes Current => Shared.Value;

    /// <summary>The active scene's name; it is the new one's before its objects are made.</summary>
    public string ActiveName { get; private set; } = "";

    /// <summary>Raised after a scene's objects were created.</summary>
    public Signal<string> Opened { get; } = new();

    public void Load(string name) => Prepare(name).Activate();

    /// <summary>Readies a scene; nothing of it runs before it is activated. Preparing another one drops it.</summary>
    public PreparedScene Prepare(string name) => next = new PreparedScene(name, Templates.Current.Find("Scenes/" + name)
        ?? throw new ArgumentException($"There is no scene \"{name}\"."));

    internal void ChangeIfAsked(World world)
    {
        if (next is not { IsWanted: true } scene) return;
        next = null;
        world.ReplaceScene();
        ActiveName = scene.Name;
        scene.Template.Make(world.SceneRoot);
        scene.IsDone = true;
        Opened.Raise(scene.Name);
    }
}

public sealed class PreparedScene(string name, Template template)
{
    public string Name { get; } = name;
    public bool IsDone { get; internal set; }
    internal Template Template { get; } = template;
    internal bool IsWanted { get; private set; }

    public void Activate() => IsWanted = true;
}
