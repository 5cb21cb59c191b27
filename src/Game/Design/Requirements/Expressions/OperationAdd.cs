/*
 * Adds its summands in order; none give 0. Subtraction has no node of its own: 5-2 is the sum of 5
 * and a negated 2.
 */
namespace Quorvane.Game;

public sealed class OperationAdd(params INumberProvider[] aInputs) : INumberProvider
{
    /// <summary>The summands, including the summands of sums within the sum.</summary>
    public IReadOnlyList<INumberProvider> inputs { get; } = [.. aInputs.SelectMany(static i =>
        i is OperationAdd sum ? sum.inputs : [i])];

    public double GetNumber() => inputs.Sum(static i => i.GetNumber());

    /// <summary>
    /// A negated summand brings its own sign, so this gives "5-2" and not "5+-2".
    /// </summary>
    public override string ToString() => string.Concat(
        inputs.Select(static (input, i) => i == 0 || input is OperationNegate ? $"{input}" : $"+{input}"));
}
