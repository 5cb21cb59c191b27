using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's friends with the open requests, and on a second page the blocked players.</summary>
public sealed class FriendsMenuPanel : TabbedMenuPanel
{
    public ListView friendsList = null!;
    public ListView blockedList = null!;
    public Label friendsMessageText = null!;
    public Label blockedMessageText = null!;

    public override void ShowMenu()
    {
        base.ShowMenu();
        ShowTab(0, playSound: false);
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
        var search = MenuPanelController.CreateMenuPanel("UserSearchMenuPanel", Object.Parent)?.Get<SearchUsersMenuPanel>();
        if (search == null) return;
        search.actionButtonText = "+Add".Translate();
        search.actionDelegate = static player => UserManager.Instance.AddFriend(player.Id);
        search.ShowMenu();
    }

    protected override void OnEnabled() => MessageManager.newFriendDelegate.Add(this, _ => Refresh());
    protected override void OnDisabled() => MessageManager.newFriendDelegate.RemoveOf(this);

    /// <summary>Requests that wait for an answer come first.</summary>
    private void Refresh()
    {
        Show(friendsList, friendsMessageText, "You have no friends here yet. Find a captain whom you know!",
            UserManager.Instance.userFriends.Where(static friend => friend.FriendType is FriendType.Friend or FriendType.FacebookFriend or FriendType.Invited or FriendType.Approval)
                .OrderByDescending(static friend => friend.FriendType == FriendType.Approval).ThenBy(static friend => friend.FriendType == FriendType.Invited));
        Show(blockedList, blockedMessageText, "You have blocked nobody.", UserManager.Instance.BlockedFriends.OrderBy(static friend => friend.FriendType));
    }

    private static void Show(ListView list, Label message, string otherwise, IOrderedEnumerable<QVFriend> friends)
    {
        var rows = friends.ThenBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase).ToList();
        list.Show(rows);
        message.Text = rows.Count == 0 ? otherwise.Translate() : "";
    }
}
