using System.Numerics;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Scene objects of one kind that a battle needs again and again: made ahead, lent, taken
/// back. One that was just given back rests, so that its trail or its flash can fade.
/// </summary>
public sealed class BattlePool(string template, Func<SceneObject?> layer, Vector3 parking, string? name = null,
    int maxIdle = BattlePool.MEMORY_POOL_SURPLUS_THRESHOLD)
{
    /// <summary>
    /// The number of objects that are made ahead, and of idle ones that are kept, unless a pool names another number.
    /// </summary>
    public const int MEMORY_POOL_SURPLUS_THRESHOLD = 5;

    private readonly List<SceneObject> all = [];

    public int Count => all.Count;

    public void Fill(int count = MEMORY_POOL_SURPLUS_THRESHOLD, Action<SceneObject>? prepare = null)
    {
        while (all.Count < count)
        {
            var made = Make();
            prepare?.Invoke(made);
        }
    }

    public SceneObject Take()
    {
        foreach (var thing in all)
        {
            if (thing.IsAlive() && thing.Get<MemoryPoolObject>() is { CanReuse: true } known) return Lend(thing, known);
        }
        var made = Make();
        return Lend(made, made.Get<MemoryPoolObject>()!);
    }

    /// <summary>
    /// Takes back an object that its holder has marked as free. If many are idle, it is destroyed.
    /// </summary>
    public void GiveBack(SceneObject thing)
    {
        thing.Position = parking;
        if (!HasMemoryPoolReachThreshold || !all.Remove(thing)) return;
        foreach (var player in thing.GetAll<FrameAnimation>()) player.Object.StopTasks();
        thing.Destroy();
    }

    public bool HasMemoryPoolReachThreshold
    {
        get
        {
            var idle = 0;
            foreach (var thing in all)
            {
                if (thing.IsAlive() && thing.Get<MemoryPoolObject>() is { InUse: false }) idle++;
                if (idle > maxIdle) return true;
            }
            return false;
        }
    }

    private static SceneObject Lend(SceneObject thing, MemoryPoolObject slot)
    {
        slot.InUse = true;
        thing.Active = true;
        return thing;
    }

    private SceneObject Make()
    {
        var thing = Templates.Current.Get(template).Make(layer());
        if (name != null) thing.Name = name;
        thing.Position = parking;
        all.Add(thing);
        return thing;
    }
}
