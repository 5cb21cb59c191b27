namespace Quorvane.Game;

/// <summary>True if all inputs are. The first that isn't ends the evaluation.</summary>
public sealed class CombineAnd(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.All(static i => i.GetResult());
}
