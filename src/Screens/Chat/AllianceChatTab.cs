/*
 * Shows the fleet's stored messages as a list, with the latest announcement above it, and keeps
 * both current while the tab is enabled. UpdateUI chooses between the chat and a notice for
 * non-members, has the pictures of gifts loaded, and only then lets ReloadChat sort, cut and
 * filter the messages. Single messages come in through NewMessage, which adds a line, redraws the
 * list or reloads it, depending on their kind. Both paths use CanCreateChatMessage and
 * IsToldAbove, so a message is judged by the same rules whether it is loaded or arrives later.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// What the members of the player's fleet read: their words, the announcement above them, gifts and events.
/// </summary>
public sealed class AllianceChatTab : ChatTab
{
    private const int MaxCount = 40;
    /// <summary>
    /// Multiplied by the length of the longest name: 12 letters make a column 105 wide.
    /// </summary>
    private const float LetterWidth = 8.75f;

    /// <summary>The announcement's height: one line, or as much as its text needs.</summary>
    private const float Folded = 30, Unfolded = -1;

    public ChatCellControlPanel chatCellControlPanel = null!;
    public Label allianceChatNoticeText = null!;
    public SceneObject allianceAnnouncementHeader = null!, allianceAnnouncementToggleShowButton = null!,
        inputRow = null!;
    public Label allianceAnnouncementText = null!, allianceAnnouncementTimeText = null!;

    /// <summary>For the classic chat: the names stand in a column.</summary>
    public Template classicCell = null!;

    private bool showAnnouncement;
    /// <summary>
    /// Set when a gift is opened and not cleared when its panel closes, so it has to be checked
    /// with IsAlive before use.
    /// </summary>
    private ChatAllianceGiftMenuPanel? _currentAllianceGiftView;

    /// <summary>
    /// A fleet id alone isn't enough, since a candidate has one too. A station login counts as a
    /// member without a look at the player.
    /// </summary>
    private static bool IsMember =>
        UserManager.stationLogin || Player is { AllianceId: not 0, AllianceMembership: > AllianceMembership.Candidate };

    private QVMessage? Announcement =>
        Messages.GetLatestMessageOfTypes(MessageType.Alliance, ActivityType.AllianceAnnouncement);

    /// <param name="isOpen">The player is already reading it.</param>
    public void ReloadChat(bool isOpen = false)
    {
        // Gifts go below all earlier messages, so that they aren't missed. Later messages follow them.
        var messages = Messages.allianceMessageDict.Values.OrderBy(static message =>
            message.ActivityType == ActivityType.Gift).ThenBy(static message => message.MessageId);
        // The cut comes before the filter, so hidden messages use up places and fewer than 40
        // lines may show. Gifts sort last and keep their places first: of 50 messages with 5
        // gifts, the 5 gifts and the 35 newest others remain.
        var latest = messages.TakeLast(MaxCount).Where(CanCreateChatMessage).ToList();
        // Cells read this width when they update, so it is set before the list is filled. Without
        // messages DefaultIfEmpty yields 0, where Max alone would throw.
        if (FeatureManager.useClassicChatUI)
            AllianceChatCell.nameWidth =
                latest.Select(static message => message.UserName.Length).DefaultIfEmpty().Max() * LetterWidth;
        // Compared with the lines left after the cut: if the application itself has dropped out,
        // the news of its outcome stays.
        var lines = latest.Where(message => !IsToldAbove(message, latest));
        if (isOpen) chatList!.Refresh(lines);
        else chatList!.Fill(lines);
        UpdateAnnouncementHeader(Announcement);
        UpdateAnnouncementMessageAvailable();
    }

    public override void ForceReload() => UpdateUI(isOpen: true);

    public void ToggleShowAnnouncement()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        showAnnouncement = !showAnnouncement;
        UpdateAnnouncementHeader(Announcement);
    }

    /// <summary>
    /// Shows how many announcements are new. While the chat is in sight they count as read from then on.
    /// </summary>
    public void UpdateAnnouncementMessageAvailable()
    {
        // Counted before the messages are marked as read, so the icon still shows what was new at
        // this look.
        var unread = MessageManager.GetAnnouncementMessages();
        newMessageIcon.OrNull()?.Show(unread);
        if (!Object.ActiveInScene) return;
        MessageManager.MarkFleetChatRead();
        if (unread > 0) FriendsChatTab.friendChatTabUpdate.Raise();
    }

    public void SendChatMessage()
    {
        if (Player.AllianceId != 0)
            Say(static (text, done) => Messages.sendAllianceMessage(text, Player.AllianceId, done));
    }

    public override void DisableTab() => chatCellControlPanel.HideControlPanel();

    protected override void OnEnterKeyPress() => SendChatMessage();

    protected override void OnCreated()
    {
        base.OnCreated();
        chatCellControlPanel.chatTab = this;
        if (FeatureManager.useClassicChatUI) chatList!.cellTemplate = classicCell;
        chatList!.scroller.Scrolled.Add(this, _ => chatCellControlPanel.HideControlPanel());
        chatList.Tapped.Add(this, tap => Tapped(tap.Message, tap.Cell));
        // These two stay subscribed while the tab is hidden. UpdateUI does nothing then, and
        // OnEnabled catches up.
        AllianceManager.Instance.leaveAllianceDelegate.Add(this, () => UpdateUI());
        AllianceManager.Instance.joinedAllianceDelegate.Add(this, () => UpdateUI());
    }

    protected override void OnEnabled()
    {
        // Messages that arrive while the tab is disabled aren't handled one by one. The UpdateUI
        // that follows reads them from the stored messages.
        MessageManager.newMessageDelegate.Add(this, news => NewMessage(news.Message));
        UpdateUI();
    }

    protected override void OnDisabled() => MessageManager.newMessageDelegate.RemoveFor(this);

    /// <summary>Members come and go, so the next look at a gift asks for them again.</summary>
    protected override void OnDestroyed()
    {
        if (AllianceManager.HasInstance) AllianceManager.Instance.userFleetMembers = null;
    }

    /// <summary>Players who aren't members read the reason in place of the chat.</summary>
    private void UpdateUI(bool isOpen = false)
    {
        if (!Object.ActiveInScene) return;
        chatList!.Object.Active = IsMember;
        inputRow.Active = IsMember;
        allianceChatNoticeText.Object.Active = !IsMember;
        if (IsMember)
        {
            MessageManager.LoadPictures(Messages.allianceMessageDict.Values.Where(static message => message.ActivityType
                == ActivityType.Gift).SelectMany(static gift => gift.ActivityArgumentResourceGroup), () =>
                {
                    // The pictures may be ready only after the tab has been destroyed.
                    if (this.IsAlive()) ReloadChat(isOpen);
                });
            return;
        }
        // Non-members don't reach ReloadChat, which would otherwise set the header, so an
        // announcement from before they left has to be hidden here.
        allianceAnnouncementHeader.Active = false;
        allianceChatNoticeText.Text = (Player.AllianceId != 0 ? "Pending Approval..."
            : "You may only chat here after you have built a Fleet Council and joined a Fleet.").Translate();
    }

    private static bool CanCreateChatMessage(QVMessage message)
    {
        // Gifts and replays may come without words; any other kind needs some.
        var isEmpty =
            message.MessageString.Length == 0 && message.ActivityType is not (ActivityType.Gift or ActivityType.Replay);
        if (isEmpty || UserManager.Instance.IsBlocked(message)) return false;
        return message.ActivityType switch
        {
            ActivityType.Donated => !Player.UserHasStatus(UserStatus.MuteDonation),
            ActivityType.Application => message.UserId != Player.Id,
            ActivityType.Gift => !UserManager.stationLogin,
            _ => true,
        };
    }

    /// <summary>An application's line already shows its outcome, so the news of it isn't repeated.</summary>
    private static bool IsToldAbove(QVMessage message, IEnumerable<QVMessage> shown) =>
        message.ActivityType == ActivityType.MembershipChanged
        && shown.Any(line => AllianceChatCell.OutcomeOf(line)?.MessageId == message.MessageId);

    private void UpdateAnnouncementHeader(QVMessage? message)
    {
        // A missing message counts as blank and hides the header, so below this check the message
        // isn't null.
        allianceAnnouncementHeader.Active = !string.IsNullOrWhiteSpace(message?.MessageString);
        if (!allianceAnnouncementHeader.Active) return;
        allianceAnnouncementText.Text = message!.MessageString;
        allianceAnnouncementTimeText.Text = ChatCell.Age(message, twoWeekCap: true);
        // Folded, the text ends in an ellipsis at a height of 30 and the time is hidden. Unfolded,
        // it wraps and the negative scale turns the button upside down.
        allianceAnnouncementTimeText.Object.Active = showAnnouncement;
        allianceAnnouncementToggleShowButton.LocalScale =
            allianceAnnouncementToggleShowButton.LocalScale with { Y = showAnnouncement ? -1 : 1 };
        allianceAnnouncementText.Wraps = showAnnouncement;
        allianceAnnouncementText.Overflow = showAnnouncement ? TextOverflow.Visible : TextOverflow.Ellipsis;
        allianceAnnouncementHeader.GetOrAdd<LayoutElement>().PreferredHeight = showAnnouncement ? Unfolded : Folded;
    }

    private void NewMessage(QVMessage message)
    {
        // An officer has accepted the player or dismissed them, so the whole page changes.
        if (message.ActivityType == ActivityType.MembershipChanged && message.ToUserId == Player.Id) UpdateUI();
        // Comes after the membership check above, because a player who has just been dismissed is
        // no longer a member but still needs the page changed.
        if (message.MessageType != MessageType.Alliance || !IsMember) return;
        if (message.ActivityType == ActivityType.AllianceAnnouncement) UpdateAnnouncementHeader(Announcement);
        if (message.ActivityType == ActivityType.Gift)
        {
            // The message may be about the gift that is open right now, so its panel is updated
            // along with the list.
            if (_currentAllianceGiftView.IsAlive() && _currentAllianceGiftView.GiftId == message.MessageId)
                _currentAllianceGiftView.UpdateUI(message, reload: true);
            ReloadChat(isOpen: true);
            return;
        }
        // An officer has answered an application, and its line now says so.
        if (message.ActivityType == ActivityType.MembershipChanged) chatList!.Redraw();
        if (!CanCreateChatMessage(message) || IsToldAbove(message, chatList!.Messages)) return;
        chatList!.Add(message);
        // Only the classic chat is cut as it grows. The 41st line removes the first one from the
        // stored messages too, and the reload measures the names again; the other chat is cut at
        // its next reload.
        if (!FeatureManager.useClassicChatUI || chatList.modelData.Count <= MaxCount) return;
        MessageManager.RemoveMessage(Messages.allianceMessageDict, chatList.Messages.First().MessageId);
        ReloadChat(isOpen: true);
    }

    /// <summary>
    /// Gifts are checked first, so they open even if the player sent them. A tap on the player's
    /// own line or an announcement just closes an open menu.
    /// </summary>
    private void Tapped(QVMessage message, SceneObject cell)
    {
        if (message.ActivityType == ActivityType.Gift)
            MenuPanelController.Open<ChatAllianceGiftMenuPanel>(panel =>
            {
                _currentAllianceGiftView = panel;
                panel.UpdateUI(message, reload: true);
            }, "AllianceGiftMenuPanel");
        // The menu is about the sender, and some messages have none.
        else if (message.UserId == 0 || message.UserId == Player.Id
                || message.ActivityType == ActivityType.AllianceAnnouncement)
            chatCellControlPanel.HideControlPanel();
        else chatCellControlPanel.CellClickedWithMessageID(message, cell);
    }
}
