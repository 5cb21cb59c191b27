namespace Quorvane.Game;

/// <summary>Something that is true or false.</summary>
public interface ILogicResult
{
    bool GetResult();
}

/// <summary>True when every input is; asks no further than the first that isn't.</summary>
public sealed class CombineAnd(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.All(static i => i.GetResult());
}

/// <summary>True when some input is; asks no further than the first that is.</summary>
public sealed class CombineOr(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Any(static i => i.GetResult());
}

/// <summary>True when an odd number of inputs is; asks them all.</summary>
public sealed class CombineXor(params IReadOnlyList<ILogicResult> inputs) : ILogicResult
{
    public IReadOnlyList<ILogicResult> inputs { get; } = inputs;

    public bool GetResult() => inputs.Count(static i => i.GetResult()) % 2 == 1;
}

public sealed class CombineNot(ILogicResult input) : ILogicResult
{
    public ILogicResult input { get; } = input;

    public bool GetResult() => !input.GetResult();
}

public sealed class ConstantBool(bool constantValue) : ILogicResult
{
    public bool constantValue { get; } = constantValue;

    public bool GetResult() => constantValue;
}

public sealed class DelegateBool(Func<bool> callback) : ILogicResult
{
    public Func<bool> callback { get; } = callback;

    public bool GetResult() => callback();
}

/// <summary>A number counts as true when it is greater than 0.</summary>
public sealed class NumberToBool(INumberProvider val) : ILogicResult
{
    public INumberProvider val { get; } = val;

    public bool GetResult() => val.GetNumber() > 0;
}
