using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A line between friends, or the time of their last messages before a pause.</summary>
public sealed class FriendChatCell : ChatCell
{
    public Label timeStampText = null!;

    protected override bool shouldShowAllianceDetails => false;

    /// <summary>
    /// The replay is told from the side of the player who shared it. The result of a fight between friends belongs to
    /// both, and is told from the player's own.
    /// </summary>
    public void ReplayButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (int.TryParse(Row.ActivityArgument, NumberStyles.Integer, CultureInfo.InvariantCulture, out var battle))
            MatchStart.Replay(battle, sharedBy: Row.IsResult ? UserManager.Instance.user.Id : Row.UserId);
    }

    protected override void UpdateUI()
    {
        timeStampText.Object.Active = Row.isTimeStamp;
        if (Row.isTimeStamp)
        {
            own.Object.Active = false;
            theirs.Object.Active = false;
            timeStampText.Text = Row.MessageDate.ToLocalTime().ToString("t", LocalizationStringExtension.NumberCulture);
            return;
        }
        Speak(Row.ActivityType == ActivityType.Replay
            ? ColorHelper.colorPresets[ColorHelper.ColorPresets.Oskwell]
            : null);
    }
}
