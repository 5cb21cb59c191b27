using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's friends with the open requests, and on a second page the blocked players.</summary>
public sealed class FriendsMenuPanel : TabbedMenuPanel
{
    private const int FriendsTab = 0;

    public ListView friendsList = null!;
    public ListView blockedList = null!;
    public Label friendsMessageText = null!;
    public Label blockedMessageText = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        ShowTab(FriendsTab, playSound: false);
        Refresh();
        if (UserManager.Instance.userFriends.Count == 0) friendsMessageText.Text = "Loading...".Translate();
        UserManager.Instance.GetFriends(new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
        {
            Refresh();
            if (!success && UserManager.Instance.userFriends.Count == 0) friendsMessageText.Text = message;
        }));
    }

    public void FindFriends()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SearchUsersMenuPanel.FindFriends(Object.Parent);
    }

    protected override void OnEnabled() => MessageManager.newFriendDelegate.Add(this, _ => Refresh());
    protected override void OnDisabled() => MessageManager.newFriendDelegate.RemoveOf(this);

    private void Refresh()
    {
        Show(friendsList, friendsMessageText, "You have no friends here yet. Find a captain whom you know!",
            UserManager.Instance.userFriends.Where(static friend => Order(friend) != null));
        Show(blockedList, blockedMessageText, "You have blocked nobody.", UserManager.Instance.BlockedFriends);
    }

    /// <summary>
    /// Requests to this player come first, and those of this player last. None for who doesn't belong on this page.
    /// </summary>
    private static int? Order(QVFriend friend) => friend.FriendType switch
    {
        FriendType.Approval => 0,
        FriendType.Friend or FriendType.FacebookFriend => 1,
        FriendType.Invited => 2,
        _ => null,
    };

    private static void Show(ListView list, Label message, string otherwise, IEnumerable<QVFriend> friends)
    {
        var rows =
            friends.OrderBy(Order).ThenBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase).ToList();
        list.Refresh(rows);
        message.Text = rows.Count == 0 ? otherwise.Translate() : "";
    }
}
