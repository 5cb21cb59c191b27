using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Ships as they are now: what was due since the last look has happened.</summary>
internal static class Ships
{
    public static QVShip Mine(Ask ask) => Of(ask, ask.PlayerId) ?? throw new Refusal("You have no ship yet.");

    /// <summary>The player's ship by the id that the call names.</summary>
    public static QVShip Named(Ask ask) => Mine(ask) is var ship && ship.ShipId == ask.Int("shipId") ? ship : throw new Refusal("This isn't yours.");

    public static QVShip? Of(Ask ask, int owner)
    {
        var ship = ask.World.All<QVShip>(owner).FirstOrDefault();
        if (ship == null || ship.UpgradeShipDesignId == 0 || UpgradeSecondsLeft(ask, ship) > 0) return ship;

        (ship.ShipDesignId, ship.UpgradeShipDesignId, ship.UpgradeStartDate) = (ship.UpgradeShipDesignId, 0, XmlValues.OriginDate);
        ask.World.Save(owner, ship);
        var user = owner == ask.PlayerId ? ask.Player : ask.World.User(owner);
        if (user == null) return ship;
        user.ShipDesignId = ship.ShipDesignId;
        ask.World.Save(owner, user);
        return ship;
    }

    public static double UpgradeSecondsLeft(Ask ask, QVShip ship) => TimeOf(ship) - (ask.Now - ship.UpgradeStartDate).TotalSeconds;

    /// <summary>The hull mends one point in each repair time of its design.</summary>
    public static double Hp(Ask ask, QVShip ship)
    {
        if (ship.ShipDesign is not { } design) return ship.Hp;
        var mended = design.RepairTime > 0 ? (ask.Now - ship.UpdateDate).TotalSeconds / design.RepairTime : 0;
        return Math.Min(design.ServerHp, ship.Hp + Math.Max(0, mended));
    }

    /// <summary>The ship with its rooms, crew and items.</summary>
    public static string Whole(Ask ask, QVShip ship)
    {
        string Part(string element, string kind) => $"<{element}>{string.Concat(ask.World.Texts(ship.UserId, kind))}</{element}>";
        var parts = Part("Rooms", "Room") + Part("Characters", "Character") + Part("Items", "Item");
        const string end = "</Ship>";
        var text = ship.Serialize();
        return (text.EndsWith(end, StringComparison.Ordinal) ? text[..^end.Length] : text[..text.LastIndexOf("/>", StringComparison.Ordinal)] + ">") + parts + end;
    }

    /// <summary>A change within a level takes a tenth of the time.</summary>
    private static int TimeOf(QVShip ship) => ship.UpgradeShipDesign is { } next ? next.ShipLevel == ship.ShipDesign?.ShipLevel ? next.UpgradeTime / 10 : next.UpgradeTime : 0;
}
