/*
 * Parses the battle's player and ship texts into objects, each on first access, and keeps the
 * results in fields. The getters hand Join the other half's field, not its property, so reading a
 * player never forces its ship to be read, or the reverse; whichever half is read second completes
 * the pair. A ship read here goes through InitializeShip before it can receive its player's fleet.
 */
namespace Quorvane.Game;

/// <summary>Both players and both ships, read from their texts when they are first asked for.</summary>
public partial class QVBattle
{
    private QVUser? attackingUser, defendingUser;
    private QVBattleShip? attackingShip, defendingShip;

    [NotXml]
    public QVUser? AttackingQvUser
    {
        // A null result isn't kept, so a blank or unreadable text is tried again at each access.
        // Setting null likewise makes the next access read the text again.
        get => attackingUser ??= Join(Read<QVUser>(AttackingUserXml, "User"), attackingShip).User;
        // Assigning doesn't call Join: if both halves are assigned, the ship's fleet stays as it
        // was.
        set => attackingUser = value;
    }

    [NotXml]
    public QVUser? DefendingQvUser
    {
        get => defendingUser ??= Join(Read<QVUser>(DefendingUserXml, "User"), defendingShip).User;
        set => defendingUser = value;
    }

    [NotXml]
    public QVBattleShip? AttackingQVShip
    {
        get => attackingShip ??= Join(attackingUser, ReadShip(AttackingShipXml)).Ship;
        set => attackingShip = value;
    }

    [NotXml]
    public QVBattleShip? DefendingQVShip
    {
        get => defendingShip ??= Join(defendingUser, ReadShip(DefendingShipXml)).Ship;
        set => defendingShip = value;
    }

    public ShipDesign? AttackingShipDesign => Designs.Find<ShipDesign>(AttackingShipDesignId);
    public ShipDesign? DefendingShipDesign => Designs.Find<ShipDesign>(DefendingShipDesignId);

    public QVBattleShip? GetBattleShipForID(int shipId)
    {
        // A missing ship matches no id, not even 0, because null never equals an int. If both
        // ships had the same id, the attacker's would be returned.
        if (AttackingQVShip?.ShipId == shipId) return AttackingQVShip;
        return DefendingQVShip?.ShipId == shipId ? DefendingQVShip : null;
    }

    /// <summary>Joins a player and a ship: whichever was read last, the ship gets the fleet of its player.</summary>
    private static (QVUser? User, QVBattleShip? Ship) Join(QVUser? user, QVBattleShip? ship)
    {
        if (user != null && ship != null)
        {
            ship.AllianceId = user.AllianceId;
            ship.AllianceName = user.AllianceName;
            ship.AllianceSpriteId = user.AllianceSpriteId;
        }
        return (user, ship);
    }

    private static QVBattleShip? ReadShip(string xml)
    {
        var ship = Read<QVBattleShip>(xml, "Ship");
        ship?.InitializeShip();
        return ship;
    }

    /// <summary>Reads one element. If there are several, the last one counts.</summary>
    private static T? Read<T>(string xml, string element) where T : QVObject
    {
        if (string.IsNullOrWhiteSpace(xml)) return null;
        T? found = null;
        try
        {
            using var reader = XmlReading.Open(xml);
            while (reader.Read())
            {
                if (reader.NodeType == System.Xml.XmlNodeType.Element && reader.LocalName == element)
                    found = QVObject.Read<T>(reader);
            }
        }
        catch (System.Xml.XmlException e)
        {
            // Only XML errors end here. An element that was read before the error is still
            // returned.
            Engine.Log.Error($"A battle's <{element}> can't be read: {e.Message}", e);
        }
        return found;
    }
}
