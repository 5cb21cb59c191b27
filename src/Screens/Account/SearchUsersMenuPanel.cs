using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Finds other players by name. The panel's opener says what happens to the chosen one.</summary>
public sealed class SearchUsersMenuPanel : MenuPanel
{
    public InputField userSearchPanelTextField = null!;
    public ListView userSearchPanelResultsList = null!;
    public EmptyList nobody = null!;

    /// <summary>The words on the button beside each player.</summary>
    public string actionButtonText = "";
    public Action<QVUser>? actionDelegate { get; set; }

    /// <summary>The list stays open after a choice, and shows which players have already been asked.</summary>
    private bool addsFriends;

    /// <summary>Counts the searches: on an unsteady line the answer to an older one can arrive last.</summary>
    private int searches;

    /// <summary>Opens a search that sends friend requests to the chosen players.</summary>
    public static void FindFriends(SceneObject? parent)
    {
        if (MenuPanelController.CreateMenuPanel("UserSearchMenuPanel", parent)?.Get<SearchUsersMenuPanel>()
                is not { } search)
            return;
        search.actionButtonText = "+Add".Translate();
        search.addsFriends = true;
        search.ShowMenu();
    }

    public override void ShowMenu()
    {
        base.ShowMenu();
        Show([]);
        nobody.Say("Type a captain's name, or part of it.".Translate());
        userSearchPanelTextField.Focus();
    }

    public void SearchUsers()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Show([]);
        nobody.Wait();
        searches++;
        var search = searches;
        UserManager.Instance.SearchUsers(userSearchPanelTextField.Text.Trim(),
            new QVSDownloadCompletionHandler(Object, (message, success, _, _) =>
            {
                if (search != searches) return;
                if (success) nobody.Say("Nobody has this name.".Translate());
                else nobody.Fail(message);
                UpdateSearchResults(UserManager.Instance.GetUserSearchResults());
            }));
    }

    public void UpdateSearchResults(IEnumerable<QVUser> players)
    {
        if (isShown) Show(players.Where(static player => player.Id != UserManager.Instance.user.Id));
    }

    public void UserSelected(QVUser player)
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        if (addsFriends)
        {
            UserManager.Instance.AddFriend(player.Id, failure =>
            {
                if (failure == null) return;
                AlertController.ShowRefusal(failure);
                RefreshResults();
            });
            return;
        }
        actionDelegate?.Invoke(player);
        HandleClose();
    }

    protected override void OnEnabled() => MessageManager.newFriendDelegate.Add(this, _ => RefreshResults());
    protected override void OnDisabled() => MessageManager.newFriendDelegate.RemoveFor(this);

    private void RefreshResults() =>
        userSearchPanelResultsList.Get<EnhancedScrollPanelController<FoundUser>>()?.Redraw();

    private void Show(IEnumerable<QVUser> players)
    {
        var action = actionButtonText.Length > 0 ? actionButtonText : "Select".Translate();
        var rows = players.Select(player => new FoundUser(player, action, addsFriends)).ToList();
        userSearchPanelResultsList.Show(rows, row => UserSelected(row.QvUser));
    }
}

/// <param name="IsForFriends">
/// Chosen players are asked to be friends. Those who are friends, or have been asked, can't be chosen.
/// </param>
public sealed record FoundUser(QVUser QvUser, string Action, bool IsForFriends);

public sealed class SearchUsersResultCell : EnhancedScrollCellController<FoundUser>
{
    public Face userIcon = null!;
    public Label userNameText = null!;
    public Label trophyText = null!;
    public Button actionButton = null!;
    public Label actionButtonText = null!;

    protected override void UpdateUI()
    {
        var player = Row.QvUser;
        userIcon.Show(player);
        userNameText.Text = player.ShownName;
        userNameText.Color = ColorOf(player);
        trophyText.Text = player.Trophy.ToString(CultureInfo.InvariantCulture);
        actionButton.Interactable = !(Row.IsForFriends && UserManager.Instance.IsCurrentUserFriendsWithUser(player.Id));
        actionButtonText.Text = actionButton.Interactable ? Row.Action : "Added".Translate();
    }

    private static Color ColorOf(QVUser player)
    {
        if (player.IsAdmin) return Markup.Red;
        return player.IsCommunityManager ? new Color(1, 0, 1) : Color.White;
    }

    /// <summary>The button is disabled afterwards: one press is enough.</summary>
    private void Choose()
    {
        actionButton.Interactable = false;
        CellClicked();
    }
}
