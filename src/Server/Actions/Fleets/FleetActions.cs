using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>Founding, finding, joining and leaving fleets.</summary>
internal static class FleetActions
{
    private const int MaxListed = 100, MaxFound = 25, MaxDescriptionLength = 300, JoinsPerDay = 5, MaxApplicants = 30;

    [Action("/AllianceService/ListAlliancesByRanking", Open = true)]
    public static Reply ListByTrophies(Ask ask) =>
        Listed(ask, RenewAndListAll(ask), static fleet => fleet.Trophy, Math.Max(0, ask.Int("skip", 0)),
            ask.Int("take", MaxListed));

    /// <summary>This year's ranking: what a fleet had won before doesn't count.</summary>
    [Action("/AllianceService/ListAlliancesByChampionshipScoreRanking")]
    public static Reply ListByScore(Ask ask)
    {
        var fleets = RenewAndListAll(ask);
        foreach (var fleet in fleets)
            fleet.ChampionshipScore -= ask.World.ScoreAtNewYear(World.OfFleet(fleet.AllianceId));
        var first = Math.Max(1, ask.Int("from"));
        return Listed(ask, fleets, static fleet => fleet.ChampionshipScore, first - 1, ask.Int("to") - first + 1);
    }

    /// <summary>
    /// The fleets of the divisions, for a tournament's finals. A world that began during the finals has none, but still
    /// has starbases to raid.
    /// </summary>
    [Action("/AllianceService/ListAlliancesWithDivision", Open = true)]
    public static Reply ListWithDivision(Ask ask)
    {
        var drafted = RenewAndListAll(ask).FindAll(static fleet => fleet.DivisionDesignId != 0);
        return drafted.Count == 0 ? ListByTrophies(ask) : new()
        {
            {
                "Alliances",
                drafted.OrderBy(static fleet => Designs.Find<DivisionDesign>(fleet.DivisionDesignId)?.MinRank)
                    .ThenByDescending(static fleet => fleet.Score).ThenBy(static fleet => fleet.AllianceId)
                    .Select(fleet => Fleets.FillIn(ask, fleet))
            },
        };
    }

    /// <summary>The fleet and its members. Only members also get its chat.</summary>
    [Action("/AllianceService/ListUsers2")]
    public static Reply ListMembers(Ask ask)
    {
        var fleet = RenewAndFind(ask);
        var reply = new Reply { Fleets.FillIn(ask, fleet) }.Add(Fleets.Members(ask.World, fleet.AllianceId)
            .Skip(Math.Max(0, ask.Int("skip", 0))).Take(Math.Clamp(ask.Int("take", MaxListed), 0, MaxListed)));
        if (ask.Player.AllianceId == fleet.AllianceId && ask.Player.AllianceMembership > AllianceMembership.Candidate)
            reply.Add("Messages", Messages.Lines(ask, World.OfFleet(fleet.AllianceId)));
        return reply;
    }

    /// <summary>
    /// Finds fleets by part of their name. Without a name, it lists them all: first those open to the player, and
    /// larger ones before smaller ones.
    /// </summary>
    [Action("/AllianceService/SearchAlliances")]
    public static Reply Search(Ask ask)
    {
        var name = PlayerNames.KeyOf(ask.Text("name", "").Trim());
        var skip = Math.Max(0, ask.Int("skip", 0));
        var take = Math.Clamp(ask.Int("take", MaxFound), 0, MaxFound);
        CaptainFleets.RenewWeekly(ask);
        var found = name.Length > 0
            ? ask.World.Search(Keys.FleetName, name, skip + take)
                .Select(owner => Fleets.Find(ask.World, World.NumberOf(owner))).OfType<QVAlliance>()
            : ask.World.Every<QVAlliance>().Where(fleet => fleet.AllianceId != ask.Player.AllianceId);
        var fleets = found.Select(fleet => Fleets.FillIn(ask, fleet));
        if (name.Length == 0)
            fleets = fleets.OrderBy(fleet => fleet.MinTrophyRequired > ask.Player.Trophy)
                .ThenByDescending(static fleet => fleet.NumberOfMembers);
        return new Reply().Add(fleets.Skip(skip).Take(take));
    }

    [Action("/AllianceService/GetAlliance")]
    public static Reply Get(Ask ask) => new() { Fleets.FillIn(ask, RenewAndFind(ask)) };

