/*
 * Tests whether the first number is below the second; NaN on either side gives false.
 */
namespace Quorvane.Game;

public sealed class CompareLower(INumberProvider op1, INumberProvider op2) : CompareStatement(op1, op2)
{
    public override bool Compare(double a, double b) => a < b;
}
