namespace Quorvane.Engine;

/// <summary>A scene that is ready and held back until it is activated.</summary>
public sealed class PreparedScene
{
    private readonly Scenes scenes;

    internal PreparedScene(Scenes scenes, string name, Template template)
    {
        this.scenes = scenes;
        Name = name;
        Template = template;
    }

    public string Name { get; }

    /// <summary>0.9 while it is held, 1 when it is open.</summary>
    public float Progress => HasOpened ? 1 : 0.9f;

    /// <summary>
    /// Nothing more will come of the scene: it has opened, failed or been dropped. So nobody who has activated it is
    /// left waiting.
    /// </summary>
    public bool IsDone { get; private set; }

    public bool HasOpened { get; private set; }

    internal Template Template { get; }

    /// <summary>Opens it at the end of this frame.</summary>
    public void Activate()
    {
        if (IsDone) Log.Warning($"The scene {Name} has already been opened or dropped.");
        else scenes.Want(this);
    }

    public void Drop()
    {
        if (IsDone) return;
        scenes.Drop(this);
        End(hasOpened: false);
    }

    internal void End(bool hasOpened)
    {
        IsDone = true;
        HasOpened = hasOpened;
    }
}
