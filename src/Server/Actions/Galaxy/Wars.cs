/*
 * Runs a fleet war over a star through its whole life. Begin builds the war with two groups, fills
 * the defenders' group with guard captains, saves it and sets a reminder for its end date. That
 * reminder calls End, which settles the points and then conquers or damages the star, or merely
 * records penalties for the attackers, before news and letters go out. The helpers change the war
 * or the star's detail only in memory, so Begin and End must save after calling them. ShowGuards
 * uses the same choice of defenders as Begin to show a star's guards without a war.
 */
using System.Text.Json;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Fleet wars over stars, from their beginning to the winner's reward. Joining and fighting is the business of
/// <see cref="Engagements"/>.
/// </summary>
internal static class Wars
{
    /// <summary>
    /// The placeholders differ: Won takes the winner and then the star, HeldOut takes the star
    /// alone. End builds its list of names to match, so a changed placeholder needs a change there
    /// too.
    /// </summary>
    private const string Won = "{0} has won the battle of {1}.", HeldOut = "{0} has held out.";
    /// <summary>
    /// Peace counts from the moment of conquest. Loot multiplies a building's reward: one that
    /// yields 50 adds 100 to the reward string.
    /// </summary>
    private const int DaysOfPeace = 1, DaysOfLoot = 2;

    /// <summary>
    /// Days after its end for which a war can be opened from the map: most members are away when it ends.
    /// </summary>
    private const int DaysToSeeResult = 1;

    /// <summary>Trophies of the captains who defend a star, by its level.</summary>
    private static readonly int[] GuardTrophies = [0, 0, 0, 300, 700, 1250];

    /// <summary>
    /// Opens a war and returns its marker for the map. The supplies set the power limit of both
    /// groups and also the strength of the guard: 10 supplies at 5 power each give 50. Nothing here
    /// checks cooldown, immunity or payment, so a caller has to do that first.
    /// </summary>
    public static QVSystemMarker Begin(Ask ask, StarSystemDesign star, StarSystemDetail detail, EngagementType type,
        int supplies)
    {
        var settings = ask.World.Designs.Settings;
        var fleet = ask.Fleet;
        // Null if no fleet holds the star. The star's title then stands in for the defenders'
        // name, and no missile joins.
        var owner = OwnerOf(ask, detail);
        var duration =
            type == EngagementType.Raid ? settings.EngagementRaidDuration : settings.EngagementInvasionDuration;
        var power = supplies * settings.EngagementPowerPerSupplyCost;
        var war = new Engagement
        {
            EngagementId = ask.World.NextId<Engagement>(), EngagementType = type, StarSystemId = star.StarSystemId,
            StartDate = ask.Now, EndDate = ask.Now.AddSeconds(duration),
            AttackingAllianceId = fleet.AllianceId, AttackingEngagementGroupName = fleet.AllianceName,
            DefendingAllianceId = owner?.AllianceId,
            DefendingEngagementGroupName = owner?.AllianceName ?? star.StarSystemTitle,
            AttackingEngagementGroup = Group(fleet.AllianceName, fleet.AllianceSpriteId),
            DefendingEngagementGroup = Group(owner?.AllianceName ?? star.StarSystemTitle, owner?.AllianceSpriteId ?? 0),
            RewardString = type == EngagementType.Raid ? Loot(detail) : "",
        };
        // The ids are copied from the groups just made. End compares them with a fighter's group
        // id to tell attackers from defenders.
        war.AttackingEngagementGroupId = war.AttackingEngagementGroup.EngagementGroupId;
        war.DefendingEngagementGroupId = war.DefendingEngagementGroup.EngagementGroupId;
        // Guards and missile must be in place before Keep, because they are written into the war
        // object and Keep is what saves it.
        Guard(ask, war.DefendingEngagementGroup, Defenders(ask, star, detail, power));
        if (owner != null) Support(ask, war, Starbases.IdOf(ask, owner.AllianceId));
        Keep(ask, war);
        // The cooldown counts from the beginning of the war, and the added 1 covers the war
        // itself. With a modifier of 2 and a war of one hour, it ends three hours from now, two
        // hours after the war.
        detail.EngagementCooldownEndDate = ask.Now.AddSeconds((settings.StarSystemCooldownModifier + 1) * duration);
        Systems.SaveAndTell(ask, detail);
        // Fleets keep these sentences in their news: with other words, older news couldn't be translated any more.
        var text = type == EngagementType.Raid ? "{0} raids {1}." : "{0} invades {1}.";
        // A war can begin while the starbase has nobody at its helm.
        var beginner = Starbases.AtHelm(ask, ask.Player);
        // A star without a fleet gives a null side, which Tell skips. If nobody is at the helm,
        // beginner is null and the filter below leaves out no member.
        foreach (var side in new[] { fleet, owner })
        {
            Tell(ask, side, text, fleet.AllianceName, star.StarSystemTitle);
            // Most members are away when a war begins, and can join only until it ends: they get a letter.
            foreach (var player in Fleets.Players(ask.World, side?.AllianceId ?? 0)
                    .Where(player => player.Id != beginner?.Id))
                Messages.Letter(ask, player.Id, text, reward: "",
                    [fleet.AllianceName, Messages.TranslatedFor(ask, player.Id, star.StarSystemTitle)]);
        }

        // All five star ids are the same, so the marker stands still at the contested star.
        var marker = new QVSystemMarker
        {
            MarkerType = MarkerType.Engagement, Title = type.ToString(), EngagementId = war.EngagementId,
            MarkerFlags = (int)(MarkerFlag.Global | MarkerFlag.DisplayOnSystemInfo), TravelTimeMultiplier = 100,
            OriginStarSystemId = star.StarSystemId, OriginNextStarSystemId = star.StarSystemId,
            FromStarSystemId = star.StarSystemId, NextStarSystemId = star.StarSystemId,
            DestinationStarSystemId = star.StarSystemId,
            NextStarSystemArrivalDate = ask.Now, TravelStartDate = ask.Now, LastUpdateDate = ask.Now,
            CompletionDate = war.EndDate, ExpiryDate = war.EndDate.AddDays(DaysToSeeResult),
        };
        Markers.SaveAndTell(ask, marker);
        return marker;

        // Both sides get the same power limit. The list of users has to start empty rather than
        // null, because Guard adds to it directly.
        EngagementGroup Group(string name, int icon) => new()
        {
            EngagementGroupId = ask.World.NextId<EngagementGroup>(), EngagementGroupName = name,
            EngagementGroupIconSpriteId = icon, PowerLimit = power, EngagementGroupUsers = [],
        };
    }

