namespace Quorvane.Game;

/// <summary>
/// Goods from letters and fleet gifts. They are claimed one after another, like all changes that are sent.
/// </summary>
public sealed partial class MessageManager
{
    /// <summary>The number of resets. Answers to claims from before the last one are ignored.</summary>
    private int claimResets;

    /// <summary>Claims a letter's goods if there is space for some of them.</summary>
    public void BeginInboxClaim(QVMessage message, Action<string> errorAction, Action resourceErrorAction,
        Action successAction)
    {
        if (message.ActivityArgument.Length == 0)
        {
            errorAction("Unavailable".Translate());
            return;
        }
        var rewards = message.ActivityArgumentResourceGroup;
        RewardHelper.ProcessResourceGroup(rewards, acceptPartialLosses: true, out var warning, out var full);
        // Money from a sale is paid in full, even above what the stores hold.
        if (message.SaleId == 0 && full > 0 && full == rewards.Length)
        {
            AlertController.ShowAlert("Storage Full".Translate(), warning);
            resourceErrorAction();
            return;
        }
        var before = MarkAsTaken(message);
        LoadPictures(rewards, () => Claim(message, before, resourceErrorAction, successAction));
    }

    public void ResetInboxClaimQueue() => claimResets++;

    /// <summary>Collects one piece of a fleet's gift.</summary>
    public void CollectGiftRewardFromFleet(int messageId, Action<QVServerMessage?, QVMessage?> endAction)
    {
        QVMessage? updated = null;
        var call = Call("/MessageService/CollectGiftReward").Lost(StatusText).Shared().With("messageId", messageId);
        new RewardHelper.Gains { AreNew = true }.Read(call.CheckedByLogin().Token())
            .Read<QVMessage>("Message", message =>
            {
                updated = message;
                AddNewMessage(message, isPusher: false);
            })
            .Send(failure => endAction(failure,
                failure == null ? updated ?? allianceMessageDict.GetValueOrDefault(messageId) : null));
    }

    /// <summary>Fetches the pictures of goods before they are shown.</summary>
    public static void LoadPictures(IEnumerable<QVResourceGroup> rewards, Action done)
    {
        var files = new HashSet<int>();
        foreach (var reward in rewards) AssetDownloadHelper.ExtractFileIds(files, reward);
        files.RemoveWhere(static id => DesignTables.Files.Find(id) is not { } file || file.DoesFileExist());
        AlertController.StartAssetDownload(files, endAction: _ => done());
    }

    /// <summary>Claims the goods without checking stores and pictures.</summary>
    public void ProcessClaim(QVMessage message, Action resourceErrorAction, Action successAction) =>
        Claim(message, MarkAsTaken(message), resourceErrorAction, successAction);

    /// <summary>Marks a letter's goods as collected, before the server has answered.</summary>
    /// <returns>The letter's previous type, which it gets back after a refusal.</returns>
    private static ActivityType MarkAsTaken(QVMessage message)
    {
        var before = message.ActivityType;
        message.ActivityType = ActivityType.RewardCollected;
        return before;
    }

    private static string StatusText(string error, long status) =>
        "Connection Failure. Response Code: ".Translate() + status;

    private void Claim(QVMessage message, ActivityType before, Action resourceErrorAction, Action successAction)
    {
        var resetsBefore = claimResets;
        QVMessage? updated = null;
        var call = Call("/MessageService/CollectReward2").Lost(StatusText).With("messageId", message.MessageId);
        new RewardHelper.Gains().Read(call.CheckedByLogin().Token())
            .Read<QVMessage>("Message", newest => updated = newest)
            .Read<QVUser>("User", UserManager.Instance.TakeNewest)
            .ReadText("Research", ResearchManager.Instance.ParseResearch).Then(() =>
            {
                if (updated == null) message.ActivityType = ActivityType.RewardCollected;
                else
                {
                    message.ActivityType = updated.ActivityType;
                    message.ActivityArgument = updated.ActivityArgument;
                    message.Argument = updated.Argument;
                }
                GameController.CurrentUIManager?.UpdateAllResourcePanels();
            }).Failed(_ => message.ActivityType = before).Send(failure =>
            {
                if (claimResets != resetsBefore) return;
                if (failure != null)
                {
                    resourceErrorAction();
                    AlertController.ShowRefusal(failure);
                    return;
                }
                SoundManager.Instance.PlaySound("vorazir.ogg");
                successAction();
            });
    }
}
