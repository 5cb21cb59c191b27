using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A gift that a member has bought for all others: each may take one.</summary>
public sealed class AllianceGiftUI : Component
{
    public Face face = null!;
    public Image giftIcon = null!;
    public Label giftLeftText = null!, giftCollectedText = null!, giftCollectState = null!;

    private QVResourceGroup? _curReward;

    /// <summary>How many of how many are left.</summary>
    public static string Left(QVMessage gift) =>
        string.Format(CultureInfo.InvariantCulture, "<color=yellow>{0}</color>/{1} {2}",
            gift.GetCurrentFleetGiftQuantity(), gift.GetMaxFleetGiftQuantity(), "left".Translate());

    public void UpdateUI(QVMessage message)
    {
        if (message.ActivityType != ActivityType.Gift) return;
        var player = UserManager.Instance.user.Id;
        _curReward = RewardOf(message);
        face.Show(message);
        giftIcon.SetImageSprite(_curReward?.GetSpriteForReward(), nativeSize: false);
        giftLeftText.Text = _curReward == null ? "" : Left(message);
        giftCollectState.Text = (message.HasThisUserCollectedGift(player) ? "You have already collected this gift!"
            : message.UserId == player ? "You've purchased gifts for the fleet!"
            : _curReward != null && message.GiftObstacle is { } reason ? reason
            : "Click to collect a gift!").Translate().Capitals();
        giftCollectedText.Text = message.MessageString.Length == 0 ? "No one has collected this gift yet.".Translate()
            : "Collected by".Translate().WithValue(message.MessageString.Replace(",", ", ", StringComparison.Ordinal));
    }

    public void GiftClicked()
    {
        if (_curReward != null) SharedManager.ShowInfoPanel(_curReward);
    }

    /// <summary>The kind of goods in a gift. It is known even when none is left, so that the picture stays.</summary>
    public static QVResourceGroup? RewardOf(QVMessage gift)
    {
        var reward = SharedManager.ParseRewardStrings(gift.ActivityArgument, includeZero: true).FirstOrDefault();
        if (reward == null) Log.Warning($"A fleet's gift holds nothing: {gift.ActivityArgument}");
        return reward;
    }
}
