/*
 * Evaluates both operands anew on each call, op1 first, and leaves the verdict on the two numbers
 * to the derived class.
 */
namespace Quorvane.Game;

/// <summary>Compares two numbers exactly.</summary>
public abstract class CompareStatement(INumberProvider op1, INumberProvider op2) : ILogicResult
{
    public INumberProvider op1 { get; } = op1;
    public INumberProvider op2 { get; } = op2;

    public bool GetResult() => Compare(op1.GetNumber(), op2.GetNumber());

    public abstract bool Compare(double a, double b);
}
