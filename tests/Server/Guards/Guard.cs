using System.Runtime.CompilerServices;

namespace Quorvane.Server.Tests;

/// <summary>A call that the server must refuse.</summary>
/// <param name="Sentence">What the player reads, as written in the code.</param>
/// <param name="Arrange">Sets up the situation, and returns the call's fields.</param>
internal sealed record Guard(Func<Ask, Reply> Action, string Sentence, Func<Ask, object> Arrange,
    [CallerFilePath] string File = "", [CallerLineNumber] int Line = 0)
{
    public string Path => Action.Method.GetCustomAttributes(typeof(ActionAttribute), inherit: false)
        .Cast<ActionAttribute>().First().Path;

    public override string ToString() => $"{System.IO.Path.GetFileName(File)}:{Line}";
}
