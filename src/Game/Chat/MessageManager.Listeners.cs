using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Everything that players and the server tell each other.</summary>
public sealed partial class MessageManager : SingletonManager<MessageManager>
{
    /// <summary>Each new message, and whether it was pushed.</summary>
    [PerSession(From = nameof(NewMessages))] public static partial Signal<(QVMessage Message, bool IsPusher)> newMessageDelegate { get; }

    /// <summary>A list of this kind has come.</summary>
    [PerSession(From = nameof(NewTypes))] public static partial Signal<MessageType> messagesUpdatedDelegate { get; }

    /// <summary>A new friend; none when the whole list is new.</summary>
    [PerSession(From = nameof(NewFriends))] public static partial Signal<QVFriend?> newFriendDelegate { get; }

    /// <summary>The user id of a friend who is none any more.</summary>
    [PerSession(From = nameof(NewIds))] public static partial Signal<int> removeFriendDelegate { get; }

    /// <summary>News of the inbox wait while a scene of its own is played.</summary>
    [PerSession] public static partial bool BlockInboxAlertMessages { get; set; }

    private static Signal<(QVMessage Message, bool IsPusher)> NewMessages() => new();
    private static Signal<MessageType> NewTypes() => new();
    private static Signal<QVFriend?> NewFriends() => new();
    private static Signal<int> NewIds() => new();
}
