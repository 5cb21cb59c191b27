namespace Quorvane.Game;

/// <summary>A number counts as true when it is greater than 0.</summary>
public sealed class NumberToBool(INumberProvider val) : ILogicResult
{
    public INumberProvider val { get; } = val;

    public bool GetResult() => val.GetNumber() > 0;
}
