using System.Globalization;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The rules of an engagement, and the changes by its battles.</summary>
internal static class Engagements
{
    /// <summary>The longest time for which a player who has joined a war is kept out of others.</summary>
    public static TimeSpan MaxPause(Setting settings) => TimeSpan.FromSeconds(settings.UserEngagementCooldowntime
        + Math.Max(settings.EngagementRaidDuration, settings.EngagementInvasionDuration));

    /// <summary>When the points are counted: after the fights that began in time.</summary>
    public static DateTime EndOf(Ask ask, Engagement engagement) =>
        Fighters(engagement).Select(fighter => Judgement.FindCutOff(ask.Of(fighter.UserId))).OfType<QVBattle>()
            .Where(battle => battle.AllianceWarId == engagement.EngagementId)
            .Select(static battle => battle.BattleDate + Fights.ReportTimeout).Append(engagement.EndDate).Max();

    /// <summary>The engagement as it stands now: the first look after the end counts the points.</summary>
    public static Engagement SettleAndFind(Ask ask, int id)
    {
        var engagement = ask.World.Find<Engagement>(World.Shared, id)
            ?? throw new Refusal(Engagement.EndObstacle, ErrorCode.Warning);
        if (engagement.OutcomeType != OutcomeType.Waiting || engagement.EndDate > ask.Now
                || EndOf(ask, engagement) > ask.Now)
            return engagement;
        engagement.AttackingPoints = Points(engagement.AttackingEngagementGroup);
        engagement.DefendingPoints = Points(engagement.DefendingEngagementGroup);
        // Attackers score for the strength of their ships alone. Without a victory that must not be
        // enough to beat defenders.
        if (Of(engagement.DefendingEngagementGroup).Count > 0
            && Of(engagement.AttackingEngagementGroup).TrueForAll(static user => user.Score == 0))
            engagement.AttackingPoints = Math.Min(engagement.AttackingPoints, engagement.DefendingPoints);
        engagement.OutcomeType =
            engagement.AttackingPoints > engagement.DefendingPoints ? OutcomeType.AttackerWon : OutcomeType.DefenderWon;
        Save(ask, engagement);
        return engagement;
    }

    /// <summary>Saves an engagement. Both fleets see at once who has joined and what the score is.</summary>
    public static void Save(Ask ask, Engagement engagement)
    {
        ask.World.Save(World.Shared, engagement);
        foreach (var fleet in new[] { engagement.AttackingAllianceId, engagement.DefendingAllianceId })
        {
            if (fleet is > 0) ask.TellFleet(fleet.Value, list: "", engagement);
        }
    }

    public static IEnumerable<EngagementGroupUser> Fighters(Engagement engagement) =>
        Of(engagement.AttackingEngagementGroup).Concat(Of(engagement.DefendingEngagementGroup));

