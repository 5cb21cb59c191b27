namespace Quorvane.Engine;

public sealed class Tweens
{
    private static readonly SessionValue<Tweens> Shared = new(() => new Tweens());

    public static Tweens Current => Shared.Value;

    internal void Step(Clock clock) { }
}
