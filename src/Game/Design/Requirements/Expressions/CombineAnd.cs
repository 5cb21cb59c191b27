namespace Quorvane.Game;

/// <summary>True when every input is; asks no further than the first that isn't.</summary>
public sealed class CombineAnd(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.All(static i => i.GetResult());
}
