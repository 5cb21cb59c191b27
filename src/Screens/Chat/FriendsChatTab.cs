using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's friends, and the conversation with one of them.</summary>
public sealed partial class FriendsChatTab : ChatTab
{
    private const int MinutesApart = 3;

    public ListView friendScrollPanelController = null!;
    public Label chatFriendChatNameText = null!, chatFriendInfoPanelText = null!;
    public EmptyList emptyMessage = null!;
    public Image chatFriendInfoPanelFace = null!;
    public SceneObject chatFriendInfoPanel = null!, inputRow = null!, buttonContainer = null!,
        searchFriendExtendButton = null!;
    public Button chatFriendBattleButton = null!, chatFriendDeleteButton = null!, inviteFriendButton = null!,
        searchFriendButton = null!;
    public Button chatFriendInfoPanelAcceptButton = null!, chatFriendInfoPanelRejectButton = null!,
        chatFriendInfoPanelCancelButton = null!;
    public InputField searchFriendInputField = null!;
    public CountBadge inviteUnreadMessageText = null!;

    /// <summary>The count of unread messages and open requests may have changed.</summary>
    [PerSession(From = nameof(NewSignal))] public static partial Signal friendChatTabUpdate { get; }

    public int? currentSelectedFriendUserId { get; private set; }

    protected override object? Conversation => currentSelectedFriendUserId;

    /// <summary>
    /// Each names the other player of a request that has just ended: this player took it back or ignored it, or the
    /// other one declined it. The page mustn't call them lost friends.
    /// </summary>
    private int? takenBack, ignored, declined;

    /// <summary>Why the list of friends couldn't be loaded.</summary>
    private string? failure;

    /// <summary>The friend whose conversation the list shows.</summary>
    private int? shownConversation;

    /// <summary>The friends in the order in which the list was loaded last.</summary>
    private List<QVFriend> rows = [];

    private static UserManager Users => UserManager.Instance;
    private QVFriend? Selected => Users.userFriends.Find(friend => friend.FriendUserId == currentSelectedFriendUserId);

    /// <summary>Chooses the friend whose conversation the tab shows.</summary>
    public void Choose(int? friend)
    {
        takenBack = null;
        ignored = null;
        declined = null;
        currentSelectedFriendUserId = friend;
        FriendCell.CurrentSelectedFriendId = friend;
    }

