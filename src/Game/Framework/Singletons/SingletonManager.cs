namespace Quorvane.Game;

/// <summary>A manager of the whole game, reached through <see cref="Instance"/>; it can send server requests.</summary>
public abstract class SingletonManager<T> : SimpleManager where T : SingletonManager<T>, new()
{
    /// <summary>Null only while the game ends.</summary>
    public static T Instance => SingletonSlot<T>.Current.Get(static found => found.OnExist())!;

    /// <summary>Whether there is an instance. Asking neither searches nor makes one.</summary>
    public static bool HasInstance => SingletonSlot<T>.Current.HasInstance;

    /// <summary>The instance was found in a scene and taken over.</summary>
    protected virtual void OnExist() { }

    protected virtual void onDestroySingleton() { }

    protected override void OnDestroyed()
    {
        if (!SingletonSlot<T>.Current.End((T)this)) return;
        QVSDebug.Log("singleton being destroyed");
        onDestroySingleton();
    }
}
