using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The base of every manager of the session: found in the scene or made when it is first asked for; it survives scene
/// changes. Managers can send server requests.
/// </summary>
public abstract class SingletonManager<T> : SimpleManager where T : SingletonManager<T>, new()
{
    private static readonly SessionValue<T?> Found = new();

    public static bool HasInstance => Found.Value.IsAlive();

    public static T Instance => Found.Value is { IsDestroyed: false } found ? found : FindOrMake();

    /// <summary>The scene had the manager already.</summary>
    protected virtual void OnExist() { }

    private static T FindOrMake()
    {
        var placed = World.Current.FindAll<T>();
        if (placed.Count > 1)
            Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix it.");
        if (placed.Count > 0)
        {
            Found.Value = placed[0];
            if (placed.Count > 1) return placed[0];
            World.Current.Keep(placed[0].Object);
            placed[0].OnExist();
            return placed[0];
        }

        var place = new SceneObject($"(singleton) {typeof(T).FullName}");
        World.Current.Keep(place);
        // Its set-up may ask for itself.
        var made = new T();
        Found.Value = made;
        place.Add(made);
        return made;
    }
}
