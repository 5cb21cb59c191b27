using System.Globalization;
using System.Numerics;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>The newest message that the player may see, beside the chat button; without one, the stardate.</summary>
public sealed class MessageReceivedHelper : Component
{
    public Label starDateText = null!;

    private const float MaxWidth = 196, WidthWithoutText = 34;

    /// <summary>
    /// The window's size when the line's width was measured: another one has letters of another size.
    /// </summary>
    private Vector2 window;

    private int stardate;

    /// <summary>The message that the line shows; null while it shows the stardate.</summary>
    public QVMessage? ShownMessage { get; private set; }

    public bool ShowsGift => ShownMessage?.ActivityType == ActivityType.Gift;

    private static QVUser Player => UserManager.Instance.user;
    private static int Today => (int)(SharedManager.CurrentTime() - XmlValues.OriginDate).TotalDays;

    public void NewMessageReceived(QVMessage? message, bool isPusher)
    {
        if (isPusher && message != null) Tell(message);
    }

    private void Tell(QVMessage message)
    {
        if (!IsShown(message) || UserManager.Instance.IsBlocked(message)) return;
        if (message.ActivityType == ActivityType.Gift)
        {
            // The message of a gift comes again whenever a member takes a piece, and also to the giver. So the gifts
            // are looked through again.
            if (MessageManager.HasFleetGiftMessage(out var gift)) ShowGift(gift!);
            else if (ShowsGift) ShowLatest();
        }
        else if (message.MessageString.Length > 0)
        {
            // The text of news already contains the player's name. What players write needs the name in front.
            var text = message.ShownText.ReplaceLineEndings(" ");
            Show(message.ActivityType is ActivityType.None or ActivityType.Replay or ActivityType.AllianceAnnouncement
                    or ActivityType.FriendRequestAccept
                ? $"{message.UserName}: {Markup.Strip(text)}"
                : text, Color.White, message);
        }
    }

    /// <summary>Hides while the inventory, the paint or a selection needs the space.</summary>
    protected override void OnFrame()
    {
        var isHidden = MainSceneUIManager.Instance.OrNull() is { inventory.IsOpen: true }
            or { selectedObject: not null } || ShipColorPickerPanel.isAlive;
        var group = Object.GetOrAdd<OpacityGroup>();
        group.Alpha = isHidden ? 0 : 1;
        group.CatchesPointer = !isHidden;
    }

    protected override void OnLateFrame()
    {
        var isOutdated = ShownMessage == null ? stardate != Today : IsMuted(ShownMessage);
        if (isOutdated) ShowStardate();
        if (window != Screen.Current.Size) Fit();
    }

    protected override void OnEnabled()
    {
        MessageManager.newMessageDelegate.Add(this, news => NewMessageReceived(news.Message, news.IsPusher));
        MessageManager.newFriendDelegate.Add(this, _ =>
        {
            if (ShownMessage != null && UserManager.Instance.IsBlocked(ShownMessage)) ShowStardate();
        });
        // The last message may be from the fleet that the player has left.
        AllianceManager.Instance.leaveAllianceDelegate.Add(this, ShowLatest);
        ShowLatest();
    }

    protected override void OnDisabled()
    {
        MessageManager.newMessageDelegate.RemoveFor(this);
        MessageManager.newFriendDelegate.RemoveFor(this);
        if (AllianceManager.HasInstance) AllianceManager.Instance.leaveAllianceDelegate.RemoveFor(this);
    }

    private void ShowLatest()
    {
        ShowStardate();
        if (MessageManager.Instance.GetLatestMessageOfTypes(MessageType.Public, ActivityType.None) is { } latest)
            Tell(latest);
    }

    private void ShowGift(QVMessage gift) =>
        Show($"{"New fleet gifts available!".Translate()} ({gift.GetCurrentFleetGiftQuantity()}/{gift.GetMaxFleetGiftQuantity()})",
            Rarity.Legendary.RarityColor(), gift);

    private void ShowStardate()
    {
        stardate = Today;
        Show($"{"Stardate".Translate()} #{stardate.ToString(CultureInfo.InvariantCulture)}", Color.White,
            message: null);
    }

    private void Show(string text, Color color, QVMessage? message)
    {
        ShownMessage = message;
        starDateText.Text = text;
        starDateText.Color = color;
        Fit();
    }

    private void Fit()
    {
        window = Screen.Current.Size;
        Object.Width = MathF.Min(MathF.Ceiling(starDateText.WidthOf(starDateText.Text)) + WidthWithoutText, MaxWidth);
    }

    private static bool IsShown(QVMessage message) => !IsMuted(message) && message.MessageType switch
    {
        MessageType.Private => message.UserId != Player.Id,
        MessageType.Public => !Configuration.LastPublicChatChannel,
        MessageType.Global => Configuration.LastPublicChatChannel,
        MessageType.Alliance => message.ActivityType != ActivityType.Gift || !UserManager.stationLogin,
        _ => false,
    };

    /// <summary>Players who have muted the public chat read no messages at all here.</summary>
    private static bool IsMuted(QVMessage message)
    {
        if (Player.UserHasStatus(UserStatus.MutePublicChat)) return true;
        return message.ActivityType == ActivityType.Donated && Player.UserHasStatus(UserStatus.MuteDonation);
    }
}
