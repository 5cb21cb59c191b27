/*
 * Fills the chat's settings tab: switches for muting and for Facebook, and one list that joins
 * blocked players with those a search has found. Each handler changes some state and leaves the
 * display to ReloadList, which works out rows, texts and buttons afresh. A search moves isAnswered
 * from null to false while it runs, then to true, or back to null if it fails. The counter in
 * searches ties an answer to its question, so typing or searching again makes an older answer fall
 * away.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>What the player doesn't want to read: kinds of messages, and players.</summary>
public sealed class SettingChatTab : ChatTab
{
    public Button chatMuteButton = null!, donationMuteButton = null!;
    public Label chatMuteButtonText = null!, donationMuteButtonText = null!, facebookButtonText = null!;
    public SceneObject facebookButton = null!, ghostPlace = null!, mutedSign = null!;
    public ListView blockedList = null!;
    public EmptyList nobody = null!;
    public InputField searchBlockedUserInputField = null!;

    /// <summary>A player without a record among the friends.</summary>
    private const int NoRecord = -1;

    /// <summary>Players that a search has found, beside the blocked ones.</summary>
    private List<QVFriend> found = [];

    /// <summary>Counts what was typed and searched: the answer to an older search is of no use.</summary>
    private int searches;

    /// <summary>Whether the server has answered the search for the typed name. Null until there is one.</summary>
    private bool? isAnswered;

    public void ToggleChatMute() => Toggle(UserStatus.MutePublicChat);
    public void ToggleDonationMute() => Toggle(UserStatus.MuteDonation);

    public void ToggleFacebook()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // What is enabled gets disabled, and vice versa.
        Preferences.Current.SetInt("FacebookDisabled", Configuration.FacebookEnabled ? 1 : 0);
        Preferences.Current.Save();
        ReloadList();
    }

    public void OnSearchBlockedUserInputUpdate()
    {
        // If search 4 is still running, typing makes the counter 5, and the callback that kept 4
        // returns at its first check. Without this, old results would turn up under a changed
        // name.
        searches++;
        isAnswered = null;
        found = [];
        ReloadList(fromStart: true);
    }

    /// <summary>Looks for players of this name, to block them.</summary>
    public void OnSearchBlockedUserInputComplete()
    {
        // A null or empty field starts no search and leaves the list as it is.
        if (searchBlockedUserInputField.Text is not { Length: > 0 } name) return;
        searches++;
        // The callback needs its own copy, since the field itself will have moved on if another
        // search starts.
        var search = searches;
        isAnswered = false;
        ReloadList();
        UserManager.Instance.SearchUsers(name, new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
        {
            if (search != searches) return;
            // A failure goes back to null, not false: false would leave the empty list waiting for
            // an answer that has already come.
            isAnswered = success ? true : null;
            if (!success)
            {
                ReloadList();
                AlertController.ShowAlert("Oops".Translate(), message, isError: true);
                return;
            }
            // Blocked players are left out because ReloadList already puts them in the same list.
            // The player's own record goes too, and a user whom the server names twice is kept
            // once.
            found = [.. UserManager.Instance.GetUserSearchResults()
                .Where(static user => user.Id != Player.Id && !UserManager.Instance.IsUserBlocked(user.Id))
                .DistinctBy(static user => user.Id)
                .Select(static user => new QVFriend
                {
                    Id = NoRecord, FriendUserId = user.Id, Name = user.Name, FriendTrophy = user.Trophy,
                    UserSpriteId = user.Face?.SpriteId ?? 0
                })];
            ReloadList(fromStart: true);
        }));
    }

    public override void ClearAllInputFields() => searchBlockedUserInputField.Text = "";

    /// <summary>Shows a ghost, which stands for silence.</summary>
    protected override void OnStart() => TaggedPictures.Fill(ghostPlace);

    protected override void OnEnabled()
    {
        UserManager.blockedFriendsUpdatedDelegate.Add(this, () =>
        {
            // A player just blocked from the results would otherwise stand in the list twice, once
            // as blocked and once as found.
            found = [];
            // Only a finished search is forgotten, or the emptied list could claim that nobody has
            // this name. A running one stays false, and its answer is still accepted because the
            // counter hasn't changed.
            if (isAnswered == true) isAnswered = null;
            ReloadList();
        });
        ReloadList(fromStart: true);
    }

    protected override void OnDisabled() => UserManager.blockedFriendsUpdatedDelegate.RemoveFor(this);

    private void ReloadList(bool fromStart = false)
    {
        var query = searchBlockedUserInputField.Text;
        // Only the blocked players are filtered by the typed text and sorted by name. Found ones
        // follow in the order of the search results.
        List<QVFriend> rows = [.. UserManager.Instance.BlockedFriends.Where(friend => friend.Name.Holds(query))
            .OrderBy(static friend => friend.Name, StringComparer.CurrentCultureIgnoreCase), .. found];
        if (fromStart) blockedList.Show(rows);
        else blockedList.Refresh(rows);
        var otherwise = query.Length == 0 ? "You haven't blocked anybody." : "Type a captain's name, or part of it.";
        // The first argument is false only while a search is running. Otherwise the text depends
        // on whether a search was answered, and then on whether anything is typed.
        nobody.Tell(isAnswered != false, failure: null,
            (isAnswered == true ? "Nobody has this name." : otherwise).Translate());
        var isMuted = Player.UserHasStatus(UserStatus.MutePublicChat);
        chatMuteButtonText.Text = "Chat".Translate().WithValue((isMuted ? "Muted" : "Unmuted").Translate());
        donationMuteButtonText.Text = "Donations".Translate()
            .WithValue((Player.UserHasStatus(UserStatus.MuteDonation) ? "Muted" : "Unmuted").Translate());
        chatMuteButton.Interactable = SerializableSettingTab.CanToggle;
        donationMuteButton.Interactable = SerializableSettingTab.CanToggle;
        facebookButton.Active = OutsideServices.SocialNetwork.IsInitialized && !Configuration.isChinaBuild;
        facebookButtonText.Text =
            "Facebook".Translate().WithValue((Configuration.FacebookEnabled ? "Enabled" : "Disabled").Translate());
        mutedSign.Active = isMuted;
    }

    /// <summary>
    /// The waiting text is chosen from the status before the change, so a status that is set now
    /// means unmuting.
    /// </summary>
    private void Toggle(UserStatus status) =>
        SerializableSettingTab.Toggle(this, status,
            Player.UserHasStatus(status) ? "Unmuting Chat..." : "Muting Chat...", () => ReloadList());
}
