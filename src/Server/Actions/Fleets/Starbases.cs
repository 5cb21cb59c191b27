using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>A fleet's starbase is an account and a ship of its own. One member at a time is at its helm.</summary>
internal static class Starbases
{
    private const int FirstHullId = 84;

    /// <summary>The hull with which every starbase begins.</summary>
    public static ShipDesign FirstHull => Designs.Find<ShipDesign>(FirstHullId)!;

    /// <summary>The time without a heartbeat after which a member isn't aboard any more.</summary>
    private static readonly TimeSpan Absent = TimeSpan.FromMinutes(3);

    /// <summary>The account of a fleet's starbase; 0 for a fleet without one.</summary>
    public static int IdOf(Ask ask, int fleet) => ask.World.Holder(Keys.Fleet, Key(fleet));

    public static QVUser? Of(Ask ask, int fleet) =>
        IdOf(ask, fleet) is not 0 and var starbase ? ask.Of(starbase).Player : null;

    /// <summary>The member who logged in there last, and hasn't left.</summary>
    public static QVUser? AtHelm(Ask ask, QVUser starbase) =>
        ask.World.Holder(Keys.Helm, Key(starbase.Id)) is not 0 and var member ? ask.Of(member).Player : null;

    /// <summary>The member who is aboard now.</summary>
    public static QVUser? Aboard(Ask ask, QVUser starbase) =>
        (ask.Now - starbase.LastHeartBeatDate).Duration() < Absent ? AtHelm(ask, starbase) : null;

    public const string HelmObstacle = "{0} is at the helm of the starbase. Please try again later.";

    /// <summary>A member takes the helm. The one who is aboard gives way only to a higher rank.</summary>
    /// <returns>The starbase, and who had its helm until now: the member, if nobody else did.</returns>
    public static (QVUser Starbase, QVUser Before) Board(Ask ask, QVUser member)
    {
        if (member.AllianceId == 0) throw new Refusal("You aren't a member of a fleet.");
        var starbase = Of(ask, member.AllianceId) ?? throw new Refusal("Your fleet has no starbase.");
        if (!member.AlliancePermissions.canView) throw new Refusal(AlliancePermissions.PermissionObstacle);
        if (ask.Of(starbase.Id).Ship.IsUnderFirstConstruction) throw new Refusal("Your starbase is still being built.");
        if (Aboard(ask, starbase) is { } other && other.Id != member.Id && other.AllianceId == member.AllianceId
            && other.AllianceMembership >= member.AllianceMembership)
            throw new Refusal(HelmObstacle) { Filling = [Markup.Plain(Messages.NameOf(ask, other))] };
        var before = AtHelm(ask, starbase) ?? member;
        ask.World.Hold(member.Id, Keys.Helm, Key(starbase.Id));
        return (starbase, before);
    }

    /// <summary>Ends the member's login at the starbase. Call it before the member's fleet changes.</summary>
    /// <param name="news">The reason. It is the last message heard aboard.</param>
    public static void GoAshore(Ask ask, QVUser member, QVMessage? news = null)
    {
        if (member.AllianceId == 0 || Of(ask, member.AllianceId) is not { } starbase
                || ask.World.Holder(Keys.Helm, Key(starbase.Id)) != member.Id)
            return;
        ask.World.Release(Keys.Helm, Key(starbase.Id));
        ask.World.ReleaseAll(starbase.Id, Keys.Token);
        if (news != null) ask.Push(starbase.Id, news, isLast: true);
    }

    /// <summary>Adds supplies. The member who is aboard sees them arrive.</summary>
    public static void Supply(Ask ask, QVUser starbase, int supplies)
    {
        starbase.Credits = (int)Math.Min(int.MaxValue, (long)starbase.Credits + supplies);
        ask.World.Save(starbase.Id, starbase);
        ask.TellChange(starbase.Id, starbase);
        ShowSupplies(ask, starbase);
    }

    /// <summary>
    /// Shows the starbase's supplies, and how far its yard is, to members who look at it from outside.
    /// </summary>
    public static void ShowSupplies(Ask ask, QVUser starbase) =>
        ask.TellFleet(starbase.AllianceId, AllianceManager.Starbase, starbase);

    /// <summary>A new starbase with its first rooms. It has the lessons of new players behind it.</summary>
    public static QVUser Make(Ask ask, QVAlliance fleet, string name, ShipDesign? hull = null)
    {
        var user = ask.World.Designs.NewPlayer();
        user.Id = ask.World.NextId<QVUser>();
        user.Name = name;
        user.UserType = UserType.UserTypeAlliance;
        user.AllianceMembership = AllianceMembership.Starbase;
        user.Credits = 0;
        user.IconSpriteId = fleet.AllianceSpriteId;
        user.TutorialStatus = (int)TutorialStep.EndPhase;
        user.CreationDate = ask.Now;
        user.UpdateDate = ask.Now;
        user.AllianceId = fleet.AllianceId;
        user.AllianceName = fleet.AllianceName;
        user.AllianceSpriteId = fleet.AllianceSpriteId;
        ask.World.Save(user.Id, user);
        ask.World.Hold(user.Id, Keys.Fleet, Key(fleet.AllianceId));
        ShipActions.Make(ask.Of(user.Id), hull ?? FirstHull);
        return user;
    }

    /// <summary>The yard starts building a new starbase's hull. Members can't go aboard until it is finished.</summary>
    public static void Begin(Ask starbase)
    {
        var ship = starbase.Ship;
        // For a hull that was owned before, the yard always takes an hour. This one should take its usual time.
        starbase.Player.UnlockedShipDesignIds.Remove(ship.ShipDesignId);
        ship.UpgradeShipDesignId = ship.ShipDesignId;
        ship.UpgradeStartDate = starbase.Now;
        starbase.Save(starbase.Player);
        starbase.Save(ship);
    }

    /// <summary>
    /// Deletes the starbase of a fleet that no longer exists. Battles against it stay only as long as another player
    /// has them in the log.
    /// </summary>
    public static void End(Ask ask, int fleet)
    {
        if (IdOf(ask, fleet) is not 0 and var starbase) Players.Delete(ask.Of(starbase));
    }

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