    /// <summary>A member with their place among all players, which isn't stored in the record.</summary>
    [Action("/AllianceService/GetUser")]
    public static Reply GetMember(Ask ask)
    {
        var member = ask.World.User(ask.Int("userId")) ?? throw new Refusal("This player is unknown.");
        member.UserRanking = ask.World.Ranking(member.Trophy).Ahead + 1;
        return new Reply { member };
    }

    [Action("/AllianceService/JoinAlliance")]
    public static Reply Join(Ask ask)
    {
        var (fleet, player) = (RenewAndFind(ask), ask.Player);
        if (player.AllianceId != fleet.AllianceId)
        {
            CheckFree(ask);
            if (player.Trophy < fleet.MinTrophyRequired)
                throw new Refusal("You need more trophies to join this fleet (at least {0}).")
                {
                    Filling = [fleet.MinTrophyRequired]
                };
            if (Fleets.FillIn(ask, fleet).NumberOfMembers >= QVAlliance.MaxMembers)
                throw new Refusal("This fleet is full.");
            ForgetDepartures(ask);
            if (ask.World.Find<Departure>(player.Id, fleet.AllianceId) is { IsOwnWish: true })
                throw new Refusal("You can join this fleet again when the tournament is over.");
            CheckWelcome(ask, fleet);
            ask.Limit("JoinAlliance", JoinsPerDay);
            Fleets.Admit(ask, player, fleet);
        }
        return new Reply { player, Fleets.FillIn(ask, fleet) };
    }

    [Action("/AllianceService/LeaveAlliance")]
    public static Reply Leave(Ask ask)
    {
        Fleets.CheckStillCandidate(ask, ask.Player);
        Fleets.Leave(ask, ask.Player, "{0} has left the fleet");
        return [];
    }

    [Action("/AllianceService/CreateAlliance2")]
    public static Reply Create(Ask ask)
    {
        var (name, badge) = (PlayerNames.Read(ask, "allianceName"), ReadBadge(ask));
        // A game that lost the answer asks again: the fleet already exists and isn't paid for twice.
        if (Fleets.Find(ask.World, ask.Player.AllianceId) is { } own && own.AllianceName == name)
            return new Reply { Fleets.FillIn(ask, own) };
        CheckFree(ask);
        if (ask.World.Holders(Keys.FleetName, name).Count > 0) throw new Refusal("This name is taken.");
        ask.Pay(CurrencyType.Vorazir, AllianceManager.CreationCost);
        var fleet = Fleets.Make(ask, name, badge);
        fleet.MinTrophyRequired = Math.Max(0, ask.Int("minTrophyRequired", 0));
        fleet.RequiresApproval = ask.Bool("requiresApproval");
        Fleets.Keep(ask, fleet);
        Fleets.SetFleet(ask, ask.Player, fleet, AllianceMembership.FleetAdmiral);
        Applicants.Send(ask, fleet);
        // The founder's game doesn't listen to the fleet's channel yet, so the messages come with the answer.
        return new Reply
        {
            Fleets.FillIn(ask, fleet), { "Messages", ask.World.All<QVMessage>(World.OfFleet(fleet.AllianceId)) }
        };
    }

    /// <summary>Changes a fleet's badge, description and rules. Its name stays.</summary>
    [Action("/AllianceService/UpdateAlliance2", Right = nameof(AlliancePermissions.canEditAlliance))]
    public static Reply Edit(Ask ask)
    {
        var fleet = ask.Fleet;
        if (!ask.Member.AlliancePermissions.canEditAlliance || CaptainFleets.Has(ask, fleet)) throw Officers.Denied();
        var text = ask.Text("allianceDescription", "").Trim();
        var badge = ReadBadge(ask, fleet.AllianceSpriteId);
        if (text.Length > MaxDescriptionLength || ask.World.Designs.IsForbidden(text))
            throw new Refusal("This description can't be used.");
        var isNewBadge = badge != fleet.AllianceSpriteId;
        // All members and stars show it, and everybody has to wait while they are changed.
        if (isNewBadge) ask.Limit("NewBadge", perDay: 20);
        fleet.AllianceDescription = text;
        fleet.AllianceSpriteId = badge;
        fleet.RequiresApproval = ask.Bool("requiresApproval");
        fleet.MinTrophyRequired = Math.Max(0, ask.Int("minTrophyRequired"));
        if (ask.Member.AllianceMembership == AllianceMembership.FleetAdmiral)
            fleet.MinScoreContribution =
                StarBattles.MinStarsForPrize(fleet, Math.Max(0, ask.Int("minScoreContribution")));
        Fleets.Keep(ask, fleet);
        if (isNewBadge)
        {
            foreach (var member in ask.World.Where<QVUser>(nameof(QVUser.AllianceId), fleet.AllianceId))
                Fleets.WearBadge(ask, ask.Of(member.Id).Player, fleet);
            foreach (var detail in Systems.Owned(ask, fleet.AllianceId))
            {
                Systems.GiveTo(detail, fleet);
                Systems.SaveAndTell(ask, detail);
            }
        }
        Fleets.Tell(ask, fleet,
            Fleets.News(ask, ask.Member, ActivityType.AllianceSettingsUpdated, "{0} has changed the fleet's settings"));
        return new Reply { fleet };
    }

