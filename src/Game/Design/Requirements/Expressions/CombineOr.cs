namespace Quorvane.Game;

/// <summary>True if one of the inputs is. The first that is ends the evaluation.</summary>
public sealed class CombineOr(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Any(static i => i.GetResult());
}
