/*
 * Inverts a condition, which is evaluated anew on each call.
 */
namespace Quorvane.Game;

public sealed class CombineNot(ILogicResult input) : ILogicResult
{
    public ILogicResult input { get; } = input;

    public bool GetResult() => !input.GetResult();
}
