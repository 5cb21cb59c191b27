namespace Quorvane.Game;

/// <summary>Takes everything that a later step can read, value by value.</summary>
public abstract class StepSink
{
    /// <summary>Begins an object: the values that follow belong to it.</summary>
    public abstract void Begin(string kind, int id);
    public abstract void Add(string name, long value);
    public abstract void Add(string name, double value);
    public abstract void Add(string name, decimal value);
}
