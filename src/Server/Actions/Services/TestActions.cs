using System.Globalization;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Lets tests, and players of a test world, begin in the middle.</summary>
internal static class TestActions
{
    /// <summary>
    /// Gives rewards, as "item:70x3|gas:500|research:156|trophy:100|day:3".
    /// A day makes the account older: new ones may not trade.
    /// </summary>
    [Action("/TestService/Give", Right = nameof(AlliancePermissions.canView))]
    public static Reply Give(Ask ask)
    {
        CheckOpen(ask);
        var reply = new Reply();
        try
        {
            foreach (var reward in SharedManager.ParseRewardStrings(ask.Text("rewards")))
            {
                if (reward.resourceTypeString == "trophy") ask.Player.Trophy += reward.quantity;
                else if (reward.resourceTypeString == "day")
                    ask.Player.CreationDate = ask.Player.CreationDate.AddDays(-reward.quantity);
                else Rewards.Give(ask, reward, reply);
            }
        }
        catch (InvalidOperationException unable)
        {
            // The message names the word that was mistyped.
            throw new Refusal(unable.Message);
        }
        ask.Save(ask.Player);
        return reply;
    }

    /// <summary>
    /// Puts the player, with a rank, into a new fleet or an existing one, which then has a starbase. A member of a
    /// fleet gets the rank there.
    /// </summary>
    [Action("/TestService/Fleet")]
    public static Reply Fleet(Ask ask)
    {
        CheckOpen(ask);
        var (player, rank) = (ask.Player, ask.Enum<AllianceMembership>("rank"));
        var fleet = Fleets.Find(ask.World, ask.Int("allianceId", player.AllianceId))
            ?? Fleets.Make(ask, $"Fleet of {Messages.NameOf(ask, player)}",
                ask.World.Designs.Settings.AllianceBadgeSpriteIds.FirstOrDefault());
        if (Starbases.IdOf(ask, fleet.AllianceId) == 0) Starbases.Make(ask, fleet, "Harbour");
        if (player.AllianceId != fleet.AllianceId) Fleets.SetFleet(ask, player, fleet, rank);
        player.AllianceMembership = rank;
        ask.Save(player);
        return new Reply { Fleets.WithFleet(ask, player) };
    }

    /// <summary>Completes a mission as if it had been played to its end: most others require the first.</summary>
    [Action("/TestService/Complete")]
    public static Reply Complete(Ask ask)
    {
        CheckOpen(ask);
        var mission =
            Designs.Find<MissionDesign>(ask.Int("missionDesignId")) ?? throw new Refusal("This mission is unknown.");
        var noted = mission.MissionEvents.Where(static step => step.IsSinglePlay)
            .SelectMany(step => Missions.Complete(ask, step)).ToList();
        return new Reply { ask.Player }.Add(noted);
    }

    /// <summary>Asks a question as if the player had attacked without a rest: the next heartbeat brings it.</summary>
    [Action("/TestService/Quiz")]
    public static Reply Quiz(Ask ask)
    {
        CheckOpen(ask);
        if (Quizzes.Of(ask) == null) Quizzes.AskNew(ask);
        return [];
    }

    /// <summary>Begins a situation that holds for all players until midnight, in place of the date's own.</summary>
    [Action("/TestService/Day", Open = true)]
    public static Reply Day(Ask ask)
    {
        CheckOpen(ask);
        var design =
            Designs.Find<SituationDesign>(ask.Int("situationDesignId")) ?? throw new Refusal("This event is unknown.");
        foreach (var old in ask.World.All<Situation>(World.Shared))
            ask.World.Delete<Situation>(World.Shared, old.SituationId);
        Situations.BeginForAll(ask, design.SituationDesignId, ask.Now, ask.Now.Date.AddDays(1));
        return [];
    }

    /// <summary>Moves the world's clock, to a date or by seconds.</summary>
    [Action("/TestService/MoveClock", Open = true)]
    public static Reply MoveClock(Ask ask)
    {
        CheckOpen(ask);
        var clock = Clock.Current;
        if (ask.Has("date")) clock.ServerOffset = ask.Date("date") - clock.DeviceUtc;
        clock.ServerOffset += TimeSpan.FromSeconds(ask.Int("seconds", 0));
        return new Reply { ["date"] = clock.Utc.ToString("O", CultureInfo.InvariantCulture) };
    }

    /// <summary>Puts the player's ship at a star.</summary>
    [Action("/TestService/Arrive")]
    public static Reply Arrive(Ask ask)
    {
        CheckOpen(ask);
        var star = ask.Int("starSystemId");
        if (GalaxyManager.GetStarSystemDesignById(star) == null) throw new Refusal("This star system is unknown.");
        Voyages.Rest(ask, ask.Ship, star);
        Voyages.Know(ask, star);
        return [];
    }

    /// <summary>Gives the player's fleet a star, as if it had won it long ago.</summary>
    [Action("/TestService/Own")]
    public static Reply Own(Ask ask)
    {
        CheckOpen(ask);
        var detail = Systems.Of(ask, ask.Int("starSystemId"));
        Systems.GiveTo(detail, ask.Fleet);
        Systems.SaveAndTell(ask, detail);
        return [];
    }

