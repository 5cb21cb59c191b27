/*
 * Lists the friends who may receive a replay and sends the selected battle to the one clicked.
 * StarlogMenuItem.ShareReplayToFriend sets selectedReplay before it shows the panel, because Share
 * does nothing without a battle.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The friends to whom a battle can be sent.</summary>
public sealed class ShareReplayFriends : Component
{
    public ListView friendList = null!;

    [NotCopied] public QVBattle? selectedReplay { get; set; }

    /// <summary>Neither blocked players nor those whose request is waiting for this player's answer.</summary>
    public static List<QVFriend> Friends => UserManager.Instance.userFriends.FindAll(static friend =>
        friend.FriendType is not (FriendType.Ignore or FriendType.Approval or FriendType.Abuse));

    /// <summary>
    /// The sorted list is a copy taken once at the start, so later changes to the friends don't
    /// appear in it.
    /// </summary>
    protected override void OnStart() =>
        friendList.Show(Friends.OrderBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase).ToList(),
            Share);

    private void Share(QVFriend friend)
    {
        if (selectedReplay is not { } battle) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        AlertController.ShowWaitPanel("Please wait...".Translate());
        MessageManager.Instance.ShareFriendReplay(friend.FriendUserId, message: "", battle.BattleId, failure =>
        {
            AlertController.HideWaitPanel();
            // The answer can arrive after the list is gone, hence the check before looking for the
            // menu. After a failure the menu stays open for another try.
            if (failure != null) AlertController.ShowAlert("Oops".Translate(), failure.Message, isError: true);
            else if (!IsDestroyed) Object.GetAbove<MenuPanel>()?.CloseMenu();
        });
    }
}
