namespace Quorvane.Game;

/// <summary>True if an odd number of inputs are true. All are evaluated.</summary>
public sealed class CombineXor(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Count(static i => i.GetResult()) % 2 == 1;
}
