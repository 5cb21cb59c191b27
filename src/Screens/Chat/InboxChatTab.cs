using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Letters to the player, the newest first. Older ones come page by page.</summary>
public sealed class InboxChatTab : ChatTab
{
    private const int INBOX_EXPIRY_MONTHS = 4, MESSAGE_TAKE = 25;

    public ListView inboxListContainer = null!;
    public Label noticeMessageText = null!, loadMoreCellText = null!;
    public Button loadMoreButton = null!;

    private bool hasAll, isLoading;

    /// <summary>Letters whose goods were taken before the inbox was opened this time.</summary>
    private HashSet<QVMessage> taken = [];

    /// <summary>The first letter of the page that was loaded last.</summary>
    private QVMessage? firstOlder;

    private IEnumerable<QVMessage> Letters =>
        Messages.inboxMessageDict.Values.Where(IsShown).OrderByDescending(static letter => letter.MessageId);

    private bool IsShown(QVMessage letter)
    {
        // A claim that was still under way when the inbox opened may have failed since. Its letter is shown again.
        var wasTakenBefore = IsTaken(letter) && taken.Contains(letter);
        return !wasTakenBefore
            && letter.ActivityType is not (ActivityType.AllianceQualified or ActivityType.Actioned);
    }

    /// <summary>Shows how many letters are waiting to be collected or read.</summary>
    public void UpdateInboxMessageAvailable()
    {
        var waiting = MessageManager.GetInboxMessages();
        newMessageIcon.OrNull()?.Show(waiting, hasMore: waiting > MESSAGE_TAKE);
    }

    public override void ForceReload() => ReloadChat();

    /// <summary>Whether a letter is the first of the page that was loaded last: there is a line above it.</summary>
    public bool BeginsPage(QVMessage letter) => letter == firstOlder;

    /// <summary>Draws the letters once the pictures of their goods are there.</summary>
    public void ReloadChat(bool fromStart = false)
    {
        var letters = Letters.ToList();
        MessageManager.LoadPictures(letters.SelectMany(static letter =>
            letter.ActivityArgumentResourceGroup.Concat(letter.ArgumentResourceGroup)), () =>
            {
                if (!this.IsAlive()) return;
                if (fromStart) inboxListContainer.Show(letters);
                else inboxListContainer.Refresh(letters);
                ShowLoadMore();
                UpdateInboxMessageAvailable();
            });
    }

    public void LoadMoreMessages()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        var before = Messages.inboxMessageDict.Count;
        isLoading = true;
        ShowLoadMore();
        // The next page begins after the oldest system letter. Tournament letters arrive separately, whatever their
        // age.
        var oldest = Letters.LastOrDefault(static letter => letter.MessageType == MessageType.System)?.MessageId ?? 0;
        Messages.ListSystemMessageFromServer(oldest, MESSAGE_TAKE,
            new QVSDownloadCompletionHandler(Object, (_, success, _, _) =>
            {
                isLoading = false;
                hasAll = success && Messages.inboxMessageDict.Count - before < MESSAGE_TAKE;
                firstOlder = Letters.FirstOrDefault(letter => letter.MessageType == MessageType.System
                    && letter.MessageId < oldest);
                ReloadChat();
            }));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        noticeMessageText.Text =
            "NOTE: Messages older than {0} months will be deleted by the server.".Filled(INBOX_EXPIRY_MONTHS);
    }

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news =>
        {
            // A page brings many letters, and the list is drawn once at its end.
            if (!isLoading && news.Message is
                {
                    MessageType: MessageType.System or MessageType.Tournament,
                    ActivityType: not (ActivityType.DeviceLogin or ActivityType.ModelUpdate)
                })
                ReloadChat();
        });
        taken = [.. Messages.inboxMessageDict.Values.Where(IsTaken)];
        ReloadChat(fromStart: true);
    }

    protected override void OnDisabled() => MessageManager.newMessageDelegate.RemoveFor(this);

    private static bool IsTaken(QVMessage letter) => letter.ActivityType == ActivityType.RewardCollected;

    private void ShowLoadMore()
    {
        // A full page may have more after it, even if the list no longer shows any of its letters.
        loadMoreButton.Object.Active = Letters.Any() || Messages.inboxMessageDict.Count >= MESSAGE_TAKE;
        loadMoreButton.Interactable = !isLoading && !hasAll;
        var offer = hasAll ? "No more messages." : "Load More...";
        loadMoreCellText.Text = (isLoading ? "Loading..." : offer).Translate();
    }
}
