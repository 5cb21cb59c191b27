/*
 * Sets up fleet wars and guarded star systems with fixed figures, and opens the panel that shows
 * each of them. WarScenario.Prepare makes the user a commander of the fleet, and the data built by
 * Detail and War refers to that same fleet. Each Continue takes one of these, changes the few
 * fields its case needs, and opens the panel. Dates are counted from SharedManager.CurrentTime, so
 * the time left comes out alike whenever a scenario runs.
 */
using System.Text.Json;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>A member of a fleet that fights for Cinder.</summary>
public abstract class WarScenario : MarkerScenario
{
    /// <summary>
    /// Fleet is the player's alliance and the attacker in War. Cinder is the star that Detail
    /// describes and War is fought over.
    /// </summary>
    protected const int Fleet = 7, Cinder = 5;

    protected override void Prepare()
    {
        base.Prepare();
        var self = UserManager.Instance.user;
        // The same number is the owner in Detail and the attacker in War. This match is what makes
        // that star and that attack the player's own.
        self.AllianceId = Fleet;
        self.AllianceMembership = AllianceMembership.Commander;
        self.AllianceName = "Tidewatch";
        self.AllianceJoinDate = SharedManager.CurrentTime().AddDays(-9);
        self.AllianceSpriteId = SpriteDesign.ByKey("fleet.badge.2")!.SpriteId;
    }

    /// <summary>
    /// Builds the star's details, stores them and returns them, so that a caller can add to them
    /// before it opens a panel. With isOwn false the owner fields keep their defaults.
    /// </summary>
    protected static StarSystemDetail Detail(bool isOwn)
    {
        // The three guards have the powers 1420, 1180 and 1660, which are also the first three
        // GuardPowers. Keep them in step when changing one. The last two powers, 1900 and 2100,
        // have no guard beside them.
        var detail = new StarSystemDetail
        {
            StarSystemId = Cinder, GuardPowers = [1420, 1180, 1660, 1900, 2100],
            ShipGarrisonInfoString = JsonSerializer.Serialize(new[]
            {
                Guard("Toll Boat", hull: 8, power: 1420), Guard("Second Notice", hull: 5, power: 1180),
                Guard("Barge of State", hull: 9, power: 1660)
            })
        };
        if (isOwn)
        {
            detail.OwnerType = StarSystemOwnerType.Alliance;
            detail.OwnerId = Fleet;
            detail.OwnerName = "Tidewatch";
            detail.OwnerIconSpriteId = SpriteDesign.ByKey("fleet.badge.2")!.SpriteId;
        }
        // Each pair is a number, used both as id and as design, and a level: number 2 stands at
        // level 3, and number 18001 at level 2.
        foreach (var (place, level) in ((int, int)[])[(2, 3), (18001, 2)])
            detail.StarSystemInfrastructures.Add(new StarSystemInfrastructure
            {
                StarSystemInfrastructureId = place, StarSystemInfrastructureDesignId = place, StarSystemId = Cinder,
                InvestmentLevel = level, InvestmentEndDate = SharedManager.CurrentTime().AddDays(3)
            });
        GalaxyManager.Instance.StoreStarSystemDetail(detail);
        return detail;

        static ShipGarrisonInfo Guard(string name, int hull, int power) =>
            new() { ShipName = name, ShipDesignId = hull, Quantity = 1, PowerScore = power };
    }
}

/// <summary>
/// The star as its owners see it.
/// </summary>
public sealed class StarOfTheFleet : WarScenario
{
    protected override void Continue() => SystemDetailPanel.Open(Detail(isOwn: true));
}

public sealed class StarGuarded : WarScenario
{
    protected override void Continue()
    {
        SystemDetailPanel.Open(Detail(isOwn: false));
        // The lookup finds only a panel that is open, so this has to follow Open.
        MenuPanelController.GetOpenMenuPanelOfType<SystemDetailPanel>()!.defenceTab.Click();
    }
}

/// <summary>Seen from the starbase, which has to wait.</summary>
public sealed class StarProtected : WarScenario
{
    protected override void Continue()
    {
        // The user filled in by Prepare also serves as the original one, so both belong to the
        // same fleet whichever of them is read.
        UserManager.OriginalQvUser = UserManager.Instance.user;
        UserManager.stationLogin = true;
        var detail = Detail(isOwn: false);
        // Set before Open, so that the panel finds 30 hours of immunity left when it appears.
        detail.ImmunityEndDate = SharedManager.CurrentTime().AddHours(30);
        SystemDetailPanel.Open(detail);
    }
}

/// <summary>
/// Planned by a player who has to wait after the last war, and whose fleet was here recently: everything that the panel
/// can say.
/// </summary>
public sealed class InvasionPlanned : WarScenario
{
    protected override void Prepare()
    {
        base.Prepare();
        // The wait has 2 hours and 10 minutes left, so it is still running when the panel opens.
        UserManager.Instance.user.EngagementCooldownEndDate = SharedManager.CurrentTime().AddMinutes(130);
        UserManager.OriginalQvUser = UserManager.Instance.user;
    }