    public static void Join(Ask ask, Engagement engagement, EngagementSide side)
    {
        var ship = ask.Ship;
        var player = ask.Player;
        var fleet = ask.IsInFleet ? ask.Player.AllianceId : 0;
        var power = ship.CalculatePowerScore();
        // A ship without a hull would lose to the first shot, so it can't join.
        Refusal.If(engagement.JoinObstacle(player, fleet, power)
            ?? engagement.ArrivalObstacle(ship, fleet) ?? ship.BattleObstacle);
        if (!Ships.CanBeHit(ship)) throw new Refusal("Requirements not met.", ErrorCode.Warning);
        if (engagement.SideOf(fleet) != side || engagement.GroupOf(fleet) is not { } group)
            throw new Refusal(Engagement.StrangerObstacle);

        MakeRoom(ask, engagement, group, power);
        Loans.RemoveLent(ask, ship);
        var self = new EngagementGroupUser
        {
            EngagementGroupUserId = ask.World.NextId<EngagementGroupUser>(),
            EngagementGroupId = group.EngagementGroupId, EngagementGroupUserName = player.Name, UserId = player.Id,
            User = new QVUser
            {
                Id = player.Id, Name = player.Name, IconSpriteId = player.Face?.SpriteId ?? 0,
                RibbonSpriteId = player.RibbonSpriteId, Trophy = player.ShownTrophy
            },
            UserType = Privacy.TypeOf(player), ApprovalState = EngagementApprovalState.Approved,
            ShipDesignId = ship.ShipDesignId, Hp = ship.HpAt(ask.Now), PowerScore = power,
            MaxAttacks = Math.Max(1, ship.ShipDesign?.Attacks ?? 0) + Learned(ask, ResearchDesignType.EngagementAttacks)
                + Built(ask, engagement, side, InfrastructureRewardType.EngagementAttacks),
            MaxLives = Math.Max(1, ship.ShipDesign?.Lives ?? 0) + Learned(ask, ResearchDesignType.EngagementLives)
                + Built(ask, engagement, side, InfrastructureRewardType.EngagementLives),
            UpdateDate = ask.Now,
        };
        group.EngagementGroupUsers ??= [];
        group.EngagementGroupUsers.Add(self);
        Save(ask, engagement);
        ask.World.Save(World.Shared, EngagementShip.Make(self, ship, player, ask.Now));
        player.EngagementEndDate = engagement.EndDate;
        if (Engagement.SecondsOf(engagement.EngagementType) is > 0 and var duration)
            player.EngagementCooldownEndDate =
                ask.Now.AddSeconds(duration + ask.World.Designs.Settings.UserEngagementCooldowntime);
        ask.Save(player);
    }

    /// <summary>
    /// The ship of a member who leaves the fleet gives way to others in its war, or a stranger could keep the places
    /// there. Until somebody needs its place it fights on: an officer could otherwise lose the star to a friend by
    /// sending the defenders away. Call it while the player is still a member.
    /// </summary>
    public static void Leave(Ask ask, QVUser member) => SetApproval(ask, member, EngagementApprovalState.Pending);

    /// <summary>
    /// A player who comes back during the war no longer gives way to anybody. Call it once the player is a member
    /// again.
    /// </summary>
    public static void Return(Ask ask, QVUser member) => SetApproval(ask, member, EngagementApprovalState.Approved);

    private static void SetApproval(Ask ask, QVUser member, EngagementApprovalState state)
    {
        if (member.EngagementEndDate <= ask.Now || FindWar(ask, member) is not { } war) return;
        war.GetEngagementGroupUserByUserId(member.Id)!.ApprovalState = state;
        Save(ask, war);
    }

    /// <summary>Puts the player's new name into the wars that the map still shows.</summary>
    public static void Rename(Ask ask)
    {
        foreach (var war in OnMap(ask))
        {
            if (war.GetEngagementGroupUserByUserId(ask.PlayerId) is not { } fighter) continue;
            fighter.EngagementGroupUserName = ask.Player.Name;
            fighter.User?.Name = ask.Player.Name;
            Save(ask, war);
        }
    }

    /// <summary>Takes out ships that give way, the weakest first, until there is room for another one.</summary>
    private static void MakeRoom(Ask ask, Engagement war, EngagementGroup group, int power)
    {
        foreach (var former in Of(group).Where(static fighter => fighter.GivesWay)
            .OrderBy(static fighter => fighter.PowerScore).ToList())
        {
            var there = Of(group).Where(static fighter => fighter.UserType != UserType.Mission)
                .Sum(static fighter => fighter.PowerScore);
            if (group.PowerLimit <= 0 || there + power <= group.PowerLimit) return;
            Of(group).Remove(former);
            ask.World.Delete<EngagementShip>(World.Shared, former.EngagementGroupUserId);
            EndPause(ask, war, former);
        }
    }