    /// <summary>
    /// Gives the player a captain's ship with everything aboard, as a new copy: players who then fight that captain
    /// need rooms and crew of their own.
    /// </summary>
    [Action("/TestService/Fly")]
    public static Reply Fly(Ask ask)
    {
        CheckOpen(ask);
        ask.World.Captains.CopyShip(Find(ask.World.Captains.Named, ask.Text("captain")), ask.Ship);
        ask.Player.ShipDesignId = ask.Ship.ShipDesignId;
        ask.Save(ask.Player);
        return [];
    }

    /// <summary>
    /// Puts the player where a mission is, with everything that it requires. A surprise comes with its message.
    /// </summary>
    [Action("/TestService/ReadyFor")]
    public static Reply ReadyFor(Ask ask)
    {
        CheckOpen(ask);
        var mission = Missions.Named(ask.Int("missionDesignId"));
        if (mission.RequiredMissionDesignId != 0)
            foreach (var step in Missions.Named(mission.RequiredMissionDesignId)
                    .MissionEvents.Where(static step => step.IsSinglePlay))
                Missions.Complete(ask, step);
        ask.Player.DailyMissionsAttemptedString = "";
        if (mission.IsForMembers) ask.Player.VipExpiryDate = ask.Now.AddDays(1);
        ask.Save(ask.Player);
        while (ask.Ship.ShipDesign?.ShipLevel < mission.MinShipLevel && Designs.All<ShipDesign>()
            .FirstOrDefault(next => next.RequiredShipDesignId == ask.Ship.ShipDesignId) is { } larger)
        {
            ask.Ship.UpgradeShipDesignId = larger.ShipDesignId;
            Ships.Finish(ask, ask.Ship);
        }
        if (mission.StarSystemId != 0)
        {
            Voyages.Rest(ask, ask.Ship, mission.StarSystemId);
            Voyages.Explore(ask, Voyages.Know(ask, mission.StarSystemId));
        }
        return new Reply { ask.Player }.With("messageId",
            mission.MissionType == MissionDesignType.Surprise ? Surprises.Send(ask, mission) : 0);
    }

    /// <summary>
    /// The player's ship, or a captain's, against one of the server's captains. Nothing is won or lost.
    /// </summary>
    [Action("/TestService/Fight", Right = nameof(AlliancePermissions.canView))]
    public static Reply Fight(Ask ask)
    {
        CheckOpen(ask);
        const int EnemyId = 900_001;
        var captains = new Captains(Path.Combine(ask.Options.Content, "world"));
        var (own, name) = (ask.Text("own", ""), ask.Text("captain", "Dot"));
        var enemy = Find(captains.Find, name);
        var battle = captains.Fight(own.Length > 0 ? Find(captains.Find, own) : enemy, enemy, ask.Int("seed", 7),
            ask.Now);
        // Without an id, the battle changes nothing in the game either.
        battle.BattleId = 0;
        battle.AttackingShipId = ask.Ship.ShipId;
        battle.AttackingUserId = ask.PlayerId;
        battle.DefendingShipId = EnemyId;
        battle.DefendingUserId = EnemyId;
        battle.AttackingUserXml = ask.Player.Serialize();
        battle.DefendingShipXml = ShipOf(name, shipId: EnemyId, userId: EnemyId);
        battle.DefendingUserXml = new QVUser
        {
            Id = EnemyId, Name = name,
            CaptainCharacterDesignId = World.Number(captains.Find(name), "CaptainCharacterDesignId")
        }.Serialize();
        // The stored hull is as old as its date: it has been repairing itself since.
        ask.Ship.Hp = ask.Ship.HpAt(ask.Now);
        ask.Ship.UpdateDate = ask.Now;
        Production.TakeCharges(ask.Ship, ask.Now);
        if (own.Length > 0) battle.AttackingShipXml = ShipOf(own, ask.Ship.ShipId, ask.PlayerId);
        else
        {
            battle.AttackingShipXml = ask.Ship.Serialize();
            battle.AttackingShipDesignId = ask.Ship.ShipDesignId;
        }
        battle.AttackerWinRewardsString = "mineral:200|gas:63|xp:12";
        battle.AttackerLoseRewardsString = "mineral:62|gas:20";
        battle.WinTrophyResult = 10;
        battle.LoseTrophyResult = 4;
        return new Reply("Fight") { battle };

        string ShipOf(string captain, int shipId, int userId)
        {
            var ship = captains.ShipOf(captains.Find(captain), shipId);
            ship.SetAttributeValue("UserId", userId);
            return ship.ToString(SaveOptions.DisableFormatting);
        }
    }

    /// <summary>Fails on purpose, to show how the game takes it.</summary>
    [Action("/StatsService/CrashTest", Open = true)]
    public static Reply Crash(Ask ask)
    {
        CheckOpen(ask);
        throw new InvalidOperationException("As asked for.");
    }

    [Action("/StatsService/MalformedAchievementDesignTest", Open = true)]
    public static Reply Malform(Ask ask)
    {
        CheckOpen(ask);
        return new Reply { Whole = "<AchievementDesigns><AchievementDesign" };
    }

    /// <summary>Finds a captain whose name somebody has typed.</summary>
    private static T Find<T>(Func<string, T> find, string captain)
    {
        try
        {
            return find(captain);
        }
        catch (ArgumentException unknown)
        {
            // The message lists the names.
            throw new Refusal(unknown.Message);
        }
    }

    private static void CheckOpen(Ask ask)
    {
        if (!ask.Options.Tests) throw new Refusal("This action is unknown.");
    }
}
