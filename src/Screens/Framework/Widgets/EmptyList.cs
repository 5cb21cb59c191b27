using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Takes the place of a list's rows and says why there are none. A list that is still on its way isn't called empty.
/// </summary>
public sealed class EmptyList : Component
{
    public SceneObject words = null!;
    public Label text = null!;
    public SceneObject spinner = null!;

    /// <param name="isAnswered">Whether the request for the rows has ended, even if it failed.</param>
    /// <param name="otherwise">Says that there are none; already translated.</param>
    public void Tell(bool isAnswered, string? failure, string otherwise)
    {
        if (failure != null) Fail(failure);
        else if (isAnswered) Say(otherwise);
        else Wait();
    }

    /// <summary>The server is being asked for the rows.</summary>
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

    /// <summary>The server didn't send the rows. Which call failed is for the log to say.</summary>
    public void Fail(string message)
    {
        var reason =
            message.StartsWith('(') ? message[(message.IndexOf(')', StringComparison.Ordinal) + 1)..].Trim() : message;
        Say(reason.Length > 0 ? reason : QVServerMessage.Unknown.Translate());
    }
}
