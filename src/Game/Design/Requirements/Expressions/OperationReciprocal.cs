/*
 * Gives 1 divided by a number; zero gives an infinity, not an exception.
 */
namespace Quorvane.Game;

public sealed class OperationReciprocal(INumberProvider aInput) : INumberProvider
{
    public INumberProvider input { get; } = aInput;

    public double GetNumber() => 1 / input.GetNumber();

    public override string ToString() => $"/{input}";
}
