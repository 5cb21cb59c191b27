/*
 * Shows one alert at a time with a row for each reward, and reports back when it closes.
 * ShowAlertPanel overwrites the state of the alert before it, including the close action and
 * whether a click outside may close it. A click outside and the escape key both go through
 * ExternalClicked, so they obey that setting, while HideAlertPanel closes regardless.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>An alert with a list of what the player gets.</summary>
public sealed class RewardsAlertPanel : Component, IRewardsAlertPanel
{
    public Template rewardItemTemplate = null!;
    public Label title = null!;
    public Label message = null!;
    public Button button = null!;
    public Label buttonText = null!;
    public SceneObject rewardsListContainer = null!;

    private Action? closeAction;
    private bool externalClickable = true;
    private GameTask? countdown;

    public void ShowAlertPanel(AlertContent content, List<QVResourceGroup> resourceGroups)
    {
        externalClickable = content.CanClickOutside;
        closeAction = content.Closed;
        SoundManager.Instance.PlaySound(content.IsError ? "error.ogg" : "menuOpen.ogg");
        Object.Active = true;
        title.Text = content.Title ?? "";
        title.Color = content.TitleColor ?? Color.White;
        message.Text = content.Message ?? "";
        // The countdown of an earlier alert must stop first, or two would work on the same button.
        countdown?.Stop();
        countdown = this.CountDown(button, buttonText, content.Delay,
            string.IsNullOrEmpty(content.ButtonText) ? "Ok".Translate() : content.ButtonText);
        rewardsListContainer.DestroyChildren();
        foreach (var group in resourceGroups)
            rewardItemTemplate.Make<RewardsAlertItem>(rewardsListContainer).UpdateUI(group);
    }

    public bool IsOpen() => Object.Active;

    public void ExternalClicked()
    {
        if (externalClickable) HideAlertPanel();
    }

    public void HideAlertPanel()
    {
        Object.Active = false;
        // The action is cleared before it runs, so it is called once at most, and an alert it
        // opens keeps its own close action.
        var close = closeAction;
        closeAction = null;
        close?.Invoke();
    }

    protected override void OnKey(Key key)
    {
        if (!AlertController.blockShortcuts && AlertController.TakeEscape(this, key)) ExternalClicked();
    }
}

public sealed class RewardsAlertItem : Component
{
    public Image icon = null!;
    public Label text = null!;

    public QVResourceGroup? resourceGroup { get; private set; }

    public void UpdateUI(QVResourceGroup group)
    {
        resourceGroup = group;
        icon.SetImageSprite(group.GetSpriteForReward());
        text.Text = $"{group.quantity}x {group.GetRewardName()}";
    }
}
