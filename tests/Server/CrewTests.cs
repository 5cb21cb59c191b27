using System.Globalization;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class CrewTests : IDisposable
{
    private const int Bridge = 1, Quarters = 7, Lift = 8, Academy = 2;

    private readonly TestServer server = new();
    private readonly TestPlayer player;

    public CrewTests()
    {
        player = server.Player("device-of-one");
        player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Crew_are_drawn_for_gas_and_cost_more_each_time_up_to_a_daily_limit()
    {
        var first = Draw();
        Assert.Equal((250, "1"),
            (1000 - Stock("Gas"), first.User.ServerDrawsUsedToday.ToString(CultureInfo.InvariantCulture)));
        Assert.Equal(Room(Quarters), first.Record<QVMainCharacter>("Character").RoomId);
        Draw();
        Assert.Equal(250 + 300, 1000 - Stock("Gas"));
        Assert.Equal("", Draw().Message);
        Assert.Equal("You have reached today's limit.", Draw().Message);
        server.Restart();
        Assert.Equal(4, Crew().Count);
    }

    /// <summary>
    /// With that promise heroes come six times as often as by the rates alone, so their page names it.
    /// </summary>
    [Fact]
    public void The_tenth_recruit_from_the_academy_is_a_hero_at_the_latest()
    {
        var longest = server.As(player, static ask =>
        {
            var (without, longestGap) = (0, 0);
            for (var i = 0; i < 500; i++)
            {
                var member = Recruits.Draw(ask, Designs.Find<DrawDesign>(Academy)!);
                without = member.CharacterDesign!.Rarity == Rarity.Hero ? 0 : without + 1;
                longestGap = Math.Max(longestGap, without);
                Crews.Remove(ask, member);
            }
            return longestGap;
        });
        Assert.Equal(9, longest);
        Assert.Contains("Out of 10 draws in a row, at least one brings a hero.", server.Get("/Home/Draws"),
            StringComparison.Ordinal);
    }

    [Fact]
    public void Crew_from_the_drop_ship_get_a_bed_if_one_is_free()
    {
        player.Ask("/TestService/Give", ("rewards", "mineral:1000"));
        var today = server.As(player, static ask => ask.World.Designs.Today(ask.Now).CommonCrewId);
        var hired = player.Ask("/UserService/CollectDailyReward2", ("dailyRewardStatus", DailyRewardStatus.CommonCrew),
            ("argument", today));
        Assert.Equal(("", Room(Quarters)), (hired.Message, hired.Record<QVMainCharacter>("Character").RoomId));
    }

    [Fact]
    public void A_new_member_goes_to_work_where_there_is_room()
    {
        var (member, captain) = (Draw().Record<QVMainCharacter>("Character").CharacterId, Crew()[0]);
        Assert.NotEqual("", Ask("MoveCharacterToRoom", ("characterId", member), ("roomId", Room(Lift))).Message);
        Assert.NotEqual("", Ask("MoveCharacterToRoom", ("characterId", member), ("roomId", 99999)).Message);
        Assert.Equal("", Ask("MoveCharacterToRoom", ("characterId", member), ("roomId", Room(Bridge))).Message);
        var third = Draw().Record<QVMainCharacter>("Character").CharacterId;
        Assert.Equal("That room is full.",
            Ask("MoveCharacterToRoom", ("characterId", third), ("roomId", Room(Bridge))).Message);
        Assert.Equal("", Ask("MoveCharacterToRoom", ("characterId", captain.CharacterId), ("roomId", 0)).Message);
        Assert.Equal([0, Room(Bridge), Room(Quarters)], Crew().ConvertAll(static one => one.RoomId));
    }

    [Fact]
    public void Crew_dismissed_right_after_the_draw_are_refunded_only_once()
    {
        var (first, second) =
            (Draw().Record<QVMainCharacter>("Character"), Draw().Record<QVMainCharacter>("Character"));
        var before = Stock("Minerals");
        Assert.Equal("", Ask("DeleteCharacter", ("characterId", first.CharacterId)).Message);
        Assert.Equal(before, Stock("Minerals"));
        Assert.Equal("", Ask("DeleteCharacter", ("characterId", second.CharacterId)).Message);
        Assert.Equal(before + 100, Stock("Minerals"));
        Assert.NotEqual("", Ask("DeleteCharacter", ("characterId", second.CharacterId)).Message);
        Assert.NotEqual("", Ask("DeleteCharacter", ("characterId", Crew()[0].CharacterId)).Message);
    }

    /// <summary>The scene offers the same for somebody whom an item brought.</summary>
    [Fact]
    public void Crew_who_came_by_voucher_are_refunded_just_as_much()
    {
        var (voucher, draws) = server.As(player, static ask =>
        {
            ask.Give(new QVResourceGroup(CurrencyType.Item, 1, 400));
            return (ask.Ship.QVMainItems.First(static item => item.ItemDesignId == 400).ItemId, ask.Player.DrawsString);
        });
        var member = player.Ask("/ItemService/ActivateItem4", call => call.With("itemId", voucher).With("quantity", 1)
            .With("targetId", 0).Checked(ServerCall.Time, Configuration.ChecksumKey).Post()
            .Token()).Record<QVMainCharacter>("Character");
        Assert.Equal(draws, server.As(player, static ask => ask.Player.DrawsString));
        var (before, refund) = (Stock("Minerals") + Stock("Credits"),
            server.As(player, _ => CrewRefund.Of(member.CharacterDesign!.Rarity).quantity));
        Assert.Equal("", Ask("DeleteCharacter", ("characterId", member.CharacterId)).Message);
        Assert.Equal(before + refund, Stock("Minerals") + Stock("Credits"));
    }

    [Fact]
    public void Players_can_set_only_the_favourite_mark_and_it_protects_crew_from_dismissal()
    {
        var member = Draw().Record<QVMainCharacter>("Character").CharacterId;
        Assert.Equal(1,
            Ask("SetFlags", ("characterId", member), ("flags", 255)).Record<QVMainCharacter>("Character").Flags);
        Assert.NotEqual("", Ask("DeleteCharacter", ("characterId", member)).Message);
        Assert.Equal("", Ask("MarkCharactersNotNew").Message);
        Assert.False(Crew()[1].IsNew);
    }

    [Fact]
    public void A_new_level_needs_experience_and_merging_needs_research()
    {
        var (one, two) = (Draw().Record<QVMainCharacter>("Character").CharacterId,
            Draw().Record<QVMainCharacter>("Character").CharacterId);
        foreach (var (action, fields) in new (string, (string, object)[])[]
        {
            ("UpgradeCharacter", [("characterId", one)]),
            ("PrestigeCharacters", [("characterId1", one), ("characterId2", two)]),
            ("ConsumeCharacter", [("consumedCharacterId", one), ("consumingCharacterId", two)]),
            ("CreateMissionCharacter", [("characterDesignId", 19), ("characterLevel", 40)]),
            ("WearItem", [("characterId", one), ("itemId", 1)]),
        }) Assert.NotEqual("", Ask(action, fields).Message);
        Assert.Equal(3, Crew().Count);
    }

    [Fact]
    public void Two_grown_members_become_an_egg_of_the_next_rarity()
    {
        var both = server.As(player, static ask =>
        {
            var minerals = ask.Item(QVResourceGroup.MineralItemDesignId);
            minerals.Quantity = 200_000;
            ask.Save(minerals);
            var cadet = Designs.All<CharacterDesign>()
                .First(static design => design is { Rarity: Rarity.Common, IsCaptain: false });
            return new[] { Crews.Add(ask, cadet, 40).CharacterId, Crews.Add(ask, cadet, 40).CharacterId };
        });
        Assert.Equal("Requirements not met.",
            Ask("PrestigeCharacters", ("characterId1", both[0]), ("characterId2", both[1])).Message);
        server.As(player, static ask =>
        {
            ask.Save(new QVResearch
            {
                ResearchDesignId = CharacterManager.MergeResearch, ResearchState = ResearchState.Completed
            });
            return 0;
        });
        Assert.Equal("These two can't be merged.",
            Ask("PrestigeCharacters", ("characterId1", both[0]), ("characterId2", both[0])).Message);
        var egg = Ask("PrestigeCharacters", ("characterId1", both[0]), ("characterId2", both[1]))
            .Record<QVMainCharacter>("Character");
        Assert.Equal((Rarity.Elite, 1, 75_000),
            (server.As(player, _ => egg.CharacterDesign!.Rarity), egg.Level, Stock("Minerals")));
        Assert.Equal([Crew()[0].CharacterId, egg.CharacterId], Crew().ConvertAll(static member => member.CharacterId));
        Assert.True(egg.AvailableDate > TestServer.Noon.AddMinutes(59));
        var credits = Stock("Credits");
        // Its last minutes cost as much as any others.
        server.Pass(egg.AvailableDate.AddSeconds(-200) - TestServer.Noon);
        Assert.Equal("", Ask("SpeedUpEgg", ("characterId", egg.CharacterId)).Message);
        Assert.Equal(credits - 3, Stock("Credits"));
        Assert.True(Crew()[1].AvailableDate < egg.AvailableDate);
    }

    /// <summary>Players tell each other what each merge gives.</summary>
    [Fact]
    public void Merging_the_same_two_gives_the_same_result_all_month()
    {
        var eggs = Enumerable.Range(0, 6).Select(time =>
        {
            var (first, second) = server.As(player, static ask =>
            {
                if (!QVResearch.IsCompleted(CharacterManager.MergeResearch))
                    ask.Save(new QVResearch
                    {
                        ResearchDesignId = CharacterManager.MergeResearch, ResearchState = ResearchState.Completed
                    });
                ask.Give(new QVResourceGroup(CurrencyType.Mineral, 200_000));
                var cadets = Designs.All<CharacterDesign>()
                    .Where(static design => design is { Rarity: Rarity.Common, IsCaptain: false }).Take(2).ToList();
                return (Crews.Add(ask, cadets[0], 40).CharacterId, Crews.Add(ask, cadets[1], 40).CharacterId);
            });
            return Ask("PrestigeCharacters", ("characterId1", time % 2 == 0 ? first : second),
                    ("characterId2", time % 2 == 0 ? second : first))
                .Record<QVMainCharacter>("Character").CharacterDesignId;
        });
        Assert.Single(eggs.Distinct());
    }

    [Fact]
    public void Nobody_commands_anothers_crew()
    {
        var other = server.Player("device-of-two");
        other.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        var captain = Crew()[0].CharacterId;
        foreach (var action in new[]
        {
            "UpgradeCharacter", "DeleteCharacter", "SetFlags", "UnequipItems", "SpeedUpEgg", "DeleteCharacterActions",
            "MoveCharacterToRoom"
        })
            Assert.Equal("This isn't yours.", other.Ask("/CharacterService/" + action, ("characterId", captain),
                ("flags", 1), ("roomId", 0)).Message);
    }

    private TestPlayer.Answer Ask(string action, params (string, object)[] fields) =>
        player.Ask("/CharacterService/" + action, fields);
    private TestPlayer.Answer Draw() => player.Ask("/CharacterService/Draw", static call => call.With("drawDesignId", 1)
        .Checked(ServerCall.Time, 1, Configuration.ChecksumKey).Post().Token());
    private List<QVMainCharacter> Crew() => [.. XElement.Parse(Ask("ListAllCharactersOfUser").Text)
        .Element("Characters")!.Elements().Select(static row => QVObject.Deserialize<QVMainCharacter>(row.ToString()))];
    private int Stock(string what) =>
        int.Parse(player.Ask("/ShipService/GetCurrentResources", ("userId", player.Id))[what]!,
            CultureInfo.InvariantCulture);
    private int Room(int design) => World.Number(XElement.Parse(player.Ask("/RoomService/ListRoomsViaAccessToken").Text)
        .Element("Rooms")!.Elements().First(room => World.Number(room, "RoomDesignId") == design), "RoomId");
}
