/*
 * Multiplies its factors, starting from 1, which is also the result without factors. Division has
 * no node of its own: 6/3 is the product of 6 and the reciprocal of 3.
 */
namespace Quorvane.Game;

public sealed class OperationProduct(params INumberProvider[] aInputs) : INumberProvider
{
    /// <summary>The factors, including the factors of products within the product.</summary>
    public IReadOnlyList<INumberProvider> inputs { get; } = [.. aInputs.SelectMany(static i =>
        i is OperationProduct product ? product.inputs : [i])];

    public double GetNumber() => inputs.Aggregate(1.0, static (product, i) => product * i.GetNumber());

    public override string ToString() => string.Concat(
        inputs.Select(static (input, i) => i == 0 || input is OperationReciprocal ? $"{input}" : $"*{input}"));
}
