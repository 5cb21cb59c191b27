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

    public void ShowAlertPanel(string? titleString, string? messageString, List<QVResourceGroup>? resourceGroups, bool isError, Action? newCloseAction, string? okString,
        Color? titleColor, float delay, bool canClickExterior)
    {
        (externalClickable, closeAction) = (canClickExterior, newCloseAction);
        SoundManager.Instance.PlaySound(isError ? "error.ogg" : "menuOpen.ogg");
        Object.Active = true;
        (title.Text, title.Color) = (titleString ?? "", titleColor ?? Color.White);
        message.Text = messageString ?? "";
        countdown?.Stop();
        countdown = this.CountDown(button, buttonText, delay, string.IsNullOrEmpty(okString) ? "Ok".Translate() : okString);
        if (resourceGroups == null) return;
        rewardsListContainer.DestroyChildren();
        foreach (var group in resourceGroups) rewardItemTemplate.Make<RewardsAlertItem>(rewardsListContainer).UpdateUI(group);
    }

    public bool IsOpen() => Object.Active;

    public void ExternalClicked()
    {
        if (externalClickable) HideAlertPanel();
    }

    public void HideAlertPanel()
    {
        Object.Active = false;
        var close = closeAction;
        closeAction = null;
        close?.Invoke();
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
