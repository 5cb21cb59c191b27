/*
 * Gives a fixed number, and writes it the same way under every locale.
 */
using System.Globalization;

namespace Quorvane.Game;

public sealed class ConstantNumber(double constantValue) : INumberProvider
{
    public double constantValue { get; } = constantValue;

    public double GetNumber() => constantValue;

    /// <summary>
    /// 1.5 keeps its point; a decimal comma would read as a parameter separator.
    /// </summary>
    public override string ToString() => constantValue.ToString(CultureInfo.InvariantCulture);
}