    protected override void Continue()
    {
        var detail = Detail(isOwn: false);
        // The penalty names the player's own fleet and has 17 hours left, so it bears on the
        // attack being planned.
        detail.FleetStarSystemPenalties = [new()
        {
            AllianceId = Fleet, PenaltyType = PenaltyType.CostPenalty, PenaltyArgument = 0.5,
            PenaltyEndDate = SharedManager.CurrentTime().AddHours(17)
        }];
        // This panel gets its star and the type of war through the callback, where the others here
        // take their data as an argument of Open.
        MenuPanelController.Open<SystemAttackPanel>(panel =>
        {
            panel.starSystemDetail = detail;
            panel.selectedEngagementType = EngagementType.Invasion;
        }, "FleetWar/SystemAttackPanel");
    }
}

public class InvasionUnderWay : WarScenario
{
    private const int SupportMissile = 35;

    protected override void Continue() => EngagementPanel.Open(War());

    /// <summary>
    /// Gives a new war on each call, so a subclass can change its own without touching another's.
    /// The war began 7 hours ago and ends in 17, which makes 24 in all. Group 1 attacks and group 2
    /// defends, and the side given to a ship has to be the id of the group that lists it.
    /// </summary>
    protected static Engagement War()
    {
        var now = SharedManager.CurrentTime();
        // The attacks and lives given to a ship are those it has left of 3. Attacks 2 and lives 3
        // become 1 attack used and 0 lives used, and lives 0 becomes all 3 used, a ship that is
        // out of the war.
        return new Engagement
        {
            EngagementId = 1, EngagementType = EngagementType.Invasion, StarSystemId = Cinder,
            StartDate = now.AddHours(-7), EndDate = now.AddHours(17), AttackingAllianceId = Fleet,
            DefendingEngagementGroupId = 2, StationRoomDesignId = SupportMissile,
            AttackingEngagementGroupName = "Tidewatch", DefendingEngagementGroupName = "Cinder",
            AttackingEngagementGroup = new EngagementGroup
            {
                EngagementGroupId = 1, PowerLimit = 9000,
                EngagementGroupUsers =
                [
                    Ship(side: 1, UserManager.Instance.user.Id, "Captain", hull: 3, power: 1210, attacks: 3, lives: 3,
                        trophies: 60),
                    Ship(side: 1, user: 900, "Juniper", hull: 5, power: 1640, attacks: 1, lives: 2, trophies: 230)
                ]
            },
            DefendingEngagementGroup = new EngagementGroup
            {
                EngagementGroupId = 2,
                EngagementGroupUsers =
                [
                    Ship(side: 2, user: 904, "Halvard", hull: 6, power: 2150, attacks: 2, lives: 3, trophies: 910),
                    Ship(side: 2, user: 901, "Toll Boat", hull: 8, power: 1420, attacks: 0, lives: 3),
                    InBattle(Ship(side: 2, user: 905, "Quill", hull: 3, power: 1310, attacks: 1, lives: 2,
                        trophies: 1300)),
                    Ship(side: 2, user: 902, "Second Notice", hull: 5, power: 1180, attacks: 0, lives: 1),
                    Ship(side: 2, user: 903, "Barge of State", hull: 9, power: 1660, attacks: 0, lives: 0)
                ]
            },
        };

        // Returns the ship it has changed, so that the call can stand inside the list.
        static EngagementGroupUser InBattle(EngagementGroupUser ship)
        {
            ship.EngagementGroupUserState = EngagementGroupUserState.InBattle;
            return ship;
        }

        // Only players have trophies.
        static EngagementGroupUser Ship(int side, int user, string name, int hull, int power, int attacks, int lives,
            int? trophies = null) => new()
            {
                EngagementGroupUserId = user, EngagementGroupId = side, UserId = user, EngagementGroupUserName = name,
                ShipDesignId = hull, PowerScore = power, Hp = 14.5,
                UserType = trophies == null ? UserType.Mission : default,
                User = trophies == null ? null : new QVUser
                {
                    Id = user, Trophy = trophies.Value, RibbonSpriteId = SpriteDesign.ByKey("ribbon.green")!.SpriteId
                },
                MaxAttacks = 3, AttacksUsed = 3 - attacks, MaxLives = 3, LivesUsed = 3 - lives,
            };
    }
}

/// <summary>The player may still join it.</summary>
public sealed class InvasionOpen : InvasionUnderWay
{
    protected override void Continue()
    {
        Place(Cinder);
        var war = War();
        // Began 20 minutes ago, in place of the 7 hours that War sets.
        war.StartDate = SharedManager.CurrentTime().AddMinutes(-20);
        // The player is the first attacker in War. Without that entry the player is not in the war
        // yet and has something to join. If the order there changes, this index has to follow.
        war.AttackingEngagementGroup!.EngagementGroupUsers!.RemoveAt(0);
        EngagementPanel.Open(war);
    }
}

public sealed class WarsExplained : InvasionUnderWay
{
    protected override void Continue()
    {
        base.Continue();
        // The panel has to be open by now, which the call to the base has seen to.
        World.Current.Find<EngagementPanel>()!.InfoButtonClicked();
    }
}

public sealed class InvasionWon : InvasionUnderWay
{
    public override int Frames => 215;

    protected override void Continue()
    {
        var war = War();
        // Ending at this moment makes the war one that is over, with its start still 7 hours back.
        war.EndDate = SharedManager.CurrentTime();
        war.OutcomeType = OutcomeType.AttackerWon;
        // 6910 against 5440 puts the attackers ahead, in keeping with the outcome above. Change
        // them together.
        war.AttackingPoints = 6910;
        war.DefendingPoints = 5440;
        EngagementPanel.Open(war);
    }
}
