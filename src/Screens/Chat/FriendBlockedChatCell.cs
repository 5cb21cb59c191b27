/*
 * Shows one player with a single button that blocks or unblocks, filled by UpdateUI from Row.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A player who is blocked, or can be.</summary>
public sealed class FriendBlockedChatCell : EnhancedScrollCellController<QVFriend>
{
    public Face face = null!;
    public Label usernameText = null!, trophyText = null!, blockButtonText = null!;

    protected override object? Subject => Row.FriendUserId;

    /// <summary>
    /// Asked anew on each use and not kept in the cell, so a press follows the present state even
    /// if the caption is older.
    /// </summary>
    private bool IsBlocked => UserManager.Instance.IsUserBlocked(Row.FriendUserId);

    /// <summary>
    /// Blocks as well, whichever is the opposite of the present state.
    /// </summary>
    public void UnBlockButtonPressed()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (IsBlocked) UserManager.Instance.UnBlockUser(Row.FriendUserId);
        else UserManager.Instance.BlockUser(Row.FriendUserId, messageId: 0, Row.Name, Row);
    }

    protected override void UpdateUI()
    {
        face.Show(Row.Face);
        usernameText.Text = Row.ShownName;
        trophyText.Text = Row.FriendTrophy.ToString(CultureInfo.InvariantCulture);
        blockButtonText.Text = (IsBlocked ? "UnBlock" : "Block").Translate();
    }
}