    /// <summary>
    /// Lets a player whose ship was taken out join again, unless they have fought: they would come back with new
    /// attacks and an intact hull.
    /// </summary>
    private static void EndPause(Ask ask, Engagement war, EngagementGroupUser former)
    {
        if (former.AttacksUsed > 0 || ask.World.User(former.UserId) == null || ask.World.All<QVBattle>(former.UserId)
                .Exists(battle => battle.AllianceWarId == war.EngagementId))
            return;
        var player = ask.Of(former.UserId).Player;
        player.EngagementEndDate = XmlValues.OriginDate;
        player.EngagementCooldownEndDate = XmlValues.OriginDate;
        ask.World.Save(player.Id, player);
        ask.TellChange(player.Id, player);
    }

    /// <summary>The war in which a member fights for the fleet: while it lasts it has a marker on the map.</summary>
    private static Engagement? FindWar(Ask ask, QVUser member) =>
        OnMap(ask).FirstOrDefault(war => war.EndDate > ask.Now
            && Of(war.GroupOf(member.AllianceId)).Exists(fighter => fighter.UserId == member.Id));

    private static IEnumerable<Engagement> OnMap(Ask ask) =>
        ask.World.All<QVSystemMarker>(World.Shared).Where(static marker => marker.EngagementId != 0)
            .Select(marker => ask.World.Find<Engagement>(World.Shared, marker.EngagementId)).OfType<Engagement>();

    /// <summary>
    /// Begins a battle between the two ships as they joined, each with the hull that its last battle left. A player
    /// whose account has since been deleted still defends.
    /// </summary>
    public static QVBattle Begin(Ask ask, Engagement engagement, EngagementGroupUser self, EngagementGroupUser target)
    {
        var battle = Fights.New(ask, BattleType.Engagement);
        battle.DefendingUserId = target.UserId;
        battle.BackgroundId = Fights.DrawPlace(ask);
        battle.AllianceWarId = engagement.EngagementId;
        battle.OutcomeType = OutcomeType.Playing;
        Fights.PictureAttacker(ask, battle);
        battle.AttackingShipXml = Joined(ask, self).Ship.Serialize();
        battle.AttackingShipDesignId = self.ShipDesignId;
        var (ship, user) = Joined(ask, target);
        Fights.PictureDefender(battle, user, ship);
        if (engagement.SupportOf(target) is { } support)
        {
            battle.StationShipDesignId = engagement.StationShipDesignId;
            battle.StationRoomDesignIds = support.RoomDesignId.ToString(CultureInfo.InvariantCulture);
        }
        Fights.Keep(ask, battle);
        target.EngagementGroupUserState = EngagementGroupUserState.InBattle;
        target.UpdateDate = ask.Now;
        ask.World.Remind(ask.Now + Fights.ReportTimeout, "EngagementBattle", battle.BattleId);
        Save(ask, engagement);
        return battle;
    }

    /// <summary>Lets others attack again when a game was closed, and so never reports the battle.</summary>
    [Reminder("EngagementBattle")]
    private static void Release(Ask ask, int battleId)
    {
        if (ask.World.Find<QVBattle>(World.Shared, battleId) is not { } battle
            || ask.World.Find<Engagement>(World.Shared, battle.AllianceWarId)
                is not { OutcomeType: OutcomeType.Waiting } engagement
            || engagement.GetEngagementGroupUserByUserId(battle.DefendingUserId)
                        is not { EngagementGroupUserState: EngagementGroupUserState.InBattle } target
            || target.UpdateDate + Fights.ReportTimeout > ask.Now)
            return;
        target.EngagementGroupUserState = EngagementGroupUserState.None;
        Save(ask, engagement);
    }

