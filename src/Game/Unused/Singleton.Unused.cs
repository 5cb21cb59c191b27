using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>A service of the whole game that sends no requests of its own.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    /// <summary>Null only while the game ends.</summary>
    public static T Instance => SingletonSlot<T>.Current.Get(static found =>
        QVSDebug.Log($"[Singleton] Using instance already created: {found.Object.Name}"))!;

    protected virtual void onDestroySingleton() { }

    protected override void OnDestroyed()
    {
        if (!SingletonSlot<T>.Current.End((T)this)) return;
        Log.Info("singleton being destroyed");
        onDestroySingleton();
    }
}
