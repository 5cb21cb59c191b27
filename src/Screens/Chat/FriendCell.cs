/*
 * Draws one row of the friends list and marks it as selected when its friend is the one that
 * FriendsChatTab.Choose has put in the shared CurrentSelectedFriendId.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A friend, and what was said last.</summary>
public sealed partial class FriendCell : EnhancedScrollCellController<QVFriend>
{
    /// <summary>The friend whose conversation is open.</summary>
    [PerSession] public static partial int? CurrentSelectedFriendId { get; set; }

    public Face face = null!;
    public Label cellUsernameText = null!, cellTrophyCountText = null!, lastPrivateMessage = null!;
    public CountBadge unreadIcon = null!;

    protected override object? Subject => Row.FriendUserId;

    protected override void UpdateUI()
    {
        face.Show(Row.Face);
        cellUsernameText.Text = Row.ShownName;
        cellTrophyCountText.Text = Row.FriendTrophy.ToString(CultureInfo.InvariantCulture);
        // A result is shown with its sender's name. Markup is stripped last, so it goes from the
        // name too.
        lastPrivateMessage.Text = MessageManager.Instance.GetLastPrivateMessageOfAFriend(Row.FriendUserId) is { } last
            ? Markup.Strip(last.IsResult ? last.UserName.WithValue(last.ShownText) : last.ShownText)
            : "";
        unreadIcon.Show(Row.UnreadMessages);
        // Read only here, so the list must be refreshed after another friend is chosen.
        Get<Button>()!.IsSelected = Row.FriendUserId == CurrentSelectedFriendId;
    }
}
