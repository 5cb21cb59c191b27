namespace Quorvane.Engine;

/// <summary>
/// The session's scenes: templates below "Scenes/", one at a time. A change happens between two frames: the old
/// scene is gone, last hooks included, before the first hook of the next, so nothing is ever left to unload.
/// </summary>
public sealed class Scenes
{
    private static readonly SessionValue<Scenes> Shared = new(() => new Scenes());

    private readonly List<PreparedScene> prepared = [];
    private PreparedScene? wanted;

    public static Scenes Current => Shared.Value;

    /// <summary>
    /// The active scene's name, empty before the first one; it is the new one's before its objects are made.
    /// </summary>
    public string ActiveName { get; private set; } = "";

    /// <summary>Raised after a scene's objects were created.</summary>
    public Signal<string> Opened { get; } = new();

    public IEnumerable<string> Names =>
        Templates.Current.Paths.Where(static p => p.StartsWith(Folder, StringComparison.Ordinal))
            .Select(static p => p[Folder.Length..]);

    private const string Folder = "Scenes/";

    /// <summary>
    /// Opens a scene at the end of this frame, even the active one again. The last one asked for wins.
    /// </summary>
    public PreparedScene Load(string name)
    {
        var scene = Prepare(name);
        scene.Activate();
        return scene;
    }

    /// <summary>
    /// Readies a scene: none of it runs or is found before it is activated. Any other scene that opens drops it.
    /// </summary>
    public PreparedScene Prepare(string name)
    {
        var template = Templates.Current.Find(Folder + name)
            ?? throw new ArgumentException($"There is no scene \"{name}\".{Suggestion.For(name, Names)}");
        // Reads the file now, not when the scene opens.
        _ = template.Prototype;
        var scene = new PreparedScene(this, name, template);
        prepared.Add(scene);
        return scene;
    }

    /// <summary>Reads what a scene is made of, so that it opens sooner.</summary>
    public static void Read(string name) => _ = Templates.Current.Find(Folder + name)?.Prototype;

    internal void Want(PreparedScene scene) => wanted = scene;

    internal void Drop(PreparedScene scene)
    {
        prepared.Remove(scene);
        if (wanted == scene) wanted = null;
    }

    /// <returns>Whether another scene has opened.</returns>
    internal bool ChangeIfAsked(World world)
    {
        if (wanted is not { } scene) return false;
        Drop(scene);
        foreach (var other in prepared.ToArray()) other.Drop();

        world.ReplaceScene();
        ActiveName = scene.Name;
        try
        {
            scene.Template.Make(world.SceneRoot);
            scene.End(hasOpened: true);
        }
        catch (Exception e)
        {
            // The scene stays empty, and another one can be loaded from it.
            Log.Error($"The scene {scene.Name} can't be made: {e.Message}", e);
            scene.End(hasOpened: false);
            return false;
        }
        Opened.Raise(scene.Name);
        return true;
    }
}