    /// <summary>All fleets, once the captains' are in order for this week.</summary>
    private static List<QVAlliance> RenewAndListAll(Ask ask)
    {
        CaptainFleets.RenewWeekly(ask);
        return ask.World.Every<QVAlliance>();
    }

    private static QVAlliance RenewAndFind(Ask ask)
    {
        CaptainFleets.RenewWeekly(ask);
        return Fleets.Find(ask.World, ask.Int("allianceId")) ?? throw new Refusal("This fleet is unknown.");
    }

    /// <summary>
    /// Departures from before the finals were made while the clock was ahead. They would last until the finals are
    /// over, and cost the player the prize.
    /// </summary>
    private static void ForgetDepartures(Ask ask)
    {
        if (TournamentManager.IsLastTournamentPhase) return;
        foreach (var departure in ask.World.All<Departure>(ask.PlayerId))
            ask.World.Delete<Departure>(ask.PlayerId, departure.DepartureId);
    }

    /// <summary>
    /// Refuses players blocked by the fleet's leaders, if those still play: otherwise being sent away would last a
    /// minute. Also refuses new accounts, which cost nothing, while many applications are waiting.
    /// </summary>
    private static void CheckWelcome(Ask ask, QVAlliance fleet)
    {
        // In fleets of captains players get ranks by what they give, and lead nobody.
        if (CaptainFleets.Has(ask, fleet)) return;
        var members = Fleets.Members(ask.World, fleet.AllianceId);
        if (members.Exists(member => member.AllianceMembership >= AllianceMembership.ViceAdmiral
                && !Fleets.IsAway(ask, member) && FriendActions.HasBlocked(ask, member.Id, ask.PlayerId)))
            throw new Refusal("This is no longer possible.");
        if (fleet.RequiresApproval && !Market.IsTrusted(ask, ask.Player)
                && members.Count(member => member.AllianceMembership == AllianceMembership.Candidate
                    && !ask.World.Captains.HasApplied(member.Id)) >= MaxApplicants)
            throw new Refusal("This fleet is full.");
    }

    private static void CheckFree(Ask ask)
    {
        if (ask.Player.AllianceId != 0)
            throw new Refusal(ask.Player.AllianceMembership == AllianceMembership.Candidate
                ? "You have already applied to a fleet. Withdraw that application first."
                : "You are already a member of a fleet.");
        if (!ask.Ship.HasRoomOfType(RoomType.Council)) throw new Refusal("Your ship needs a Fleet Office.");
    }

    /// <summary>The chosen badge: one of those that are offered, or the one that the fleet has.</summary>
    private static int ReadBadge(Ask ask, int own = 0)
    {
        var badge = ask.Int("allianceSpriteId");
        return badge == own || ask.World.Designs.Settings.AllianceBadgeSpriteIds.Contains(badge)
            ? badge
            : throw new Refusal("This badge can't be chosen.");
    }

    /// <summary>Trophies decide between equals.</summary>
    private static Reply Listed(Ask ask, List<QVAlliance> all, Func<QVAlliance, int> by, int skip, int take)
    {
        var fleets = all.Select(fleet => Fleets.FillIn(ask, fleet)).OrderByDescending(by)
            .ThenByDescending(static fleet => fleet.Trophy).ThenBy(static fleet => fleet.AllianceId)
            .Skip(skip).Take(Math.Clamp(take, 0, MaxListed)).ToList();
        for (var i = 0; i < fleets.Count; i++) fleets[i].Ranking = skip + i + 1;
        return new() { { "Alliances", fleets } };
    }
}
