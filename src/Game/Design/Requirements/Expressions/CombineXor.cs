namespace Quorvane.Game;

/// <summary>True when an odd number of inputs is; asks them all.</summary>
public sealed class CombineXor(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Count(static i => i.GetResult()) % 2 == 1;
}
