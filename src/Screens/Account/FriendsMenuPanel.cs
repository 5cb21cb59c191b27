using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The player's friends with the open requests, and on a second page the blocked players.</summary>
public sealed class FriendsMenuPanel : TabbedMenuPanel
{
    private const int FriendsTab = 0;

    public ListView friendsList = null!;
    public ListView blockedList = null!;
    public EmptyList noFriends = null!, nobodyBlocked = null!;

    /// <summary>Why the list couldn't be loaded.</summary>
    private string? failure;

    public override void ShowMenu()
    {
        base.ShowMenu();
        ShowTab(FriendsTab, playSound: false);
        Refresh();
        UserManager.Instance.GetFriends(new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
        {
            failure = success ? null : message;
            Refresh();
        }));
    }

    public void FindFriends()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SearchUsersMenuPanel.FindFriends(Object.Parent);
    }

    protected override void OnEnabled() => MessageManager.newFriendDelegate.Add(this, _ => Refresh());
    protected override void OnDisabled() => MessageManager.newFriendDelegate.RemoveFor(this);

    private void Refresh()
    {
        Show(friendsList, noFriends, "You have no friends here yet. Find a captain you know!",
            UserManager.Instance.userFriends.Where(static friend => Order(friend) != null));
        Show(blockedList, nobodyBlocked, "You haven't blocked anybody.", UserManager.Instance.BlockedFriends);
    }

    /// <summary>
    /// Requests to the player come first, and requests from the player last. Null for players who don't belong on this
    /// page.
    /// </summary>
    private static int? Order(QVFriend friend) => friend.FriendType switch
    {
        FriendType.Approval => 0,
        FriendType.Friend or FriendType.FacebookFriend => 1,
        FriendType.Invited => 2,
        _ => null,
    };

    private void Show(ListView list, EmptyList nobody, string otherwise, IEnumerable<QVFriend> friends)
    {
        list.Refresh(
            friends.OrderBy(Order).ThenBy(static friend => friend.Name, StringComparer.OrdinalIgnoreCase).ToList());
        var isKnown = UserManager.Instance.HasFriendList;
        nobody.Tell(isKnown, isKnown ? null : failure, otherwise.Translate());
    }
}
