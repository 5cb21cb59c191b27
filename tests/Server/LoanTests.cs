using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>Members lend each other crew.</summary>
public sealed class LoanTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly List<TestPlayer> players = [];
    private readonly Dictionary<int, List<int>> owned = [];

    public LoanTests()
    {
        for (var i = 0; i < 4; i++) players.Add(Captain($"device-of-{i}"));
        var fleet = players[0].Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
        foreach (var player in players.Skip(1))
            player.Ask("/TestService/Fleet", ("rank", AllianceMembership.Major), ("allianceId", fleet));
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Borrowed_crew_bring_their_own_gear_and_leave_nothing_behind()
    {
        var (lender, borrower) = (players[0], players[1]);
        var gear = server.As(lender, ask =>
        {
            var vest = ask.Give(new QVResourceGroup(CurrencyType.Item, 1, DesignTables.ItemDesigns.All.First(
                static design => design is { IsGear: true, HasBonusStats: false }).ItemDesignId))[0];
            var member = ask.Ship.QVMainCharacters.First(static crew => !crew.IsCaptain);
            member.EquippedItems = [vest];
            ask.Save(member);
            Crews.Add(ask, member.CharacterDesign!);
            return vest.ItemId;
        });
        var member = Crew(lender)[0];
        Assert.Equal("", lender.Ask("/AllianceService/GiveCharacter", ("characterId", member)).Message);
        Assert.Equal("You can't lend more crew until somebody comes back.",
            lender.Ask("/AllianceService/GiveCharacter", ("characterId", Crew(lender)[1])).Message);
        var offered = borrower.Play<List<QVMainCharacter>>(done =>
            AllianceManager.Instance.DownloadAllianceDonatedCharacters((_, crew) => done(crew), Fleet(borrower), 0, 0))
                .Single();
        Assert.Equal((member, gear), (offered.CharacterId, offered.QVMainItems.Single().ItemId));

        var guest = borrower.Ask("/AllianceService/BorrowCharacter", ("characterId", member))
            .Record<QVMainCharacter>("Character");
        // a lost answer
        Assert.Equal(guest.CharacterId, borrower.Ask("/AllianceService/BorrowCharacter", ("characterId", member))
            .Record<QVMainCharacter>("Character").CharacterId);
        Assert.NotEqual("", players[2].Ask("/AllianceService/BorrowCharacter", ("characterId", member)).Message);
        var form = server.As(borrower, static ask => ask.Give(new QVResourceGroup(CurrencyType.Item, 1,
            DesignTables.ItemDesigns.All.First(static design =>
                design.ItemSubType == ItemSubType.Rename).ItemDesignId))[0]);
        Assert.Equal("This can't be used here.", borrower.Ask("/ItemService/ActivateRenameItem",
            ("itemId", form.ItemId), ("characterId", guest.CharacterId), ("newName", "Mine")).Message);
        Assert.DoesNotContain(server.As(lender, static ask =>
        {
            var battle = Fights.New(ask, BattleType.PVP);
            Fights.PictureAttacker(ask, battle);
            return QVObject.Deserialize<QVMainShip>(battle.AttackingShipXml).QVMainCharacters;
        }), fighting => fighting.CharacterId == member);
        server.Pass(TimeSpan.FromHours(25));
        Assert.Empty(server.As(borrower,
            static ask => ask.Ship.QVMainCharacters.Where(static crew => crew.IsBorrowedCrew).ToList()));
        Assert.Contains(server.As(lender, static ask => ask.World.All<QVMessage>(ask.PlayerId)),
            static letter => letter.MessageString.EndsWith("is back from the fleet and is waiting in your inventory.",
                StringComparison.Ordinal));
        Assert.Equal((0, gear), server.As(lender, ask => (ask.Ship.GetCharacterbyCharacterId(member)!.RoomId,
            ask.Ship.QVMainItems.First(item => item.ItemId == gear).ItemId)));
    }

    [Theory]
    [InlineData("Engineer", "Ingénieure")]
    [InlineData("Ola", "Ola")]
    [InlineData("Gas", "Gas")]
    public void Borrowed_crew_without_a_name_are_called_by_their_job_in_the_borrowers_language(string name, string read)
    {
        var (lender, borrower) = (players[0], players[1]);
        foreach (var (player, language) in new[] { (lender, "pl"), (borrower, "fr") })
            player.Ask("/UserService/UpdateUserLanguageKey", ("languageKey", language));
        var member = server.As(lender, ask =>
        {
            var member = Crews.Add(ask,
                DesignTables.CharacterDesigns.All.First(static design => design.CharacterDesignName == "Engineer"));
            Assert.Equal("Inżynier", member.CharacterName);
            if (name != "Engineer") member.CharacterName = name;
            ask.Save(member);
            return member.CharacterId;
        });
        Assert.Equal("", lender.Ask("/AllianceService/GiveCharacter", ("characterId", member)).Message);
        // Each reader's game translates it.
        Assert.Equal(name,
            server.As(borrower, static ask => ask.World.All<QVMessage>(World.OfFleet(ask.Player.AllianceId))
                .Last(static line => line.ActivityType == ActivityType.Donated).Names.Last()));
        Assert.Equal(read, borrower.Ask("/AllianceService/BorrowCharacter", ("characterId", member))
            .Record<QVMainCharacter>("Character").CharacterName);
    }

    /// <summary>A deleted account takes its own crew along, and nobody else's.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_deleted_account_leaves_no_loan(bool isLender)
    {
        var (lender, borrower) = (players[1], players[2]);
        var member = Crew(lender)[0];
        lender.Ask("/AllianceService/GiveCharacter", ("characterId", member));
        borrower.Ask("/AllianceService/BorrowCharacter", ("characterId", member));
        var gone = isLender ? lender : borrower;
        var code = gone.Play<string>(static done => UserManager.Instance.DeleteAccount((_, code) => done(code)));
        Assert.Null(gone.Play<QVServerMessage?>(done => UserManager.Instance.ConfirmAccountDeletionCode(code, done)));
        if (isLender)
            Assert.Empty(server.As(borrower,
                static ask => ask.Ship.QVMainCharacters.Where(static crew => crew.IsBorrowedCrew).ToList()));
        else Assert.Equal([member], players[3].Play<List<QVMainCharacter>>(static done =>
            AllianceManager.Instance.DownloadAllianceDonatedCharacters((_, crew) => done(crew), 0, 0, 0))
                .ConvertAll(static crew => crew.CharacterId));
    }

    /// <summary>
    /// A player who borrowed from a captain of the world and left the fleet finds the same captain ready to lend again.
    /// </summary>
    [Fact]
    public void Captains_lend_again_after_a_loan_that_ended_early()
    {
        var player = Captain("device-of-a-guest");
        var fleet = player.Play<List<QVAlliance>>(static done => AllianceManager.Instance.SearchAlliances(done,
            "Night Shift", 0, 5)).Single().AllianceId;
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal("", player.Ask("/AllianceService/JoinAlliance", ("allianceId", fleet)).Message);
            var offer = player.Play<List<QVMainCharacter>>(done =>
                AllianceManager.Instance.DownloadAllianceDonatedCharacters((_, crew) => done(crew), fleet, 0, 0))[0];
            var guest = player.Ask("/AllianceService/BorrowCharacter", ("characterId", offer.CharacterId))
                .Record<QVMainCharacter>("Character");
            Assert.True(guest.DeploymentDate + Loans.Day > server.As(player, static ask => ask.Now));
            player.Ask("/AllianceService/LeaveAlliance");
        }
    }

    /// <summary>
    /// After each step everybody owns what they had, and each guest has one loan with both players in its fleet.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_members_do_everybody_keeps_their_own_crew(int seed)
    {
        var random = new Random(seed);
        foreach (var player in players) owned[player.Id] = Crew(player);
        for (var step = 0; step < 40; step++)
        {
            var (player, other) = (players[random.Next(players.Count)], players[random.Next(players.Count)]);
            switch (random.Next(8))
            {
                case 0 or 1: player.Ask("/AllianceService/GiveCharacter", ("characterId", Crew(player)[0])); break;
                case 2 or 3:
                    if (player.Play<List<QVMainCharacter>>(done =>
                        AllianceManager.Instance.DownloadAllianceDonatedCharacters((_, crew) => done(crew), 0, 0, 0))
                            .FirstOrDefault() is { } offer)
                        player.Ask("/AllianceService/BorrowCharacter", ("characterId", offer.CharacterId));
                    break;
                case 4:
                    player.Ask("/AllianceService/ExtendDonatedCharacterDuration", ("characterId", Crew(player)[0]));
                    break;
                case 5: server.Pass(TimeSpan.FromHours(random.Next(1, 20))); break;
                case 6:
                    players[0].Ask("/AllianceService/SetMembership", ("userId", other.Id),
                    ("allianceMembership", AllianceMembership.None)); break;
                case 7: player.Ask("/AllianceService/LeaveAlliance"); break;
            }
            // Players without a fleet come back.
            var fleet = players.Select(Fleet).FirstOrDefault(static id => id != 0);
            foreach (var lost in players.Where(lost => Fleet(lost) == 0))
            {
                if (fleet == 0)
                    fleet = lost.Ask("/TestService/Fleet", ("rank", AllianceMembership.FleetAdmiral)).User.AllianceId;
                else lost.Ask("/TestService/Fleet", ("rank", AllianceMembership.Ensign), ("allianceId", fleet));
            }
            Check(fleet);
        }
    }

    private void Check(int fleet) => server.As(players[0], ask =>
    {
        var loans = Loans.Of(ask, fleet);
        var members = players.Where(player => ask.World.User(player.Id)!.AllianceId == fleet)
            .Select(static player => player.Id).ToList();
        foreach (var player in players)
        {
            var aboard = ask.Of(player.Id).Ship;
            Assert.Equal(owned[player.Id],
                [.. aboard.QVMainCharacters.Where(crew => crew.OwnerShipId == aboard.ShipId && !crew.IsCaptain)
                    .Select(static crew => crew.CharacterId)]);
            foreach (var guest in aboard.QVMainCharacters.Where(crew => crew.OwnerShipId != aboard.ShipId))
                Assert.Contains(Assert.Single(loans,
                    loan => loan.CopyId == guest.CharacterId && loan.BorrowerId == player.Id).LenderId, members);
        }
        Assert.All(loans, loan => Assert.Contains(loan.LenderId, members));
        return true;
    });

    private TestPlayer Captain(string device)
    {
        var player = server.Captain(device);
        server.As(player, static ask =>
        {
            ask.Save(new QVMainRoom { RoomDesignId = 19001, ShipId = ask.Ship.ShipId, Row = 3, Column = 6 });
            Crews.Add(ask, DesignTables.CharacterDesigns.All.First(static design =>
                design is { IsCaptain: false, Rarity: Rarity.Common }));
            return 0;
        });
        return player;
    }

    private List<int> Crew(TestPlayer player) =>
        server.As(player, static ask =>
            ask.Ship.QVMainCharacters.Where(crew => crew.OwnerShipId == ask.Ship.ShipId && !crew.IsCaptain)
                .Select(static crew => crew.CharacterId).ToList());

    private int Fleet(TestPlayer player) => server.As(player, static ask => ask.Player.AllianceId);
}
