/*
 * Draws one player of a friend list and runs what the buttons beside them offer. The row's
 * FriendType picks a set of actions, and types without a set of their own get "Block" and
 * "Unfriend". UpdateUI labels the buttons from that set and Act runs an entry of it, so a button's
 * index must mean the same in both. The requests go to UserManager; the cell doesn't change the
 * row itself.
 */
using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A player in a list of friends, with what can be done about them now.</summary>
public sealed class InviteFriendScrollCellController : EnhancedScrollCellController<QVFriend>
{
    public Image face = null!;
    public Label nameText = null!;
    public Label stateText = null!;
    public Label trophyText = null!;
    /// <summary>
    /// Button, text and action belong together by index. Each set of actions has three entries, so
    /// there can be at most three buttons, and each needs a text.
    /// </summary>
    public Button[] actionButtons = null!;
    public Label[] actionButtonTexts = null!;

    private static UserManager Users => UserManager.Instance;

    /// <summary>One for each button; null if it is hidden. The last button is the green one.</summary>
    private (string Text, Action<QVFriend> Run)?[] Actions => Row.FriendType switch
    {
        FriendType.Approval => [null, ("Decline", static friend => Users.DeclineFriend(friend.FriendUserId)),
            ("Accept", static friend => Users.AcceptFriend(friend.FriendUserId))],
        FriendType.Invited => [null, ("Cancel", static friend => Users.CancelFriend(friend.FriendUserId)), null],
        FriendType.Ignore => [null, ("UnBlock", static friend => Users.UnBlockUser(friend.FriendUserId)), null],
        _ => [("Block", Asking("Block {0}? You will no longer hear from each other.",
            static friend => Users.BlockUser(friend.FriendUserId, messageId: 0, friend.Name, friend))),
            ("Unfriend", Asking("Remove {0} from your friends?",
                static friend => Users.RemoveFriend(friend.FriendUserId))), null],
    };

    protected override object? Subject => Row.FriendUserId;

    public void Act(int index)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // The set is built anew from the row's present type, so a press runs what applies now. A
        // null entry does nothing.
        Actions[index]?.Run(Row);
    }

    protected override void UpdateUI()
    {
        face.SetImageSprite(Row.Face);
        nameText.Text = Row.ShownName;
        trophyText.Text = Row.FriendTrophy.ToString(CultureInfo.InvariantCulture);
        stateText.Text = Row.FriendType switch
        {
            FriendType.Approval => "wants to be your friend".Translate(),
            FriendType.Invited => "has not answered yet".Translate(),
            _ => "",
        };
        stateText.Object.Active = stateText.Text.Length > 0;
        for (var i = 0; i < actionButtons.Length; i++)
        {
            // For an invited player, index 1 shows "Cancel" while 0 and 2 are hidden. Hidden
            // buttons get an empty text, so nothing remains from the row shown before.
            var action = Actions[i];
            actionButtons[i].Object.Active = action != null;
            actionButtonTexts[i].Text = action?.Text.Translate() ?? "";
        }
    }

    /// <summary>Steps that end a friendship ask first.</summary>
    private static Action<QVFriend> Asking(string question, Action<QVFriend> act) =>
        friend => AlertController.ShowOptionPanel("Friends".Translate(),
            question.Filled(Markup.Plain(friend.ShownName)), () => act(friend));
}