    /// <summary>Records a battle's result. The loser's hull is restored, and a beaten defender loses a life.</summary>
    [AfterBattle]
    internal static void Book(Ask ask, QVBattle battle, Verdict verdict)
    {
        if (battle.BattleType != BattleType.Engagement || ask.World.Find<Engagement>(World.Shared, battle.AllianceWarId)
            is not { OutcomeType: OutcomeType.Waiting } engagement
            || engagement.GetEngagementGroupUserByUserId(battle.AttackingUserId) is not { } self
            || engagement.GetEngagementGroupUserByUserId(battle.DefendingUserId) is not { } target)
            return;
        if (target.EngagementGroupUserState == EngagementGroupUserState.InBattle)
            target.EngagementGroupUserState = EngagementGroupUserState.None;
        if (battle.OutcomeType == OutcomeType.AttackerWon)
        {
            self.Score += target.PowerScore;
            // Two attackers may fight the same ship at once, and both may take its last life.
            target.LivesUsed = Math.Min(target.LivesUsed + 1, target.MaxLives);
            if (target.LivesLeft < 1) target.EngagementGroupUserState = EngagementGroupUserState.Eliminated;
        }
        self.Hp = Left(self, battle.AttackingShipXml, verdict.Attacker.Hull);
        target.Hp =
            Left(target, battle.DefendingShipXml, Math.Round(verdict.EnemyHull * (Ship(target)?.FullHull ?? 0), 2));
        Save(ask, engagement);
        // The war waits for its last running battle, which may be this one.
        if (engagement.EndDate <= ask.Now) ask.World.Remind(ask.Now, "Engagement", engagement.EngagementId);

        EngagementShip? Ship(EngagementGroupUser user) =>
            ask.World.Find<EngagementShip>(World.Shared, user.EngagementGroupUserId);

        // A ship may attack and be attacked at the same time. The end of one battle mustn't repair the damage from the
        // other, and a ship that survives keeps some hull.
        double Left(EngagementGroupUser user, string shipXml, double hull)
        {
            var whole = Ship(user)?.FullHull ?? user.Hp;
            return hull > 0
                ? Math.Clamp(user.Hp - QVObject.Deserialize<QVMainShip>(shipXml).Hp + hull, Math.Min(1, whole), whole)
                : whole;
        }
    }

    private static (QVMainShip Ship, QVUser User) Joined(Ask ask, EngagementGroupUser fighter)
    {
        var joined = ask.World.Find<EngagementShip>(World.Shared, fighter.EngagementGroupUserId)
            ?? throw new Refusal("This opponent is gone.", ErrorCode.Warning);
        var ship = QVObject.Deserialize<QVMainShip>(joined.ShipXml);
        ship.Hp = fighter.Hp;
        ship.UpdateDate = ask.Now;
        ship.PowerScore = fighter.PowerScore;
        // Wars of older worlds have kept only the player's name.
        var user = joined.UserXml.Length > 0
            ? QVObject.Deserialize<QVUser>(joined.UserXml)
            : ask.World.User(fighter.UserId)
                ?? new QVUser { Id = fighter.UserId, Name = fighter.EngagementGroupUserName };
        // The player may have changed their name since.
        if (fighter.User is { } now) (ship.ShipName, user.Name) = (now.Name, now.Name);
        return (ship, user);
    }

    /// <summary>The bonus that the laboratory of the fleet's starbase has researched for wars.</summary>
    private static int Learned(Ask ask, ResearchDesignType type)
    {
        var starbase = ask.IsInFleet ? Starbases.IdOf(ask, ask.Player.AllianceId) : 0;
        if (starbase == 0) return 0;
        var station = ask.Of(starbase);
        station.DoWhatIsDue();
        return station.Researches.Where(research => research.ResearchState == ResearchState.Completed
                && research.ResearchDesign?.ResearchDesignType == type)
            .Sum(static research => research.ResearchDesign!.Argument);
    }

    /// <summary>The bonus that the star's own buildings give its defenders.</summary>
    private static int Built(Ask ask, Engagement engagement, EngagementSide side, InfrastructureRewardType type) =>
        side != EngagementSide.Defender || engagement.StarSystemId is not { } star ? 0
            : Systems.Of(ask, star).GetAllStarSystemInfrastructuresByRewardType(type)
                .Sum(static building => building.CalculatedRewardQuantity);

    private static List<EngagementGroupUser> Of(EngagementGroup? group) => group?.EngagementGroupUsers ?? [];
    private static int Points(EngagementGroup? group) => Of(group).Sum(static user => user.ClientScore);
}
