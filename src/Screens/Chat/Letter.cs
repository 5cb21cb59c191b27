using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>
/// A letter of the game: its sender, its words and goods, and the button that takes it or puts it away.
/// </summary>
public sealed class Letter : Component
{
    private const string Courier = "crew.courier.portrait";
    private const float Pop = 1.25f;
    private const double PopTime = 0.3;

    public Image sender = null!;
    public Label messageText = null!;
    public Label? timeText;
    public SceneObject prizes = null!;

    /// <summary>The name of the only reward. Several are explained when they are tapped.</summary>
    public Label? goodsText;
    public Button inboxCollectButton = null!;
    public Label inboxCollectButtonText = null!;

    /// <summary>The letter's prizes are being collected.</summary>
    public bool isClaiming { get; private set; }

    /// <summary>The letter was claimed, dismissed or put away; true only when a claim failed.</summary>
    public Signal<bool> Ended { get; } = new();

    private QVMessage? message;

    /// <summary>The template's colour of the letter's age.</summary>
    private Color? usualTime;

    /// <summary>The letter's goods were collected, here or in another place that shows the same letter.</summary>
    public bool IsTaken => message is { ActivityType: ActivityType.RewardCollected };

    private static bool IsInBattle => GameController.CurrentScene == GameSceneName.BattleScene;

    private bool IsNotice =>
        message is { MessageType: not MessageType.System } or { ActivityType: ActivityType.None, IsReward: false };

    public void Show(QVMessage letter)
    {
        message = letter;
        isClaiming = false;
        sender.LoadImageSprite(Designs.Find<SpriteDesign>(letter.UserSpriteId) ?? SpriteDesign.ByKey(Courier));
        messageText.Text = Markup.Plain(letter.MessageString);
        if (timeText.IsAlive())
        {
            usualTime ??= timeText.Color;
            timeText.Text = ChatCell.Age(letter, twoWeekCap: false);
            timeText.Color = ChatCell.IsVeryOld(letter) ? Markup.Red : usualTime.Value;
        }
        if (letter.MessageType == MessageType.System && !IsNotice)
            RewardCell.Fill(prizes, letter.ActivityArgumentResourceGroup, letter.ArgumentResourceGroup);
        // A tournament's prize was credited at once: the letter only reports it.
        else if (letter.MessageType == MessageType.Tournament)
            RewardCell.Fill(prizes, [], letter.ActivityArgumentResourceGroup, isNews: true);
        else prizes.DestroyChildren();
        NameGoods(letter);
        var isPutAway = IsNotice || IsInBattle;
        // A green button takes something. One that only puts the letter away is quiet.
        inboxCollectButton.Dress(isPutAway ? "button.quiet" : "button.green");
        var action = isPutAway ? "Dismiss" : "Collect";
        Say(IsTaken ? "Collected!" : action, isUsable: !IsTaken);
    }

    public void Forget() => message = null;

    public void ClaimButtonPressed()
    {
        if (message is not { } letter || isClaiming) return;
        SoundManager.Instance.PlaySound("Click.ogg");
        if (IsTaken)
        {
            Show(letter);
            return;
        }
        // In a battle nothing is taken aboard: the letter waits in the inbox.
        if (IsInBattle) RaiseEnded(hasFailed: false);
        else if (IsNotice) Dismiss(letter);
        else Claim(letter);
    }

    private void NameGoods(QVMessage letter)
    {
        if (!goodsText.IsAlive()) return;
        var only = !IsNotice
                && letter is { ActivityArgumentResourceGroup: [var reward], ArgumentResourceGroup.Length: 0 }
            ? reward
            : null;
        goodsText.Object.Active = only != null;
        if (only != null)
            goodsText.Text = only.GetRewardName()
                + (only.quantity > 1 ? string.Create(CultureInfo.InvariantCulture, $" x{only.quantity}") : "");
    }

    private void Dismiss(QVMessage letter)
    {
        Say("Dismissing...", isUsable: false);
        MessageManager.Instance.Drop(letter);
        MessageManager.Instance.ActionMessage(letter.MessageId);
        RaiseEnded(hasFailed: false);
        Refresh();
        // The inbox may be open, and its list still has the letter.
        World.Current.Find<InboxChatTab>()?.ForceReload();
    }

    private void Claim(QVMessage letter)
    {
        isClaiming = true;
        Say("Collecting...", isUsable: false);
        var goods = letter.ActivityArgumentResourceGroup;
        MessageManager.Instance.BeginInboxClaim(letter, error =>
        {
            End(letter, hasFailed: true);
            if (message == letter) inboxCollectButtonText.Text = error;
        }, () => End(letter, hasFailed: true), () =>
        {
            End(letter, hasFailed: false);
            // Goods that found no room aboard stay in the letter, so they don't fly to the display.
            if (this.IsAlive())
                MainSceneUIManager.Instance.OrNull()?.resourcePanel.Receive(
                    goods.ExceptBy(letter.ActivityArgumentResourceGroup.Select(What), What), prizes);
        });

        static (CurrencyType, int, int) What(QVResourceGroup reward) =>
            (reward.resourceType, reward.resourceId, reward.quantity);
    }

    private void End(QVMessage letter, bool hasFailed)
    {
        if (!this.IsAlive()) return;
        isClaiming = false;
        // The same letter may be seen twice: as a notice above, and in the inbox.
        foreach (var shown in World.Current.FindAll<Letter>().Where(each => each.message == letter).ToList())
            shown.Show(letter);
        // The inbox reuses its rows. This one is showing another letter by now, so the list is redrawn.
        if (message != letter) World.Current.Find<InboxChatTab>()?.ForceReload();
        if (!hasFailed) Cheer();
        RaiseEnded(hasFailed);
        Refresh();
    }

    private void RaiseEnded(bool hasFailed) => Ended.Raise(hasFailed);

    private void Cheer()
    {
        prizes.LocalScale = new Vector3(Pop, Pop, 1);
        prizes.ScaleTo(Vector3.One, PopTime).With(Ease.QuadOut);
    }

    private static void Refresh()
    {
        if (MainSceneUIManager.Instance.OrNull() is { } home) home.UpdateInboxMessageAvailable();
        // The tab of the inbox shows the number even while another tab is open.
        World.Current.Find<InboxChatTab>(includeInactive: true)?.UpdateInboxMessageAvailable();
    }

    private void Say(string text, bool isUsable)
    {
        inboxCollectButtonText.Text = text.Translate();
        inboxCollectButton.Interactable = isUsable;
    }
}
