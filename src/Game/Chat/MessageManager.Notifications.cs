/*
 * AddNewMessage queues pushed rewards here, and the coroutine that OnStart begins takes out at
 * most one each second.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Announces goods that have just arrived, one letter a second.</summary>
public sealed partial class MessageManager
{
    public Queue<QVMessage> inboxMessageNotificationQueue { get; } = [];

    public void ResetInboxNotificationQueue() => inboxMessageNotificationQueue.Clear();

    protected override void OnStart() => StartCoroutine(AnnounceRewards());

    private IEnumerator<Wait> AnnounceRewards()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            // While notices are blocked, letters stay queued. One whose goods were collected
            // meanwhile is taken out without a notice.
            if (!BlockInboxAlertMessages && inboxMessageNotificationQueue.TryDequeue(out var letter) && letter.IsReward)
                Log.Guard(() => AlertController.ShowNotification(letter));
        }
    }
}
