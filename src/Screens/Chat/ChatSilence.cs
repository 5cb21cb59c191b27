using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// Tells of an empty list of messages that there are none, but only
/// once they were loaded. Until then a wait sign stands there.
/// </summary>
public sealed class ChatSilence : Component
{
    /// <summary>The channel that the list shows; none where nothing is loaded.</summary>
    public ChatChannel? channel;

    public SceneObject loading = null!;
    public SceneObject sentence = null!;

    protected override void OnLateFrame()
    {
        var isEmpty = Get<RecyclingList>()!.Source is { Count: 0 };
        loading.Active = isEmpty && channel is { } asked && MessageManager.Instance.IsLoading(asked);
        sentence.Active = isEmpty && !loading.Active;
    }
}
