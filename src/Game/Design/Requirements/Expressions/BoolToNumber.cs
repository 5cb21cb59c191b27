/*
 * Lets a condition take part in arithmetic, as 1 or 0.
 */
namespace Quorvane.Game;

public sealed class BoolToNumber(ILogicResult val) : INumberProvider
{
    public ILogicResult val { get; } = val;

    public double GetNumber() => val.GetResult() ? 1 : 0;
}
