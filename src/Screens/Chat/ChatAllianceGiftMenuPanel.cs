/*
 * Shows one fleet gift in a menu and lets the player take a piece of it. UpdateUI stores the
 * message and its goods, which the click handlers and the list of takers then read, so it must run
 * before them. Taking a piece sends a request, and the updated message from the answer goes
 * through UpdateUI again. The list of takers needs the fleet's members, which are kept in
 * AllianceManager and downloaded only when they are missing and a reload is wanted.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A gift for the fleet: who gave it, who has taken one, and one for the player.</summary>
public sealed class ChatAllianceGiftMenuPanel : MenuPanel
{
    public Face giverFace = null!;
    public Image giftIcon = null!;
    public Label fromUserText = null!, giftLeftText = null!, collectedTitleText = null!, emptyText = null!,
        collectedButtonText = null!;
    public Button collectedButton = null!;
    public ListView userColletedScrollView = null!;

    private QVMessage _currentQVMessage = null!;
    private QVResourceGroup? _curReward;

    public int GiftId => _currentQVMessage.MessageId;

    private static QVUser Player => UserManager.Instance.user;

    /// <param name="reload">Whether to ask for the fleet's members if they aren't known.</param>
    public void UpdateUI(QVMessage message, bool reload)
    {
        _currentQVMessage = message;
        _curReward = AllianceGiftUI.RewardOf(message);
        var isMine = message.UserId == Player.Id;
        var hasTaken = message.HasThisUserCollectedGift(Player.Id);
        giverFace.Show(message);
        fromUserText.Text = $"{"Gift from".Translate()} {message.UserName}";
        giftIcon.SetImageSprite(_curReward?.GetSpriteForReward());
        giftLeftText.Text = _curReward == null ? "" : AllianceGiftUI.Left(message);
        collectedButton.Object.Active = !isMine;
        // The pattern also fails for null goods, so the button works only with a piece left and
        // none taken by this player.
        collectedButton.Interactable = _curReward is { quantity: > 0 } && !hasTaken;
        collectedButtonText.Text = (hasTaken ? "Collected" : "Collect").Translate().Capitals();
        var hasTakers = message.MessageString.Length > 0;
        emptyText.Object.Active = !hasTakers;
        collectedTitleText.Object.Active = hasTakers;
        emptyText.Text = "No one has collected this gift yet.".Translate();
        collectedTitleText.Text = "Collected by".Translate() + ":";

        // After a piece is taken, reload is false: if the members are still unknown, nothing is
        // requested and the list keeps its rows.
        if (AllianceManager.Instance.userFleetMembers is { } members) ShowCollectors(members);
        else if (reload) LoadMembers();
    }

    public void GiftCollectedClicked()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // Blocks a second request while the first is under way. A failure enables the button
        // again; after a success UpdateUI decides from the updated message.
        collectedButton.Interactable = false;
        // Kept for the notice below, because UpdateUI replaces _curReward before the notice is
        // made.
        var reward = _curReward;
        MessageManager.Instance.CollectGiftRewardFromFleet(_currentQVMessage.MessageId, (failure, updated) =>
        {
            if (failure != null)
            {
                collectedButton.Interactable = true;
                AlertController.ShowRefusal(failure);
                return;
            }
            if (updated != null) UpdateUI(updated, reload: false);
            if (MainSceneUIManager.Instance.OrNull() is { } home && reward?.resourceType == CurrencyType.Item
                && Designs.Find<ItemDesign>(reward.resourceId) is { } item)
                home.CreateUINotificationForCombineItemSuccessfully(item, giftIcon.Object);
        });
    }

    public void GiftClicked()
    {
        if (_curReward != null) SharedManager.ShowInfoPanel(_curReward);
    }

    private void LoadMembers()
    {
        AlertController.ShowWaitPanel("Please wait...".Translate());
        AllianceManager.Instance.DownloadAllianceMembers((failure, _, members) =>
        {
            AlertController.HideWaitPanel();
            // A failure stores null, so that the next UpdateUI with reload asks again. The result
            // is stored even if this menu is gone by then; only the display needs it alive.
            AllianceManager.Instance.userFleetMembers = failure == null ? members : null;
            if (this.IsAlive()) ShowCollectors(members);
        }, Player.AllianceId, skip: 0, QVAlliance.MaxMembers);
    }

    /// <summary>Members who have since left the fleet aren't shown, but still count among the takers.</summary>
    private void ShowCollectors(List<QVUser> members) =>
        userColletedScrollView.Show(_currentQVMessage.GetCollectedGiftUserIds()
            .Select(id => members.Find(member => member.Id == id)).OfType<QVUser>().ToList());
}
