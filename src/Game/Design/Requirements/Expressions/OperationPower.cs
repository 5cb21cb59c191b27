/*
 * Raises one number to another with Math.Pow; a negative base with a fractional power gives NaN.
 */
namespace Quorvane.Game;

public sealed class OperationPower(INumberProvider aValue, INumberProvider aPower) : INumberProvider
{
    public INumberProvider value { get; } = aValue;
    public INumberProvider power { get; } = aPower;

    public double GetNumber() => Math.Pow(value.GetNumber(), power.GetNumber());
}
