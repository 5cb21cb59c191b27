/*
 * Shows two mutes that the server keeps, and flips them through the base class's Toggle, which
 * redraws the rows once the server has agreed.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player doesn't want to hear.</summary>
public sealed class ChatSettingsTab : SerializableSettingTab
{
    public SettingRow chat = null!, donations = null!;

    public void ToggleChatMute() => Toggle(UserStatus.MutePublicChat);
    public void ToggleDonationMute() => Toggle(UserStatus.MuteDonation);

    public override void UpdateButtonStates()
    {
        Show(chat, UserStatus.MutePublicChat);
        Show(donations, UserStatus.MuteDonation);
        base.UpdateButtonStates();
    }

    private void Toggle(UserStatus status) =>
        Toggle(status, Player.UserHasStatus(status) ? "Unmuting Chat..." : "Muting Chat...");

    private static void Show(SettingRow row, UserStatus status)
    {
        // The status means muted while the row means audible, hence the negation: a set status
        // gives an unlit lamp and "Muted".
        var isMuted = Player.UserHasStatus(status);
        row.Show(!isMuted, isMuted ? "Muted" : "Unmuted");
        row.state.Interactable = CanToggle;
    }
}
