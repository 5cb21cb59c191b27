/*
 * Fills the chat line of a fleet gift from its message and opens the info of its goods on a click.
 * UpdateUI parses the goods into _curReward, which the state text and GiftClicked read later, so
 * it has to run first. RewardOf and Left are static because the gift menu calls them too, and so
 * both views name the same goods and count.
 */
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
        // Other activities return before anything is touched, so earlier texts and goods stay.
        if (message.ActivityType != ActivityType.Gift) return;
        // Must be set before StateOf is called below, since that reads the field.
        _curReward = RewardOf(message);
        face.Show(message);
        giftIcon.SetImageSprite(_curReward?.GetSpriteForReward(), nativeSize: false);
        giftLeftText.Text = _curReward == null ? "" : Left(message);
        giftCollectState.Text = StateOf(message).Capitals();
        // The takers arrive as one comma-separated string: "Ann,Bo" is shown as "Ann, Bo".
        giftCollectedText.Text = message.MessageString.Length == 0 ? "No one has collected this gift yet.".Translate()
            : "Collected by".Translate().WithValue(message.MessageString.Replace(",", ", ", StringComparison.Ordinal));
    }

    private string StateOf(QVMessage gift)
    {
        // The first match wins: having taken a piece comes before being the buyer, and both come
        // before an obstacle.
        var player = UserManager.Instance.user.Id;
        if (gift.HasThisUserCollectedGift(player)) return "You have already collected this gift!".Translate();
        if (gift.UserId == player) return "You've purchased gifts for the fleet!".Translate();
        var obstacle = _curReward == null ? null : gift.GiftObstacle;
        return (obstacle ?? "Click to collect a gift!").Translate();
    }

    public void GiftClicked()
    {
        if (_curReward != null) SharedManager.ShowInfoPanel(_curReward);
    }

    /// <summary>The kind of goods in a gift. It is known even when none is left, so that the picture stays.</summary>
    public static QVResourceGroup? RewardOf(QVMessage gift)
    {
        // Only the first entry counts; any further ones are ignored.
        var reward = SharedManager.ParseRewardStrings(gift.ActivityArgument, includeZero: true).FirstOrDefault();
        if (reward == null) Log.Warning($"A fleet's gift holds nothing: {gift.ActivityArgument}");
        return reward;
    }
}
