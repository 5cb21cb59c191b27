namespace Quorvane.Game;

/// <summary>Reads a number as true if it is greater than 0.</summary>
public sealed class NumberToBool(INumberProvider val) : ILogicResult
{
    public INumberProvider val { get; } = val;

    public bool GetResult() => val.GetNumber() > 0;
}
