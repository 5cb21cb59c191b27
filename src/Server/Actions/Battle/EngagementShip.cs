using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// A ship as it was when it joined an engagement: it fights like this to the end. Never leaves the server.
/// </summary>
internal sealed class EngagementShip : QVObject
{
    /// <summary>The id of the fighter's <see cref="EngagementGroupUser"/>.</summary>
    public int EngagementShipId { get; set; }
    public string ShipXml { get; set; } = "";
    public double FullHull { get; set; }

    /// <summary>The ship's captain as others see them: the account may be deleted in the meantime.</summary>
    public string UserXml { get; set; } = "";

    public static EngagementShip Make(EngagementGroupUser fighter, QVMainShip ship, QVUser user, DateTime now)
    {
        Production.TakeCharges(ship, now);
        return new EngagementShip
        {
            EngagementShipId = fighter.EngagementGroupUserId, ShipXml = ship.Serialize(),
            FullHull = Ships.FullHull(ship),
            UserXml = Privacy.ForOthers(user).Serialize()
        };
    }
}
