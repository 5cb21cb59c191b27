/*
 * Gives operator commands to a test server through GameServer.Say and compares the sentence that
 * comes back with what two players, Rex and Juno, then see. Say ends in that call, and its form
 * with isRunning stops the server around the command, so that the same words are also tried on a
 * world that nobody is serving. Where a case needs fleets, wars, loans or odd names, server.As
 * runs code inside the world as one of the players; the results are mostly read through the web
 * calls a game would make. Passwords are taken out of the operator's answer by Credentials.
 */
using System.Net;
using System.Text.RegularExpressions;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>An operator's commands, given to a server that is running and to one that isn't.</summary>
public sealed partial class OperatorTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestPlayer rex, juno;

    /// <summary>
    /// xUnit makes a new instance for each case, so every case starts with its own server and with
    /// both players under the names that the commands use.
    /// </summary>
    public OperatorTests()
    {
        (rex, juno) = (server.Captain("device-of-rex"), server.Captain("device-of-juno"));
        foreach (var (player, name) in new[] { (rex, "Rex"), (juno, "Juno") })
            player.Ask("/UserService/SetStarshipName2", ("starshipName", name));
    }

    public void Dispose() => server.Dispose();

    /// <summary>
    /// A running server writes its address for operators here and removes it when it ends. The name
    /// hides System.IO.File, which is why that class is written out in full below.
    /// </summary>
    private string File => Path.Combine(server.Folder, "operator.word");

    /// <summary>
    /// Group 1 is the address and group 2 the password. Both are greedy, so the password runs to
    /// the last ", and" on its line. An answer of another form leaves both groups empty instead of
    /// throwing.
    /// </summary>
    [GeneratedRegex("address (.+) and the password (.+), and")]
    private static partial Regex Credentials { get; }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_banned_player_is_out_until_the_ban_is_lifted(bool isRunning)
    {
        // Said before the ban, so that the chat can be seen to lose the line and to get it back: a
        // ban hides messages and doesn't delete them.
        server.As(rex, static ask => Messages.SayInPublic(ask, "public-en",
            Messages.Line(ask, ask.Player, MessageType.Public, "You all fly like cows")).MessageId);
        Assert.Equal($"Rex (player {rex.Id}) is banned.", Say(isRunning, "ban", "rex"));
        // The ban ends the session that Rex already has. Only a new login, further down, names the
        // ban as the reason.
        Assert.Equal("Please log in again.", rex.Ask("/UserService/GetCurrentUser").Message);
        foreach (var word in (string[][])[["type", "Rex", "Player"], ["password", "Rex"]])
            Assert.EndsWith("is banned: unban them first.", Say(word), StringComparison.Ordinal);
        Assert.Equal(ErrorCode.UserAccountBanned, rex.LogIn().Code);
        Assert.DoesNotContain("cows", Chat());
        // Banned by a name in lower case and unbanned by number: both find the same player, and
        // the answer gives the name as it is stored.
        Assert.Equal($"Rex (player {rex.Id}) may play again.", Say(isRunning, "unban", $"{rex.Id}"));
        Assert.Equal(UserType.Verified, rex.LogIn().User.UserType);
        Assert.Contains("cows", Chat());
    }

    /// <summary>Otherwise the name, which may be the reason, stays where everybody sees it.</summary>
    [Fact]
    public void A_ban_withdraws_the_players_requests_and_applications()
    {
        // Puts Rex's name before Juno in the first of two places, her list of friends. The second
        // is the list of her fleet's members, where he applies.
        Assert.Equal("", rex.Ask("/UserService/AddFriend2", ("friendUserId", juno.Id)).Message);
        server.As(juno, ask =>
        {
            var fleet = Fleets.Make(ask, "Night Shift", 0);
            Fleets.SetFleet(ask, ask.Player, fleet, AllianceMembership.FleetAdmiral);
            // Has to be set before Admit, because the case needs Rex as an applicant and not as a
            // member.
            fleet.RequiresApproval = true;
            Fleets.Tell(ask, fleet, Messages.Line(ask, ask.Player, MessageType.Alliance, "Hello"));
            Fleets.Admit(ask, ask.Of(rex.Id).Player, fleet);
            return 0;
        });
        // Shows that the name was there at all, without which the check after the ban would prove
        // nothing. The two lists are joined, so after the ban neither may contain it.
        Assert.Contains("Rex", Seen(), StringComparison.Ordinal);
        Say("ban", "Rex");
        Assert.DoesNotContain("Rex", Seen(), StringComparison.Ordinal);
        // Everything else that the fleet was told stays.
        Assert.Contains("Hello", server.As(juno, static ask => ask.World
            .All<QVMessage>(World.OfFleet(ask.Player.AllianceId)).ConvertAll(static line => line.MessageString)));

        // The literal 1 has to be the number of the fleet made above, or its applicants wouldn't
        // be looked at.
        string Seen() => juno.Ask("/UserService/ListFriends", ("UserId", juno.Id)).Text
            + juno.Ask("/AllianceService/ListUsers2", ("allianceId", 1)).Text;
    }

    [Fact]
    public void A_player_can_be_banned_from_only_the_chat_or_the_market()
    {
        // The two bans are kept apart: after chat, then market, then lifting chat, the market ban
        // alone is left, and Rex can still make calls.
        Assert.Equal($"Rex (player {rex.Id}) may no longer chat.", Say("ban", "Rex", "chat"));
        Say("ban", "Rex", "market");
        Say("unban", "Rex", "chat");
        Assert.Equal(UserStatus.BannedFromMarket, rex.Ask("/UserService/GetCurrentUser").User.UserStatus);
    }

    [Fact]
    public void A_new_name_appears_on_the_ship_and_over_old_messages()
    {
        const int cap = 40, warGame = 22005;
        // Leaves a copy of Rex's name in each place that a rename has to reach: fleet news, a
        // market offer, a private message, a ladder, a crew member on loan and a war. The fleet
        // comes first, since the news and the loan refer to it. The war's number is returned to
        // find it again below.
        var war = server.As(rex, ask =>
        {
            Fleets.SetFleet(ask, ask.Player, Fleets.Make(ask, "Night Shift", 0), AllianceMembership.Ensign);
            Fleets.Tell(ask, ask.Fleet, Fleets.News(ask, ask.Player, ActivityType.Joined, "{0} has joined the fleet"));
            Crews.Add(ask, ask.Ship.QVMainCharacters[0].CharacterDesign!);
            Market.List(ask, ask.Player, new QVResourceGroup(CurrencyType.Item, 1, cap),
                new QVResourceGroup(CurrencyType.Mineral, 5), ask.Now);
            Messages.SayTo(ask, juno.Id, Messages.Line(ask, ask.Player, MessageType.Private, "Hello"));
            var game = Designs.Find<ChallengeDesign>(warGame)!;
            Ladders.Keep(ask, game, Ladders.EntryOf(ask, game));
            Lend(ask, ask.Of(juno.Id));
            return BeginWar(ask);
        });
        Assert.Equal($"Rex (player {rex.Id}) is now called Otter.", Say("rename", "Rex", "Otter"));
        // In order: the player, the ship, the sender of the private message to Juno, and the first
        // name put into the fleet's news.
        Assert.Equal(("Otter", "Otter", "Otter", "Otter"), server.As(juno, ask => (ask.Of(rex.Id).Player.Name,
            ask.Of(rex.Id).Ship.ShipName, ask.World.All<QVMessage>(juno.Id).Last().UserName,
            ask.World.All<QVMessage>(World.OfFleet(ask.Of(rex.Id).Player.AllianceId)).Last().Names.First())));
        // Whoever looks at the ship gets all of it.
        foreach (var (path, field, id) in ((string, string, int)[])
        [
            ("/ShipService/InspectShip2", "userId", rex.Id), ("/ShipService/GetShipByUserId", "userId", juno.Id),
            ("/ChallengeService/ListChallengeLadder", "challengeDesignId", warGame)
        ])
        {
            // Juno's own ship is among the three because the crew member lent to her carries its
            // owner's name.
            var seen = juno.Ask(path, (field, id)).Text;
            Assert.Contains("Otter", seen, StringComparison.Ordinal);
            Assert.DoesNotContain("Rex", seen, StringComparison.Ordinal);
        }
        // "is var" matches even null and only gives the result a name within the expression. A
        // missing fighter therefore fails the test by an exception, and not by reaching default.
        Assert.Equal(("Otter", "Otter"), server.As(juno, ask => ask.World.Find<Engagement>(World.Shared, war)!
            .GetEngagementGroupUserByUserId(rex.Id) is var fighter
                ? (fighter!.EngagementGroupUserName, fighter.User!.Name)
                : default));
        Assert.Contains("SellerShipName=\"Otter\"", juno.Ask("/MarketService/ListSalesByItemDesignId",
            ("itemDesignId", cap), ("saleStatus", SaleStatus.Listed), ("from", 0), ("to", 5)).Text,
            StringComparison.Ordinal);
        // The old name is free, and a name that is taken stays with whoever has it.
        Assert.Equal("", juno.Ask("/UserService/SetStarshipName2", ("starshipName", "Rex")).Message);
        // Juno holds the name Rex by now, and "rex" collides with it: case doesn't make a name
        // different. The answer repeats the name as it was typed.
        Assert.Equal("The name rex is taken.", Say("rename", "Otter", "rex"));
        // One character and 21 characters, each just outside the permitted range of 2 to 20.
        foreach (var name in (string[])["X", new('x', 21)])
            Assert.Equal("A name must have 2 to 20 characters.", Say("rename", "Otter", name));
    }

    /// <summary>
    /// Makes a loan by hand: a copy of the lender's first crew member goes to the borrower's ship
    /// with the lender's name on it. The copy is saved before the loan is made, which takes its
    /// CharacterId. The lender must already be in a fleet and have a crew.
    /// </summary>
    private static void Lend(Ask lender, Ask borrower)
    {
        var guest = new QVMainCharacter { ShipId = borrower.Ship.ShipId, OwnerUsername = lender.Player.Name };
        borrower.Save(guest);
        Loans.Keep(lender, new Loan
        {
            LoanId = lender.Ship.QVMainCharacters[0].CharacterId, FleetId = lender.Player.AllianceId,
            LenderId = lender.PlayerId, BorrowerId = borrower.PlayerId, CopyId = guest.CharacterId,
            EndDate = lender.Now + Loans.Day, ReturnDate = lender.Now + Loans.Day
        });
    }

    /// <summary>A fleet's war in which the player fights, as the map shows it.</summary>
    private static int BeginWar(Ask ask)
    {
        var war = new Engagement
        {
            AttackingEngagementGroup = new EngagementGroup
            {
                EngagementGroupUsers =
                [
                    new EngagementGroupUser
                    {
                        // The name is held twice, here and in the nested user, and the rename test
                        // checks both.
                        UserId = ask.PlayerId, EngagementGroupUserName = ask.Player.Name,
                        User = new QVUser { Id = ask.PlayerId, Name = ask.Player.Name }
                    }
                ]
            }
        };
        // The war is saved before its marker on the map, which refers to it by EngagementId. Both
        // belong to World.Shared and not to a player.
        ask.World.Save(World.Shared, war);
        ask.World.Save(World.Shared, new QVSystemMarker { EngagementId = war.EngagementId });
        return war.EngagementId;
    }

    [Fact]
    public void Staff_can_be_appointed_and_dismissed()
    {
        Say("type", "Juno", "moderator");
        Assert.Equal(UserType.UserTypeModerator, juno.Ask("/UserService/GetCurrentUser").User.UserType);
        // A purchase decides what "Player" turns into. With a date here the dismissed moderator
        // becomes UserTypePaying, whereas Rex, who has bought nothing in the test of bans, is
        // Verified.
        server.As(juno, static ask =>
        {
            ask.Player.LastPurchaseDate = ask.Now;
            ask.Save(ask.Player);
            return 0;
        });
        Assert.Equal($"Juno (player {juno.Id}) is now of type Player.", Say("type", "Juno", "Player"));
        Assert.Equal(UserType.UserTypePaying, juno.Ask("/UserService/GetCurrentUser").User.UserType);
    }

    [Fact]
    public void A_fleet_can_be_given_another_leader()
    {
        // Tried before there is a fleet, as the command appoints a leader only within the fleet
        // that the player is in.
        Assert.Equal($"Juno (player {juno.Id}) isn't in a fleet.", Say("lead", "Juno"));
        server.As(rex, ask =>
        {
            var fleet = Fleets.Make(ask, "Night Shift", 0);
            Fleets.SetFleet(ask, ask.Player, fleet, AllianceMembership.FleetAdmiral);
            Fleets.SetFleet(ask, ask.Of(juno.Id).Player, fleet, AllianceMembership.Ensign);
            return 0;
        });
        Assert.Equal($"Juno (player {juno.Id}) now leads Night Shift.", Say("lead", "Juno"));
        // The two ranks change together: the former admiral steps down to ViceAdmiral, so the
        // fleet doesn't end up with two admirals.
        Assert.Equal((AllianceMembership.ViceAdmiral, AllianceMembership.FleetAdmiral), server.As(rex, ask =>
            (ask.Player.AllianceMembership, ask.Of(juno.Id).Player.AllianceMembership)));
        // Both were away, and read it later.
        foreach (var player in new[] { rex, juno })
            Assert.Contains("moted to", server.As(player, static ask =>
                ask.World.All<QVMessage>(ask.PlayerId).Last().MessageString), StringComparison.Ordinal);
        Assert.Equal($"Juno (player {juno.Id}) already leads Night Shift.", Say("lead", "Juno"));
        var fleet = server.As(rex, static ask =>
        {
            // Has to run before the search, because First throws if none of the captains' fleets
            // exists. Rex then joins one as an ordinary member, and the command must still refuse
            // to make him its leader.
            CaptainFleets.RenewWeekly(ask);
            var fleet = ask.World.Every<QVAlliance>().First(fleet => CaptainFleets.Has(ask, fleet));
            Fleets.SetFleet(ask, ask.Player, fleet, AllianceMembership.Ensign);
            return fleet.AllianceName;
        });
        Assert.Equal($"{fleet} is a fleet of the world's own captains.", Say("lead", "Rex"));
    }

    /// <summary>
    /// Players who never registered also come back this way from another device. A device that has stolen the account
    /// stays out, and can't register it in the moment between the password and the login.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_operators_password_opens_the_account_once(bool isRegistered)
    {
        // A registered account is also switched to logging in by refresh token. An unregistered
        // one goes through the same steps from here on.
        if (isRegistered) Protect(Register("first secret"));
        var found = Credentials.Match(Say("password", "Juno"));
        var (address, password) = (found.Groups[1].Value, found.Groups[2].Value);
        // Only a registered account is opened with its own address. For the other the answer names
        // a different one, which the new device has to use as it stands.
        Assert.Equal(isRegistered, address == "juno@example.org");
        Assert.DoesNotContain(password, server.Log);

        var (id, other) = (juno.Id, server.Player("new-device-of-juno"));
        // A wrong guess doesn't use up the password: the right one is accepted straight
        // afterwards.
        Assert.Contains("wrong", PlayerTests.Authorize(other, address, "a guess").Message, StringComparison.Ordinal);
        var refreshToken = PlayerTests.Authorize(other, address, password)["refreshToken"]!;
        // Juno's old device plays the thief. It is shut out as soon as the password is accepted,
        // before the new device has logged in, so there is no gap in which it could register the
        // account for itself.
        Assert.Equal("Please log in again.", PlayerTests.Register(juno, "thief@example.org", "a secret").Message);
        Assert.Equal(ErrorCode.AuthenticationJWTFailed, juno.LogIn().Code);
        Assert.Equal("", other.LogIn(refreshToken).Message);
        Assert.Equal(id, other.Id);
        // The password has been spent by the first device and lets in no second one, even with the
        // right address.
        Assert.False(LogsIn(server.Player("device-of-a-thief"), address, password));
        Assert.Equal("", PlayerTests.Register(other, "juno@example.org", "second secret").Message);
        // The owner is back in full: the address with the new secret works from yet another
        // device.
        Assert.True(LogsIn(server.Player("third-device-of-juno"), "juno@example.org", "second secret"));
    }

    /// <summary>
    /// The device that it has let in may have lost the answer, and shows it once more. Once the account is registered
    /// again it opens nothing.
    /// </summary>
    [Fact]
    public void An_operators_password_works_again_if_its_answer_was_lost()
    {
        Protect(Register("first secret"));
        var found = Credentials.Match(Say("password", "Juno")).Groups;
        var (id, other) = (juno.Id, server.Player("new-device-of-juno"));
        // LogsIn looks only at the message and drops the refresh token, which plays the lost
        // answer. The plain login after it fails for want of that token.
        Assert.True(LogsIn(other, found[1].Value, found[2].Value));
        Assert.Equal(ErrorCode.AuthenticationJWTFailed, other.LogIn().Code);
        var refreshToken = ShowAgain()["refreshToken"]!;
        Assert.Equal("", other.LogIn(refreshToken).Message);
        Assert.Equal(id, other.Id);
        Assert.Equal("", PlayerTests.Register(other, "juno@example.org", "second secret").Message);
        Assert.Contains("wrong", ShowAgain().Message, StringComparison.Ordinal);

        // Asks with the device's key in place of the address, so the password is repeated by the
        // same device that it let in before.
        TestPlayer.Answer ShowAgain() => other.Ask("/UserService/UserKeyPasswordAuthorize",
            ("deviceKey", other.DeviceKey), ("password", found[2].Value));
    }

    /// <summary>It may be left in a letter for years, and would open the account to whoever finds that.</summary>
    [Theory]
    [InlineData(6, true)]
    [InlineData(8, false)]
    public void An_operators_password_lasts_a_week_whatever_a_thief_does(int days, bool isValid)
    {
        // The password is made first, and then Juno's device, as the thief, registers the account
        // and logs in. Neither may cancel the password or prolong it: after 6 days it still opens
        // the account from Rex's device, after 8 it doesn't.
        var first = Credentials.Match(Say("password", "Juno")).Groups;
        Register("first secret");
        Assert.True(LogsIn(juno, "juno@example.org", "first secret"));
        server.Pass(TimeSpan.FromDays(days));
        Assert.Equal(isValid, LogsIn(rex, first[1].Value, first[2].Value));
    }

    /// <summary>
    /// Gives Juno's account an address and this secret, and returns the refresh token that Protect
    /// needs.
    /// </summary>
    private string Register(string secret) =>
        PlayerTests.Register(juno, "juno@example.org", secret)["refreshToken"]!;

    /// <summary>
    /// Makes the account ask for a refresh token at login, so that the device alone is no longer
    /// enough.
    /// </summary>
    private void Protect(string refreshToken) => Assert.Equal("", juno.Ask("/UserService/SetAuthenticationType",
        ("authenticationType", AuthenticationType.JWT), ("refreshToken", refreshToken)).Message);

    /// <summary>
    /// An empty message means success. The rest of the answer, with its refresh token, is lost, so
    /// a caller that wants to go on to log in must call Authorize itself.
    /// </summary>
    private static bool LogsIn(TestPlayer device, string address, string password) =>
        PlayerTests.Authorize(device, address, password).Message.Length == 0;

    [Fact]
    public void An_impossible_command_is_explained_and_changes_nothing()
    {
        // A starbase and a captain have numbers that can be typed like a player's, so the cases
        // below need a real one of each.
        var (starbase, captain) = server.As(rex, static ask => (Starbases.Make(ask,
            Fleets.Make(ask, "Night Shift", 0), "Harbour").Id, ask.World.Captains.Named("Gant")));
        // A number is never read as a name.
        Assert.Equal("", rex.Ask("/UserService/SetStarshipName2", ("starshipName", "9999")).Message);
        (string[] Word, string Answer)[] cases =
        [
            (["ban", "Nobody"], "Nobody is called Nobody."), (["ban", "9999"], "There is no player 9999."),
            (["ban", $"0{rex.Id}"], $"There is no player 0{rex.Id}."), (["ban", ""], "The player's name is missing."),
            (["ban", $"{starbase}"], $"{starbase} is the starbase of Night Shift, not a player."),
            (["ban", $"{captain}"], $"Gant (player {captain}) is one of the world's own captains."),
            (["ban", "Juno", "life"], "Players can be banned from chat or market, not from life."),
            (["unban", "Juno"], $"Juno (player {juno.Id}) isn't banned."),
            (["type", "Juno", "Queen"],
                "The types are Player, Administrator, Moderator, CommunityManager, SyncUser, Mission."),
        ];
        foreach (var (word, answer) in cases) Assert.Equal(answer, Say(word));
        // Too few or too many words bring the list of commands: ban needs a player and takes at
        // most one more word, lead takes just the player.
        foreach (var word in (string[][])[["ban"], ["lead", "Juno", "Rex"], ["ban", "Juno", "chat", "market"]])
            Assert.StartsWith("The commands are as follows", Say(word), StringComparison.Ordinal);
        Assert.Equal("", juno.Ask("/UserService/GetCurrentUser").Message);
    }

    /// <summary>In older worlds an invisible character made it another name.</summary>
    [Fact]
    public void Players_whose_names_have_always_looked_the_same_are_told_apart_by_their_numbers()
    {
        // Sets the name directly, past the check that would refuse it, and replaces the held key
        // by one that still has the invisible character in it, as an older world would have it.
        server.As(rex, static ask =>
        {
            ask.Player.Name = "Ju\uFE0Fno";
            ask.Save(ask.Player);
            ask.World.ReleaseAll(ask.PlayerId, Keys.Name);
            ask.World.Hold(ask.PlayerId, Keys.Name, "ju\uFE0Fno");
            return 0;
        });
        // The server opens the world again with the two names already in it, as it would an older
        // one.
        server.Restart();
        foreach (var name in (string[])["Juno", "Ju\uFE0Fno"])
            Assert.Equal($"Players {juno.Id} and {rex.Id} are called {name}: give the number instead.",
                Say("ban", name));
        Assert.Equal("", rex.LogIn().Message);
        // Splitting gives one piece more than there are matches: two users make three pieces, less
        // one is 2.
        Assert.Equal(2, rex.Ask("/UserService/SearchUsers", ("searchString", "juno")).Text.Split("<User ").Length - 1);
        Say("rename", $"{juno.Id}", "Otter");
        // Otter was Juno a moment ago and still can't have the name back, because Rex's looks the
        // same. For the same reason "Juno" now finds Rex alone, and he can be banned by it.
        Assert.Equal("The name Juno is taken.", Say("rename", "Otter", "Juno"));
        Assert.Equal($"Ju\uFE0Fno (player {rex.Id}) is banned.", Say("ban", "Juno"));
    }

    /// <summary>Whoever can read the file has power over the players.</summary>
    [Fact]
    public async Task Only_the_servers_own_user_can_send_it_commands()
    {
        // Windows has no such file modes, and asking for them there would throw.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, System.IO.File.GetUnixFileMode(File));
        var address = await System.IO.File.ReadAllTextAsync(File);
        server.Restart();
        // Each start makes a new address, so one that was read earlier is of no use after a
        // restart.
        Assert.NotEqual(address, await System.IO.File.ReadAllTextAsync(File));
        server.End();
        Assert.False(System.IO.File.Exists(File));
        server.Revive();
        // A server that a game has started for itself leaves no such file in its folder.
        using var own = new TestServer(isChild: true);
        Assert.False(System.IO.File.Exists(Path.Combine(own.Folder, Path.GetFileName(File))));
    }

    /// <summary>A killed server leaves its address, where another program may be listening by now.</summary>
    [Fact]
    public async Task Another_program_that_agrees_to_everything_isnt_believed()
    {
        var port = FreePort.Next();
        using var program = new HttpListener();
        program.Prefixes.Add($"http://127.0.0.1:{port}/");
        program.Start();
        // Has to be waiting before the command is given, since Say blocks this thread until it has
        // its answer. It replies to a single call, and even offers the path from the file as its
        // proof.
        var agreeing = Task.Run(async () =>
        {
            var call = await program.GetContextAsync();
            call.Response.Close("""{"Text":"Done.","IsDone":true,"Proof":"/word"}"""u8.ToArray(), willBlock: true);
        });
        // The real server removes the file as it ends, so the false address can be written only
        // afterwards.
        server.End();
        await System.IO.File.WriteAllTextAsync(File, $"http://127.0.0.1:{port}/word");
        Assert.Equal($"Rex (player {rex.Id}) is banned.", Say("ban", "Rex"));
        // Completes only if the program was really asked. Without this the test would also pass if
        // the address had been ignored.
        await agreeing;
        server.Revive();
        // The ban is in the world itself: the revived server knows of it.
        Assert.Equal(ErrorCode.UserAccountBanned, rex.LogIn().Code);
    }

    [Fact]
    public async Task A_mistyped_folder_doesnt_start_a_new_world()
    {
        var folder = server.Folder + "x";
        // Calls GameServer directly, because the helper Say always names the existing folder.
        var failure = await Assert.ThrowsAsync<IOException>(() =>
            GameServer.Say(new ServerOptions { Data = folder, Command = ["ban", "Rex"] }));
        Assert.Equal($"There is no world in {folder}.", failure.Message);
        Assert.False(Directory.Exists(folder));
        // The option takes the word after it as its value wherever it stands. A last "--data" with
        // nothing after it stays a word of the command.
        Assert.Equal(["ban", "Rex", "--data"], ServerOptions.Read(["--data", folder, "ban", "Rex", "--data"]).Command);
    }

    private string Chat() => juno.Ask("/MessageService/ListMessagesForChannelKey", ("channelKey", "public-en")).Text;

    /// <summary>
    /// Revives the server before it returns, so the caller can go on making calls as a player in
    /// either case.
    /// </summary>
    private string Say(bool isRunning, params string[] word)
    {
        if (!isRunning) server.End();
        var answer = Say(word);
        if (!isRunning) server.Revive();
        return answer;
    }

    /// <summary>
    /// A refused command throws ArgumentException, whose message is returned like any other answer
    /// so that tests compare both alike. GetResult rethrows that exception itself, where Wait or
    /// Result would wrap it in an AggregateException and the catch would miss it.
    /// </summary>
    private string Say(params string[] word)
    {
        try
        {
            return GameServer.Say(new ServerOptions { Data = server.Folder, Command = word }).GetAwaiter().GetResult();
        }
        catch (ArgumentException e)
        {
            return e.Message;
        }
    }
}
