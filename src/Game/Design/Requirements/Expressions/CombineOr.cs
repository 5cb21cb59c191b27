namespace Quorvane.Game;

/// <summary>True when some input is; asks no further than the first that is.</summary>
public sealed class CombineOr(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Any(static i => i.GetResult());
}
