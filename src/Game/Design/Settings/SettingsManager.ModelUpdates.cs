/*
 * Routes records that the server pushes to the handler registered for their element name.
 * TrackModelUpdates registers the handlers, so it has to run before ParseMessageXML can reach them
 * through Received. The handlers change the user and ship that the managers already hold, then
 * refresh the resource panels or raise a signal.
 */
using System.Xml.Linq;

namespace Quorvane.Game;

/// <summary>Takes changes of the player's own records that the server pushes.</summary>
public partial class SettingsManager
{
    /// <summary>Applies changes that the server has made to the player's own records. Others are ignored.</summary>
    public static void ParseMessageXML(string xml) => Received.Apply(xml);

    internal static void TrackModelUpdates()
    {
        Received.TakePushed("User", static xml => TakeUser(QVObject.Deserialize<QVUser>(xml)));
        Received.TakePushed("Ship", static xml => TakeShip(QVObject.Deserialize<QVMainShip>(xml)));
        Received.TakePushed("Room", RoomManager.UpdateMainShipRoom);
        Received.TakePushed("UpdateBattleStarlog", TakeOutcome);
        Received.Take("Email",
            static xml => AlertController.ShowAlert("Email".Translate(), QVObject.Deserialize<Email>(xml).Text));
    }

    private static void TakeUser(QVUser update)
    {
        var user = UserManager.Instance.user;
        // A record with another id is dropped, so it can't overwrite the player's own.
        if (update.Id != user.Id) return;
        if (update.UserType == UserType.UserTypeDisabled)
        {
            // A disabled account ends here, before its record is taken over. The reload that
            // clears data and assets waits until the alert is closed.
            Heartbeat.Instance.LoseLogin();
            AlertController.ShowAlert("Account Deletion".Translate(),
                "Your account has been successfully deleted!".Translate(),
                closeAction: static () => GameController.ReloadGame(clearData: true, clearAssets: true));
            return;
        }
        UserManager.Instance.NoteNews();
        UserManager.Instance.TakeNewest(update);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    private static void TakeShip(QVMainShip update)
    {
        // Until the player's ship is loaded, updates are dropped.
        if (ShipManager.Instance.PlayerShip is not { } ship || ship.ShipId != update.ShipId) return;
        // The hull regains points from this date on, so an earlier date means a repair.
        ship.MapUpdateDateFrom(update);
        GameController.CurrentUIManager?.UpdateAllResourcePanels();
    }

    private static void TakeOutcome(string xml)
    {
        UserManager.Instance.NoteNews();
        var root = XElement.Parse(xml);
        // A missing or unreadable attribute skips only the outcome; the User element below is
        // still read.
        if (((string?)root.Attribute("BattleId")).ToNullableInt() is { } battle
            && Enum.TryParse<OutcomeType>((string?)root.Attribute("OutcomeType"), out var outcome))
            BattleManager.UpdateOutcome(battle, outcome);
        if (root.Element("User") is not { } element
                || QVObject.Deserialize<QVUser>(element.ToString()) is not { } update)
            return;
        var user = UserManager.Instance.user;
        if (update.Id != user.Id) return;
        // Unlike TakeUser, this copies selected values into the existing user and leaves the rest
        // alone.
        user.Trophy = update.Trophy;
        user.AllianceScore = update.AllianceScore;
        user.MapDayFromUser(update);
        UserManager.Instance.Refreshed.Raise();
    }
}
