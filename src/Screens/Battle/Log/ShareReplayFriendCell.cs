/*
 * Fills one row of the friend list with the face, name and trophy count of its QVFriend,
 * formatting the count independently of the device's language.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A friend to choose.</summary>
public sealed class ShareReplayFriendCell : EnhancedScrollCellController<QVFriend>
{
    public Image face = null!;
    public Label nameText = null!;
    public Label trophyText = null!;

    /// <summary>
    /// The row is identified by the friend's user id.
    /// </summary>
    protected override object? Subject => Row.FriendUserId;

    protected override void UpdateUI()
    {
        face.SetImageSprite(Row.Face);
        nameText.Text = Row.ShownName;
        trophyText.Text = Row.FriendTrophy.ToString(CultureInfo.InvariantCulture);
    }
}
