/*
 * Gives the truth value that it was made with on each call.
 */
namespace Quorvane.Game;

public sealed class ConstantBool(bool constantValue) : ILogicResult
{
    public bool constantValue { get; } = constantValue;

    public bool GetResult() => constantValue;
}
