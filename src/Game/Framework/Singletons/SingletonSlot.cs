using Quorvane.Engine;

namespace Quorvane.Game;

internal static class SingletonSlot
{
    public const string TooMany =
        "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix it.";
}

/// <summary>
/// Keeps the one instance of a class: found in the scenes or made on first use, and kept across scene changes.
/// </summary>
internal sealed class SingletonSlot<T> where T : Component, new()
{
    private static readonly SessionValue<SingletonSlot<T>> Shared = new(static () => new SingletonSlot<T>());

    private readonly Lock gate = new();
    private T? instance;

    /// <summary>The instance was destroyed. One that survives scene changes only goes when the game ends.</summary>
    private bool applicationIsQuitting;
    private bool destroyingObjects;

    /// <summary>Off while the scenes held several instances: the first of them serves until its scene ends.</summary>
    private bool survivesSceneChanges;

    public static SingletonSlot<T> Current => Shared.Value;

    public bool HasInstance => instance.IsAlive();

    private static string FullName => typeof(T).FullName!;

    /// <summary>
    /// Null once an instance that survives scene changes has been destroyed, which happens only when the game ends.
    /// </summary>
    public T? Get(Action<T> adopted)
    {
        // Other threads only ask for an instance that exists, so they never get past this line.
        if (instance.IsAlive()) return instance;
        if (applicationIsQuitting)
        {
            if (survivesSceneChanges)
            {
                QVSDebug.LogWarning($"[Singleton] Instance '{FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }
            DestroyStrays();
        }
        applicationIsQuitting = false;
        lock (gate) return instance.IsAlive() ? instance : FindOrMake(adopted);
    }

    /// <summary>Whether this was the end of the instance and not one stray of many.</summary>
    public bool End(T destroyed)
    {
        if (destroyingObjects || (instance.IsAlive() && instance != destroyed)) return false;
        applicationIsQuitting = true;
        return true;
    }

    private void DestroyStrays()
    {
        if (destroyingObjects) return;
        destroyingObjects = true;
        QVSDebug.LogWarning($"Destroying existing instances of {FullName}");
        foreach (var stray in World.Current.FindAll<T>(includeInactive: true)) stray.Object.DestroyNow();
        destroyingObjects = false;
    }

    private T FindOrMake(Action<T> adopted)
    {
        var found = World.Current.FindAll<T>();
        if (found.Count > 1)
        {
            Log.Error(SingletonSlot.TooMany);
            instance = found[0];
            return instance;
        }
        survivesSceneChanges = true;
        if (found.Count == 1)
        {
            instance = found[0];
            World.Current.Keep(instance.Object);
            adopted(instance);
            return instance;
        }
        // The instance is stored before its set-up, which may ask for it.
        instance = new T();
        var thing = new SceneObject($"(singleton) {FullName}");
        World.Current.Keep(thing);
        thing.Add(instance);
        return instance;
    }
}
