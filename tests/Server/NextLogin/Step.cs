using System.Runtime.CompilerServices;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Something that a player does, as the game's own code does it.</summary>
/// <param name="Do">Hands on what the server has said.</param>
internal sealed record Step(Action<Action<QVServerMessage?>> Do,
    [CallerArgumentExpression(nameof(Do))] string Said = "")
{
    /// <summary>For calls that tell nobody how they went.</summary>
    public Step(Action act, [CallerArgumentExpression(nameof(act))] string said = "") : this(done =>
    {
        act();
        done(null);
    }, said)
    {
    }

    public override string ToString() => Said[(Said.IndexOf("=>", StringComparison.Ordinal) + 3)..];
}
