using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Stands in place of a list's rows and says why there are none. A list that is still to come isn't called empty.
/// </summary>
public sealed class EmptyList : Component
{
    public SceneObject words = null!;
    public Label text = null!;
    public SceneObject spinner = null!;

    /// <param name="isAnswered">Whether the question for the rows has ended, be it with a failure.</param>
    /// <param name="otherwise">Says that there are none, translated already.</param>
    public void Tell(bool isAnswered, string? failure, string otherwise)
    {
        if (failure != null) Fail(failure);
        else if (isAnswered) Say(otherwise);
        else Wait();
    }

    /// <summary>The server is asked for the rows.</summary>
    public void Wait()
    {
        words.Active = false;
        spinner.Active = true;
    }

    public void Say(string sentence)
    {
        text.Text = sentence;
        words.Active = true;
        spinner.Active = false;
    }

    /// <summary>The server didn't send the rows. Which call has failed is for the log.</summary>
    public void Fail(string message)
    {
        var reason =
            message.StartsWith('(') ? message[(message.IndexOf(')', StringComparison.Ordinal) + 1)..].Trim() : message;
        Say(reason.Length > 0 ? reason : QVServerMessage.Unknown.Translate());
    }
}
