using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Says in an empty list that there are no messages, but only once they have been loaded. Until then there is a wait
/// sign, and after a failure its reason.
/// </summary>
public sealed class ChatSilence : Component
{
    /// <summary>The channel that the list shows; null if nothing is loaded.</summary>
    public ChatChannel? channel;

    /// <summary>The page itself says why its list is empty.</summary>
    public bool isQuiet;

    public EmptyList silence = null!;

    private string sentence = "";

    protected override void OnCreated() => sentence = silence.text.Text;

    protected override void OnLateFrame()
    {
        silence.Object.Active = !isQuiet && Get<RecyclingList>()!.Source is { Count: 0 };
        if (!silence.Object.Active) return;
        var messages = MessageManager.Instance;
        var isLoading = channel is { } asked && messages.IsLoading(asked);
        silence.Tell(!isLoading, channel is { } lost && !isLoading ? messages.FailureOf(lost) : null, sentence);
    }
}
