/*
 * Carries out the buttons of the friends page. Those about one friend go through Do, which clicks
 * and passes on the selected friend, or through Ask, which first wants a confirmation. The search
 * methods switch the search row and then load the list again, since ReloadFriendList looks at that
 * row to decide how to filter and sort.
 */
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player does about friends. The lists follow by themselves.</summary>
public sealed partial class FriendsChatTab
{
    public void AcceptFriendRequest()
    {
        Do(static friend => Users.AcceptFriend(friend.FriendUserId));
        FocusInput();
    }

    public void DeclineFriendRequest() => Do(friend =>
    {
        // Noted before the call, so that the page can say the request was ignored, not that a
        // friend was removed.
        ignored = friend.FriendUserId;
        Users.DeclineFriend(friend.FriendUserId);
    });

    public void CancelFriendRequest() =>
        Ask("Cancel Friend Request", "Are you sure you want to cancel this friend request?", friend =>
        {
            takenBack = friend.FriendUserId;
            Users.CancelFriend(friend.FriendUserId);
        });

    public void DeleteFriend() => Ask("Remove Friend", "Are you sure you want to remove this friend?",
        static friend => Users.RemoveFriend(friend.FriendUserId));

    public void StartFriendBattle() => Do(static friend => MatchStart.Friendly(friend.FriendUserId));

    /// <summary>Opens the list of friends, where requests that wait for an answer come first.</summary>
    public void ShowRequests()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        GameController.CurrentUIManager?.OpenMenuPanel(nameof(FriendsMenuPanel));
    }

    public void AddFriends()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        SearchUsersMenuPanel.FindFriends(GameController.CurrentSceneController?.GetMenuPanel());
    }

    public void SearchFriendClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Shows the field before it gets the focus.
        EnableSearchFriend(isOpen: true);
        searchFriendInputField.Focus();
        ReloadFriendList(fromStart: true);
    }

    public void SearchFriendCancelClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        EnableSearchFriend(isOpen: false);
        ReloadFriendList(fromStart: true);
    }

    private void OnSearchFriendInputUpdate() => ReloadFriendList(fromStart: true);

    private void EnableSearchFriend(bool isOpen)
    {
        // Silent, because the callers load the list themselves afterwards.
        searchFriendInputField.SetSilently("");
        buttonContainer.Active = !isOpen;
        searchFriendExtendButton.Active = isOpen;
    }

    private void Do(Action<QVFriend> act)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Without a selected friend there is only the click.
        if (Selected is { } friend) act(friend);
    }

    /// <summary>
    /// The friend is fixed when the question appears, so a later choice doesn't change whom the
    /// answer concerns.
    /// </summary>
    private void Ask(string title, string question, Action<QVFriend> act) =>
        Do(friend => AlertController.ShowOptionPanel(title.Translate(), question.Translate(), () => act(friend)));
}