    /// <summary>The time is up: the points decide, and a tie goes to the defenders.</summary>
    [Reminder("Engagement")]
    internal static void End(Ask ask, int id)
    {
        // A reminder can't be taken back here, so a war that is gone, or has no star, is passed
        // over quietly.
        if (ask.World.Find<Engagement>(World.Shared, id) is not { StarSystemId: { } star }) return;
        var war = Engagements.SettleAndFind(ask, id);
        // Still undecided: asks to be called again at the end that Engagements gives. This has to
        // stay above the deletions, rewards and letters, which belong to a decided war only.
        if (war.OutcomeType == OutcomeType.Waiting)
        {
            ask.World.Remind(Engagements.EndOf(ask, war), "Engagement", id);
            return;
        }
        // The fighters' ships are stored apart from the war, under the id of the group user, and
        // go now. The war itself stays, so that its result can still be opened.
        foreach (var fighter in Engagements.Fighters(war))
            ask.World.Delete<EngagementShip>(World.Shared, fighter.EngagementGroupUserId);
        var detail = Systems.Of(ask, star);
        var name = GalaxyManager.GetStarSystemDesignById(star)?.StarSystemTitle ?? "";
        var attacker = Fleets.Find(ask.World, war.AttackingAllianceId ?? 0);
        var defender = Fleets.Find(ask.World, war.DefendingAllianceId ?? 0);
        // If the attacking fleet no longer exists, its victory counts as a defence: nobody could
        // take the star.
        var isWon = war.OutcomeType == OutcomeType.AttackerWon && attacker != null;
        // A conquest leaves no penalty for the attackers. A raid that is won does damage and may
        // bring a penalty; a lost war of either type can only bring a penalty.
        if (isWon && war.EngagementType == EngagementType.Invasion) Conquer(ask, detail, attacker!);
        else
        {
            if (isWon) Damage(detail);
            if (attacker != null) Remember(ask, detail, attacker, war.EndDate - war.StartDate, isWon);
        }
        Systems.SaveAndTell(ask, detail);
        var text = isWon ? Won : HeldOut;
        string[] winner = isWon ? [attacker!.AllianceName] : [];
        foreach (var side in new[] { attacker, defender }) Tell(ask, side, text, [.. winner, name]);
        // All members of the defending fleet hear the result, even those who were away.
        var fighters = Engagements.Fighters(war)
            .Where(fighter => fighter.UserType != UserType.Mission && ask.World.User(fighter.UserId) != null)
            .Select(static fighter => fighter.UserId);
        // Union drops duplicates, so a defender who also fought gets one letter. Attackers get one
        // only if they took part, and guards are left out by their user type.
        var owners = Fleets.Players(ask.World, defender?.AllianceId ?? 0).Select(static member => member.Id);
        foreach (var player in fighters.Union(owners))
        {
            var place = Messages.TranslatedFor(ask, player, name);
            // Only attackers who have scored get a share of the loot.
            if (isWon && war.RewardString.Length > 0
                    && war.GetEngagementGroupUserByUserId(player) is { Score: > 0 } fighter
                    && fighter.EngagementGroupId == war.AttackingEngagementGroupId)
                Messages.Letter(ask, player, "Your share of the raid on {0}.", war.RewardString, [place]);
            else Messages.Letter(ask, player, text, reward: "", [.. winner, place]);
        }
    }

