using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Greets a hull that the player didn't have last time.</summary>
public sealed partial class NewShipNotification : Component
{
    private const string LastHull = "LastHull";

    public Image logo = null!;
    public Label nameText = null!;

    [PerSession] private static partial int ArrivedId { get; set; }

    /// <summary>
    /// The new ship, if one has come. The captain's log names it, too, in the language chosen by then.
    /// </summary>
    public static ShipDesign? Arrived => Designs.Find<ShipDesign>(ArrivedId);

    /// <summary>
    /// The player hasn't touched anything since the new ship came. Panels that open by themselves would hide it.
    /// </summary>
    [PerSession] public static partial bool IsFresh { get; set; }

    internal static void Forget()
    {
        ArrivedId = 0;
        IsFresh = false;
    }

    public static void ShowIfNew(QVShip ship)
    {
        var key = $"{LastHull}{ship.ShipId}";
        // 0 when nothing is known of the last time.
        var last = Preferences.Current.GetInt(key, 0);
        Preferences.Current.SetInt(key, ship.ShipDesignId);
        if (last == 0 || last == ship.ShipDesignId || ship.ShipDesign is not { } design) return;
        ArrivedId = design.ShipDesignId;
        IsFresh = true;
        var notification = AlertController.CreateNotification(nameof(NewShipNotification), AlertType.Inbox);
        var content = notification.notificationObject!.Get<NewShipNotification>()!;
        content.logo.SetImageSprite(design.LogoSprite, nativeSize: false);
        content.nameText.Text = design.ShipDesignName;
        AlertController.BeginNotificationAnimation(notification);
        SoundManager.Instance.PlaySound("Victory.ogg");
    }
}
