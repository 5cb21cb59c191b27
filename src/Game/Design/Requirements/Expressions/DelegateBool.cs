/*
 * Asks its callback on each evaluation, so the result is never cached.
 */
namespace Quorvane.Game;

public sealed class DelegateBool(Func<bool> callback) : ILogicResult
{
    public Func<bool> callback { get; } = callback;

    public bool GetResult() => callback();
}
