using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The first one made stays; each later one removes itself. Not used by the game.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    private static readonly SessionValue<T?> Kept = new();

    public bool keepAcrossScenes = true;

    public static T? Instance => Kept.Value.OrNull();

    protected virtual void SingletonAwake() { }

    protected override void OnCreated()
    {
        if (Instance.IsAlive())
        {
            if (Instance != this) Object.Destroy();
            return;
        }
        Kept.Value = (T)this;
        if (keepAcrossScenes) World.Current.Keep(Object);
        SingletonAwake();
    }
}
