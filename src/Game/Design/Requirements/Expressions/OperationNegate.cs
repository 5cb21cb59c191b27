/*
 * Negates a number; within an OperationAdd it serves as subtraction.
 */
namespace Quorvane.Game;

public sealed class OperationNegate(INumberProvider aInput) : INumberProvider
{
    public INumberProvider input { get; } = aInput;

    public double GetNumber() => -input.GetNumber();

    public override string ToString() => $"-{input}";
}