    /// <summary>
    /// Also null if the star names a fleet that can't be found; such a star is treated as unowned.
    /// </summary>
    public static QVAlliance? OwnerOf(Ask ask, StarSystemDetail detail) =>
        detail.OwnerType == StarSystemOwnerType.Alliance ? Fleets.Find(ask.World, detail.OwnerId ?? 0) : null;

    /// <summary>
    /// Shows the captains who defend a star against the smallest invasion;
    /// a fleet's star has a guard for each place of its Drydock.
    /// </summary>
    public static void ShowGuards(Ask ask, StarSystemDesign star, StarSystemDetail detail)
    {
        var settings = ask.World.Designs.Settings;
        var isHeldByFleet = detail.OwnerType == StarSystemOwnerType.Alliance;
        var maxPower = isHeldByFleet
            ? int.MaxValue
            : settings.MaxInvasionSupplyCost * settings.EngagementPowerPerSupplyCost;
        // Made into a list because it is read more than once. GuardPowers covers the largest
        // invasion, whereas the garrison below is cut down to the smallest one unless a fleet
        // holds the star.
        var all = Defenders(ask, star, detail, maxPower).ToList();
        detail.GuardPowers = all.ConvertAll(static guard => guard.Power);
        var guards = isHeldByFleet
            ? all
            : detail.DefendingGuards(all, static guard => guard.Power,
                settings.MinInvasionSupplyCost * settings.EngagementPowerPerSupplyCost);
        detail.ShipGarrisonInfoString = JsonSerializer.Serialize(guards.Select(static guard => new ShipGarrisonInfo
        {
            ShipId = guard.Ship.ShipId, UserId = guard.Ship.UserId, ShipDesignId = guard.Ship.ShipDesignId,
            ShipName = guard.Ship.ShipName, Quantity = 1, PowerScore = guard.Power,
        }).ToList());
    }

    /// <summary>The goods that a star's buildings yield in a few days.</summary>
    private static string Loot(StarSystemDetail detail) => string.Join('|', detail.StarSystemInfrastructures
        .Where(static building => building.StarSystemInfrastructureDesign?.InfrastructureDesign
            is { InfrastructureRewardType: InfrastructureRewardType.Default, BaseReward: not null })
        .Select(static building =>
            new QVResourceGroup(building.StarSystemInfrastructureDesign!.InfrastructureDesign!.BaseReward!)
            {
                quantity = building.CalculatedRewardQuantity * DaysOfLoot
            })
        .Select(static reward => $"{reward.resourceType.ToString().ToLowerInvariant()}:{reward.quantity}"));

    private static void Conquer(Ask ask, StarSystemDetail detail, QVAlliance fleet)
    {
        Systems.GiveTo(detail, fleet);
        detail.LastConqueredDate = ask.Now;
        detail.ImmunityEndDate = ask.Now.AddDays(DaysOfPeace);
    }

    /// <summary>A raid costs each building one level of investment. Permanent buildings stay as they are.</summary>
    private static void Damage(StarSystemDetail detail)
    {
        // Buildings whose client level is 1 or lower are skipped. Each building is tested once,
        // just before its own level drops, so a raid takes one level at most.
        foreach (var building in detail.StarSystemInfrastructures.Where(static building => building is
        {
            ClientInvestmentLevel: > 1,
            StarSystemInfrastructureDesign.InfrastructureDesign.InfrastructureType: InfrastructureType.Investment
        }))
            building.InvestmentLevel--;
    }

