using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>All messages between players, and from the server.</summary>
public sealed partial class MessageManager : SingletonManager<MessageManager>
{
    /// <summary>
    /// Raised with each new message, and whether it came unasked: pushed, or with the reply to another call.
    /// </summary>
    [PerSession(From = nameof(NewMessages))]
    public static partial Signal<(QVMessage Message, bool IsPusher)> newMessageDelegate { get; }

    /// <summary>Raised when a list of this type has arrived.</summary>
    [PerSession(From = nameof(NewTypes))] public static partial Signal<MessageType> messagesUpdatedDelegate { get; }

    /// <summary>Raised with a new friend or request, or with null after any other change of the list.</summary>
    [PerSession(From = nameof(NewFriends))] public static partial Signal<QVFriend?> newFriendDelegate { get; }

    /// <summary>Raised with the user id of somebody who is no longer a friend.</summary>
    [PerSession(From = nameof(NewIds))] public static partial Signal<int> removeFriendDelegate { get; }

    /// <summary>Holds back notices of new letters while another scene or panel shows their goods.</summary>
    [PerSession] public static partial bool BlockInboxAlertMessages { get; set; }

    private static Signal<(QVMessage Message, bool IsPusher)> NewMessages() => new();
    private static Signal<MessageType> NewTypes() => new();
    private static Signal<QVFriend?> NewFriends() => new();
    private static Signal<int> NewIds() => new();
}
