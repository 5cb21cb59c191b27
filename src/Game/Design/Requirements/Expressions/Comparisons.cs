/*
 * Holds the comparison nodes of an expression tree and their common base. GetResult evaluates both
 * operands, op1 first, and hands the numbers to Compare, which each derived class fills with one
 * operator. Nothing is cached, so the result can change when an operand does.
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

public sealed class CompareEqual(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    /// <summary>
    /// There is no tolerance: 0.1 + 0.2 doesn't equal 0.3. NaN equals nothing, not even itself.
    /// </summary>
    public override bool Compare(double a, double b) => a == b;
}

public sealed class CompareNotEqual(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    /// <summary>
    /// The exact inverse of CompareEqual, so NaN gives true.
    /// </summary>
    public override bool Compare(double a, double b) => a != b;
}

public sealed class CompareGreater(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    public override bool Compare(double a, double b) => a > b;
}

public sealed class CompareGreaterOrEqual(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    /// <summary>
    /// Not simply the inverse of CompareLower: with NaN both are false.
    /// </summary>
    public override bool Compare(double a, double b) => a >= b;
}

public sealed class CompareLower(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    public override bool Compare(double a, double b) => a < b;
}

public sealed class CompareLowerOrEqual(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    public override bool Compare(double a, double b) => a <= b;
}
