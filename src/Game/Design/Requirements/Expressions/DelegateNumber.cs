/*
 * Asks its callback on each evaluation, so the number is never cached.
 */
namespace Quorvane.Game;

public sealed class DelegateNumber(Func<double> callback) : INumberProvider
{
    public Func<double> callback { get; } = callback;

    public double GetNumber() => callback();
}
