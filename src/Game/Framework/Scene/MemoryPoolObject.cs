namespace Quorvane.Game;

/// <summary>Something of a battle that is taken from a pool and given back.</summary>
public interface MemoryPoolObject
{
    bool InUse { get; set; }

    /// <summary>Free, and for long enough.</summary>
    bool CanReuse { get; }
}
