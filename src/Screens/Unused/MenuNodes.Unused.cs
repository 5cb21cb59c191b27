using Quorvane.Engine;

namespace Quorvane.Screens;

/// <summary>Something that a button below it can close.</summary>
public interface IClosable
{
    void CloseMenu();
}

/// <summary>
/// A node of a sliding menu: it comes in from the object tagged "MenuSpawnPoint" to the one tagged "MenuDisplayPoint".
/// </summary>
public sealed class MenuNodeStagingScript : Component, IClosable
{
    private SceneObject? Spawnpoint, Displaypoint;

    public void MenuGetIn() => SlideTo(Displaypoint.OrNull());
    public void MenuGetOut() => SlideTo(Spawnpoint.OrNull());

    public void CloseMenu()
    {
        MenuGetOut();
        Motion.After(this, seconds: 1, destroySelf);
    }

    public void destroySelf() => Object.Destroy();

    protected override void OnCreated()
    {
        Spawnpoint = WithTag("MenuSpawnPoint");
        Displaypoint = WithTag("MenuDisplayPoint");
    }

    protected override void OnStart()
    {
        if (Spawnpoint.IsAlive()) Object.Position = Spawnpoint.Position;
        MenuGetIn();
    }

    private void SlideTo(SceneObject? point)
    {
        if (point == null) return;
        var place = Object.Position;
        Object.MoveTo(place with { Y = point.Position.Y }, seconds: 0.5, delay: 0.2);
    }

    private static SceneObject? WithTag(string tag) => World.Current.FindByTag(tag);
}

/// <summary>Closes the nodes that hold it.</summary>
public sealed class MenuDeleteButtonBehavior : Component
{
    public void DeleteButtonClicked()
    {
        for (var up = Object; up != null; up = up.Parent)
        {
            foreach (var closable in up.Components.OfType<IClosable>().ToArray()) closable.CloseMenu();
        }
    }
}