    /// <summary>
    /// A fleet that comes again and again waits longer than others do, and then pays more for a while.
    /// </summary>
    private static void Remember(Ask ask, StarSystemDetail detail, QVAlliance fleet, TimeSpan duration, bool isWon)
    {
        var settings = ask.World.Designs.Settings;
        var outcome = isWon ? PenaltyOutcomeFlag.Win : PenaltyOutcomeFlag.Lose;
        // The settings choose by flag whether victories, defeats, both or neither are penalised.
        if ((settings.FleetStarSystemPenaltyFlags & (int)outcome) == 0) return;
        // The fleet's wait begins where the general cooldown ends. After a war of two hours, a
        // modifier of 1.5 adds three hours for this fleet alone.
        var opens = detail.EngagementCooldownEndDate + duration * settings.FleetStarSystemCooldownModifierPenalty;
        var former = detail.FleetStarSystemPenalties ?? [];
        // The fleet's earlier penalties are replaced, not added up, and expired ones of other
        // fleets are dropped. Both new entries are stored at once, but the higher cost outlasts
        // the wait.
        detail.FleetStarSystemPenalties =
        [
            .. former.Where(old => old.AllianceId != fleet.AllianceId && old.PenaltyEndDate > ask.Now),
            New(PenaltyType.Cooldown, settings.FleetStarSystemCooldownModifierPenalty, opens),
            New(PenaltyType.CostPenalty, settings.FleetStarSystemCostPenalty,
                opens + duration * settings.FleetStarSystemCostDurationModifier),
        ];

        FleetStarSystemPenalty New(PenaltyType type, double argument, DateTime end) => new()
        {
            FleetStarSystemPenaltyId = ask.World.NextId<FleetStarSystemPenalty>(), AllianceId = fleet.AllianceId,
            StarSystemId = detail.StarSystemId, PenaltyType = type, PenaltyArgument = argument, PenaltyEndDate = end,
        };
    }

    private static void Keep(Ask ask, Engagement war)
    {
        Engagements.Save(ask, war);
        // The name must equal the one in the Reminder attribute of End, and the id is what End
        // receives. Otherwise the war would never be settled from here.
        ask.World.Remind(war.EndDate, "Engagement", war.EngagementId);
    }

    /// <summary>
    /// Brings the starbase's missile into the war. One, however many it has: two would leave small captains no chance.
    /// </summary>
    private static void Support(Ask ask, Engagement war, int starbase)
    {
        if (starbase == 0 || ask.Of(starbase).ShipOrNull is not { } station) return;
        // Takes the first missile room in normal state; rooms in another state don't count.
        // Without one the war simply goes on without a missile.
        var missile = station.GetRoomsByType(RoomType.StationMissile)
            .Find(static room => room.RoomStatus == RoomStatus.Normal);
        if (missile == null) return;
        war.StationShipDesignId = station.ShipDesignId;
        war.StationRoomDesignId = missile.RoomDesignId;
    }

    private static void Guard(Ask ask, EngagementGroup group, IEnumerable<(QVMainShip Ship, int Power)> guards)
    {
        foreach (var (ship, strength) in guards)
        {
            // A guard is approved from the start and has no attacks, so it only defends. The
            // Mission type is what keeps End from sending letters to the captain whose ship is
            // used.
            var self = new EngagementGroupUser
            {
                EngagementGroupUserId = ask.World.NextId<EngagementGroupUser>(),
                EngagementGroupId = group.EngagementGroupId, EngagementGroupUserName = ship.ShipName,
                UserId = ship.UserId, UserType = UserType.Mission,
                ApprovalState = EngagementApprovalState.Approved, ShipDesignId = ship.ShipDesignId,
                Hp = Ships.FullHull(ship), PowerScore = strength, MaxAttacks = 0,
                MaxLives = StarSystemDetail.GuardLives, UpdateDate = ask.Now,
            };
            group.EngagementGroupUsers!.Add(self);
            ask.World.Save(World.Shared, EngagementShip.Make(self, ship, ask.World.User(ship.UserId)!, ask.Now));
        }
    }

    /// <summary>Captains who defend a star; those whose trophies fit it come first.</summary>
    private static IEnumerable<(QVMainShip Ship, int Power)> Defenders(Ask ask, StarSystemDesign star,
        StarSystemDetail detail, int power)
    {
        // Levels beyond the table use its nearest end: level 7 counts as 5 and looks for 1250
        // trophies.
        var trophies = GuardTrophies[Math.Clamp(star.ShipLevel, 0, GuardTrophies.Length - 1)];
        // Sorted by distance from the wanted trophies: for 300, a captain with 350 comes before
        // one with 200. Equal distances keep their rank order. Ships are loaded and scored only as
        // the guards are picked, so the sort itself loads none.
        var captains =
            ask.World.Captains.Ranked.OrderBy(captain => Math.Abs((ask.World.User(captain)?.Trophy ?? 0) - trophies))
                .Select(captain => Ships.Of(ask, captain)).OfType<QVMainShip>()
                .Select(static ship => (Ship: ship, Power: ship.CalculatePowerScore()));
        return detail.DefendingGuards(captains, static guard => guard.Power, power);
    }

    private static void Tell(Ask ask, QVAlliance? fleet, string text, params string[] names)
    {
        // Lets callers pass both sides of a war without checking whether each fleet exists.
        if (fleet == null) return;
        Fleets.Tell(ask, fleet, new QVMessage
        {
            MessageType = MessageType.Alliance, ActivityType = ActivityType.EngagementEvent, MessageString = text,
            Names = names
        });
    }
}
