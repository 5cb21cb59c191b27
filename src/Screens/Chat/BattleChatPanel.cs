using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Both sides of a live battle can talk to each other. In other battles the panel is hidden.</summary>
public sealed partial class BattleChatPanel : ChatTab
{
    private const int MaxMessages = 20;

    /// <summary>Each line is shown once, even if it comes again in a later battle.</summary>
    [PerSession(From = nameof(NoIds))] private static partial HashSet<int> messageIds { get; }

    private string currentPusherBattleChannel = "";

    /// <summary>Called only by the button: Return doesn't send here.</summary>
    public void SendChatMessage() =>
        Say((text, done) => Messages.sendMessageToChannel(currentPusherBattleChannel, text, done));

    protected override void OnStart()
    {
        // A live battle that was cut off runs once more from its log. The other player has left by then.
        if (BattleManager.Instance.currentBattle is not { isReplay: false, IsLive: true } battle
            || BattleManager.IsResuming)
        {
            Object.Active = false;
            return;
        }
        currentPusherBattleChannel = "battle-" + battle.BattleId.ToString(CultureInfo.InvariantCulture);
        MessageManager.newMessageDelegate.Add(this, news => NewPusherMessage(news.Message));
    }

    protected override void OnDestroyed()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        if (currentPusherBattleChannel.Length > 0 && PusherManager.HasInstance)
            PusherManager.Instance.UnsubscribeFromChannel(PusherManager.PusherChannelType.Battle);
    }

    private static HashSet<int> NoIds() => [];

    private void NewPusherMessage(QVMessage message)
    {
        if (message is not { MessageType: MessageType.Battle, ActivityType: ActivityType.None }
                || !messageIds.Add(message.MessageId))
            return;
        if (chatList!.modelData.Count >= MaxMessages)
            chatList.Fill(chatList.Messages.TakeLast(MaxMessages - 1).Append(message));
        else chatList.Add(message);
    }
}