    public void SendChatMessage()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (Selected is not { } friend) return;
        var isSent = Say((text, done) => Messages.sendPrivateMessage(text, friend.FriendUserId, done));
        if (!isSent) return;
        friend.LastInteractionDate = SharedManager.CurrentTime();
        ReloadFriendList(fromStart: true);
    }

    public override void ClearAllInputFields()
    {
        base.ClearAllInputFields();
        searchFriendInputField.Text = "";
    }

    public override void ForceReload()
    {
        ReloadFriendList();
        ReloadChat();
    }

    /// <summary>Counts waiting friend requests and unread messages.</summary>
    public void RefreshNewPrivateMessagesBadge()
    {
        newMessageIcon.OrNull()?.Show(MessageManager.GetFriendRequests() + MessageManager.GetPrivateMessages());
        friendChatTabUpdate.Raise();
    }

    protected override void OnEnterKeyPress() => SendChatMessage();

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news => NewMessage(news.Message));
        MessageManager.newFriendDelegate.Add(this, _ => ForceReload());
        EnableSearchFriend(isOpen: false);
        // The chosen friend may have left the list while the tab was closed.
        if (Selected == null) Choose(friend: null);
        ReloadFriendList(fromStart: true);
        shownConversation = null;
        ReloadChat();
        // The trophies, names and faces of friends may have changed since the last look.
        failure = null;
        Users.GetFriends(new(Object, (message, success, _, _) =>
        {
            if (success) return;
            failure = message;
            ReloadChat();
        }));
    }

    protected override void OnDisabled()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        MessageManager.newFriendDelegate.RemoveFor(this);
    }

    protected override void OnDestroyed() => FriendCell.CurrentSelectedFriendId = null;

    private static Signal NewSignal() => new();

    /// <param name="fromStart">After the player has written or searched, the list begins at its start.</param>
    private void ReloadFriendList(bool fromStart = false)
    {
        MarkConversationRead();
        var query = searchFriendExtendButton.Active ? searchFriendInputField.Text : "";
        var friends = Users.userFriends.Where(friend =>
            friend.FriendType is not (FriendType.Ignore or FriendType.Approval or FriendType.Abuse)
                && friend.Name.Holds(query));
        rows = [.. searchFriendExtendButton.Active
            ? friends.OrderBy(static friend => friend.Name, StringComparer.CurrentCultureIgnoreCase)
            : friends.OrderByDescending(static friend => friend.UnreadMessages > 0)
                .ThenByDescending(static friend => friend.LastInteractionDate)];
        if (fromStart) friendScrollPanelController.Show(rows, FriendCellClickDelegate);
        else friendScrollPanelController.Refresh(rows, FriendCellClickDelegate);
        var requests = MessageManager.GetFriendRequests();
        inviteFriendButton.Object.Active = requests > 0;
        inviteUnreadMessageText.Show(requests);
        searchFriendButton.Object.Active = Users.userFriends.Count > 0;
        RefreshNewPrivateMessagesBadge();
    }

    private void FriendCellClickDelegate(QVFriend friend)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The search stays, and so does the list.
        base.ClearAllInputFields();
        Choose(friend.FriendUserId);
        MarkConversationRead();
        // The row stays where it was tapped until the list is loaded again.
        friendScrollPanelController.Refresh(rows, FriendCellClickDelegate);
        RefreshNewPrivateMessagesBadge();
        ReloadChat();
        FocusInput();
    }

    /// <summary>Messages in the open conversation count as read on arrival.</summary>
    private void MarkConversationRead()
    {
        if (Selected is { UnreadMessages: > 0 } open) Messages.CheckUnreadPrivateMessage(open.FriendUserId);
    }

    /// <summary>
    /// The conversation with the chosen friend; for a player who isn't a friend yet, how things stand.
    /// </summary>
    private void ReloadChat()
    {
        // The page would be empty without a chosen friend, so it opens with a waiting request.
        if (currentSelectedFriendUserId == null
                && Users.userFriends.Find(static other => other.FriendType == FriendType.Approval) is { } request)
            Choose(request.FriendUserId);
        var friend = Selected;
        var isFriend = friend?.FriendType is FriendType.Friend or FriendType.FacebookFriend;
        chatFriendChatNameText.Text = friend?.ShownName ?? "";
        // A friend who has just left the list no longer has a record, so the old face stays.
        if (friend != null) chatFriendInfoPanelFace.SetImageSprite(friend.Face);
        chatFriendBattleButton.Object.Active = isFriend;
        chatFriendDeleteButton.Object.Active = isFriend;
        chatList!.Object.Active = isFriend;
        inputRow.Active = isFriend;
        chatFriendInfoPanel.Active = !isFriend && currentSelectedFriendUserId != null;
        emptyMessage.Object.Active = false;
        if (isFriend) ShowConversation(friend!.FriendUserId);
        else if (chatFriendInfoPanel.Active) ShowChatInfoPanel(friend);
        else
        {
            emptyMessage.Object.Active = true;
            var hasFriends = Users.userFriends.Exists(static other =>
                other.FriendType is FriendType.Friend or FriendType.FacebookFriend or FriendType.Invited);
            var isKnown = hasFriends || Users.HasFriendList;
            emptyMessage.Tell(isKnown, isKnown ? null : failure, (hasFriends
                ? "Who would you like to talk to?"
                : "You have no friends here yet. Find a captain you know!").Translate());
        }
    }

    /// <summary>Shows the conversation with a friend. One that wasn't open starts at its end.</summary>
    private void ShowConversation(int friend)
    {
        List<QVMessage> lines = [];
        foreach (var message in Messages.privateMessageDict.Values.Where(message => IsInConversation(message, friend))
            .OrderBy(static message => message.MessageDate).ThenBy(static message => message.MessageId))
        {
            if (TimeStamp(lines.LastOrDefault(), message) is { } stamp) lines.Add(stamp);
            lines.Add(message);
        }
        if (friend == shownConversation) chatList!.Refresh(lines);
        else chatList!.Fill(lines);
        shownConversation = friend;
    }

    private static bool IsInConversation(QVMessage message, int friend) =>
        message.ActivityType is ActivityType.None or ActivityType.Replay or ActivityType.FriendRequestAccept
            && message.MessageString.Length + message.ActivityArgument.Length > 0 && message.ToUserId != 0
            && (message.UserId == friend || message.ToUserId == friend);

    /// <summary>
    /// A line with the time, between two messages that are some minutes apart. Only the minutes of the hour are
    /// compared: from 10:58 to 11:02 there is no line.
    /// </summary>
    private static QVMessage? TimeStamp(QVMessage? last, QVMessage next) =>
        last != null && next.MessageDate.Minute - last.MessageDate.Minute > MinutesApart
            ? new QVMessage { isTimeStamp = true, MessageDate = last.MessageDate }
            : null;

    private void NewMessage(QVMessage message)
    {
        if (message.MessageType != MessageType.Private || Users.IsUserBlocked(message.UserId)) return;
        if (currentSelectedFriendUserId is { } friend && IsInConversation(message, friend))
        {
            if (TimeStamp(chatList!.Messages.LastOrDefault(), message) is { } stamp) chatList.Add(stamp);
            chatList.Add(message);
            Run(ScrollToEnd(), "To the end");
            emptyMessage.Object.Active = false;
            Test_ListMessage();
        }
        // A declined request leaves the list, so only this message can say why.
        if (message.ActivityType == ActivityType.FriendRequestDecline && message.UserId == currentSelectedFriendUserId)
        {
            declined = message.UserId;
            ReloadChat();
        }
        ReloadFriendList();
    }

    /// <summary>The conversation has its new length in the next frame.</summary>
    private IEnumerator<Wait> ScrollToEnd()
    {
        yield return Wait.Frame;
        chatList!.ResetToBottom();
    }

    /// <summary>Helps developers to find a line that is missing or appears twice.</summary>
    private void Test_ListMessage()
    {
        if (!PlatformDebug.EnableLogging) return;
        var lines = chatList!.Messages.ToList();
        QVSDebug.LogWarning($"Test_ListMessage: count: {lines.Count}");
        foreach (var (index, line) in lines.Index())
            QVSDebug.LogWarning(
                $"Test_ListMessage: --- element index {index} -msg: {line.MessageString} date: {line.MessageDate:s}");
    }

    private void ShowChatInfoPanel(QVFriend? friend)
    {
        chatFriendInfoPanelText.Text = friend?.FriendType switch
        {
            FriendType.Approval => "{0} has sent you a friend request".Filled(Markup.Plain(friend.ShownName)),
            FriendType.Invited => "Pending Approval...".Translate(),
            FriendType.Ignore => "User Blocked".Translate(),
            null when currentSelectedFriendUserId == takenBack => "Friend Request Canceled".Translate(),
            null when currentSelectedFriendUserId == ignored => "Friend Request Ignored".Translate(),
            null when currentSelectedFriendUserId == declined => "You friend request is declined".Translate(),
            null => "Friend Removed".Translate(),
            _ => "Friend Request Declined".Translate(),
        };
        var canAnswer = friend?.FriendType == FriendType.Approval;
        chatFriendInfoPanelAcceptButton.Object.Active = canAnswer;
        chatFriendInfoPanelRejectButton.Object.Active = canAnswer;
        chatFriendInfoPanelCancelButton.Object.Active = friend?.FriendType == FriendType.Invited;
    }
}
