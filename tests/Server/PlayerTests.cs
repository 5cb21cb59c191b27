using Quorvane.Game;

namespace Quorvane.Server.Tests;

public sealed class PlayerTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_device_finds_its_player_again_and_an_old_login_ends()
    {
        var player = server.Player("device-of-one");
        var (id, old) = (player.Id, player.Token);
        player.LoggedIn();
        Assert.Equal(id, player.Id);
        Assert.Contains("errorMessage", server.Get("/UserService/GetCurrentUser?accessToken=" + old));
        Assert.Equal(id, player.Ask("/UserService/GetCurrentUser").User.Id);
        Assert.NotEqual(id, server.Player("device-of-two").Id);
    }

    /// <summary>Where no mail is sent, addresses can't be verified; earlier versions asked players to do so.</summary>
    [Fact]
    public void If_the_server_sends_no_mail_a_registered_address_counts_as_verified()
    {
        var player = server.Player("device-of-one");
        server.As(player, static ask =>
        {
            (ask.Player.Email, ask.Player.EmailStatus) = ("ada@example.org", EmailVerificationStatus.IsEmailValid);
            ask.Save(ask.Player);
            return 0;
        });
        Assert.True(player.LogIn().User.IsVerifiedAccount);
    }

    [Fact]
    public void A_restart_loses_nothing()
    {
        var player = server.Player("device-of-one");
        Assert.Equal("", player.Ask("/UserService/SetStarshipName2", ("starshipName", "Anna & <Bo>")).Message);
        server.Restart();
        var user = player.Ask("/UserService/GetCurrentUser").User;
        Assert.Equal((player.Id, "Anna & <Bo>"), (user.Id, user.Name));
        Assert.True(server.Player("device-of-two").Id > player.Id);
    }

    [Theory]
    [InlineData("1.0")]
    [InlineData("")] // Older worlds haven't noted any.
    public void When_the_server_asks_for_a_newer_game_all_log_in_again_and_old_battles_have_no_replay(string version)
    {
        var player = server.Player("device-of-one");
        server.As(player, ask =>
        {
            ask.World.ReleaseAll(World.Shared, Keys.Version);
            if (version.Length > 0) ask.World.Hold(World.Shared, Keys.Version, version);
            return ask.Now;
        });
        Assert.Equal(default, ReplaysSince());
        server.Restart();
        Assert.Equal("Please log in again.", player.Ask("/UserService/GetCurrentUser").Message);
        player = player.LoggedIn();
        Assert.Equal("", player.Ask("/UserService/GetCurrentUser").Message);

        var since = ReplaysSince();
        Assert.InRange(since, TestServer.Noon, TestServer.Noon.AddMinutes(5));
        server.Restart();
        Assert.Equal(since, ReplaysSince());

        DateTime ReplaysSince() => server.As(player, static ask => ask.World.Designs.Settings.ReplayAvailableDate);
    }

    [Fact]
    public void A_name_has_one_holder()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        Assert.Equal("Anna", one.Ask("/UserService/SetStarshipName2", ("starshipName", " Anna ")).User.Name);
        Assert.Contains("taken", two.Ask("/UserService/SetStarshipName2", ("starshipName", "ANNA")).Message);
        Assert.Equal("", one.Ask("/UserService/SetStarshipName2", ("starshipName", "Berta")).Message);
        Assert.Equal("", two.Ask("/UserService/SetStarshipName2", ("starshipName", "ANNA")).Message);
        Assert.Equal(two.Id, one.Ask("/UserService/SearchUsers", ("searchString", "ann")).User.Id);
        // Anybody can type what is no letter.
        Assert.Equal("Please enter more of the name.",
            one.Ask("/UserService/SearchUsers", ("searchString", "an\uFFFE")).Message);
        Assert.Equal("", one.Ask("/AllianceService/SearchAlliances", ("name", "an\uFFFE")).Message);
    }

    /// <summary>Games draw nothing for such a character: the operator would ban the wrong one.</summary>
    [Theory]
    [InlineData("\uFE00")]
    [InlineData("\uFE0F")]
    [InlineData("\u180B")]
    [InlineData("\U000E0100")]
    public void Names_that_look_the_same_have_one_holder(string unseen)
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        Assert.Equal("", Rename(one, "Anna" + unseen));
        foreach (var same in (string[])["Anna", $"An{unseen}na", $"Anna {unseen}"])
            Assert.Equal("This name is taken.", Rename(two, same));
        Assert.Equal("A name must have 2 to 20 characters.", Rename(two, "A" + unseen));
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_player_who_leaves_before_choosing_a_ship_gives_up_the_name_too(bool hasShip, bool isRegistered,
        bool isFree)
    {
        var (anna, otto) = (server.Player("device-of-anna"), server.Player("device-of-all"));
        Register(anna, "anna@example.org", "correct horse");
        Assert.Equal("", otto.Ask("/UserService/SetStarshipName2", ("starshipName", "Otto")).Message);
        if (hasShip) otto.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        if (isRegistered) Register(otto, "otto@example.org", "correct horse");
        Assert.Equal("", Authorize(otto, "anna@example.org", "correct horse").Message);
        Assert.Equal(anna.Id, otto.LoggedIn().Id);
        Assert.Equal(isFree, otto.Ask("/UserService/SetStarshipName2", ("starshipName", "Otto")).Message.Length == 0);
    }

    /// <summary>
    /// Any program can log in with new devices all day. Banned players are kept, and so is the staff.
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("ship", true)]
    [InlineData("password", true)]
    [InlineData("type", true)]
    [InlineData("login", true)]
    public void A_player_who_never_begins_is_forgotten(string what, bool stays)
    {
        var (player, other) = (server.Player("device-of-one"), server.Captain("device-of-two"));
        if (what == "ship")
            player.Ask("/ShipService/ChooseShip2", ("genderType", 1), ("raceType", 1), ("shipDesignId", 1));
        if (what == "password") Register(player, "anna@example.org", "correct horse");
        server.As(player, ask =>
        {
            if (what == "type") ask.Player.UserType = UserType.Banned;
            ask.Save(ask.Player);
            return 0;
        });
        server.Pass(TimeSpan.FromDays(2));
        if (what == "login") player.LogIn();
        server.Pass(TimeSpan.FromDays(2));
        other.Until(() => server.As(other, static ask => ask.World.NextReminder(ask.Now, canWait: true) == null));
        Assert.Equal(stays, server.As(other, ask => ask.World.User(player.Id) != null));
    }

    [Fact]
    public void Holding_all_similar_names_doesnt_hold_anybody_up()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        server.As(one, ask =>
        {
            ask.World.Hold(one.Id, Keys.Name, "zed");
            for (var number = 1; number < 10_000; number++) ask.World.Hold(one.Id, Keys.Name, $"zed{number}");
            return 0;
        });
        var refused = server.Get($"/UserService/SetStarshipName2?starshipName=Zed&accessToken={two.Token}");
        var suggested = System.Xml.Linq.XElement.Parse(refused).Attribute("suggestedName")!.Value;
        Assert.Equal(suggested, two.Ask("/UserService/SetStarshipName2", ("starshipName", suggested)).User.Name);
    }

    [Theory]
    [InlineData(UserStatus.MutePublicChat, true)]
    [InlineData(UserStatus.ManuallyBannedFromChat, false)]
    [InlineData(UserStatus.BannedFromMarket, false)]
    [InlineData(UserStatus.MutePublicChat | UserStatus.BannedFromMarket, false)]
    public void Players_can_change_only_their_own_switches(UserStatus status, bool isAllowed)
    {
        var player = server.Player("device-of-one");
        Assert.Equal(isAllowed, player.Ask("/UserService/AddStatus",
            call => call.With("userStatus", (int)status).CheckedByLogin().Token()).Message.Length == 0);
        Assert.Equal(isAllowed, player.Ask("/UserService/GetCurrentUser").User.UserHasStatus(status));
    }

    [Fact]
    public void Registered_players_log_in_elsewhere_and_no_secret_is_kept_or_logged()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        // As short as one may be.
        const string email = "anna@example.org", password = "h~rse";
        TestPlayer.Answer Register(string wish) => PlayerTests.Register(one, email, wish);
        foreach (var wish in (string[])[password[1..], new('x', 201)])
            Assert.Equal("A password must have 5 to 200 characters.", Register(wish).Message);
        Assert.Equal(email, Register(password).User.Email);
        // The answer was lost, and "Register" is pressed again.
        Assert.Equal(email, Register(password).User.Email);
        Assert.Contains("wrong", Register("wrong horse").Message);

        TestPlayer.Answer Authorize(string guess) => PlayerTests.Authorize(two, email, guess);
        Assert.Contains("wrong", Authorize("wrong horse").Message);
        var refreshToken = Authorize(password)["refreshToken"]!;
        Assert.Equal(one.Id, two.LoggedIn().Id);

        // Only a device that knows the password gets in once the account is protected. An old one can't do that: the
        // owner may have forgotten the password.
        TestPlayer.Answer Protect(string refreshToken) => two.Ask("/UserService/SetAuthenticationType",
            ("authenticationType", AuthenticationType.JWT), ("refreshToken", refreshToken));
        Assert.Equal(ErrorCode.AuthenticationJWTFailed, Protect("").Code);
        Assert.Equal("", Protect(refreshToken).Message);
        Assert.Equal((email, ErrorCode.AuthenticationJWTFailed), (two.LogIn().Message, two.LogIn().Code));
        Assert.Equal("", two.LogIn(refreshToken).Message);

        // This one was the first of the day.
        var own = two.DeviceKey;
        Assert.Equal(19, Enumerable.Range(0, 21).Count(number =>
        {
            two.DeviceKey = $"device-{number:00}";
            return Authorize(password).Message.Length == 0;
        }));
        two.DeviceKey = own;

        for (var i = 0; i < 5; i++) Authorize("guess");
        Assert.Contains("Too many", Authorize(password).Message);
        server.Pass(TimeSpan.FromMinutes(16));
        Assert.Equal("", Authorize(password).Message);

        server.Restart();
        var kept = string.Concat(Directory.GetFiles(server.Folder).Select(ReadShared)) + server.Log;
        Assert.Contains(email, kept);
        foreach (var secret in new[] { password, one.DeviceKey, two.DeviceKey, one.Token, two.Token, refreshToken })
            Assert.DoesNotContain(secret, kept);
        Assert.DoesNotContain(email, server.Log);
    }

    [Fact]
    public void Nobody_learns_who_is_registered_by_trying_addresses()
    {
        var (one, two) = (server.Player("device-of-one"), server.Player("device-of-two"));
        Register(one, "anna@example.org", "correct horse");
        var answers = Enumerable.Range(0, 21)
            .Select(_ => Register(two, "anna@example.org", "a horse").Message).ToList();
        Assert.Equal(20, answers.Count(static answer => answer == "This e-mail address is already in use."));
        Assert.Equal("You have reached today's limit.", answers[^1]);
        Assert.Equal("You have reached today's limit.", Register(two, "free@example.org", "a horse").Message);
        server.Pass(TimeSpan.FromDays(1));
        Assert.Equal("", Register(two, "free@example.org", "a horse").Message);
    }

    private static string Rename(TestPlayer player, string name) =>
        player.Ask("/UserService/SetStarshipName2", ("starshipName", name)).Message;

    internal static TestPlayer.Answer Register(TestPlayer player, string email, string password) =>
        player.Ask("/UserService/RegisterUser4", call =>
            call.Json(new RegisterUserRequestApi
            {
                Email = email, Password = password, DeviceKey = player.DeviceKey, AccessToken = Guid.Parse(player.Token)
            }));

    internal static TestPlayer.Answer Authorize(TestPlayer player, string email, string password) =>
        player.Ask("/UserService/UserEmailPasswordAuthorize4", call => call
            .Checked(player.DeviceKey, email, ServerCall.Time, ServerCall.LoginToken, Configuration.ChecksumKey)
            .Field("deviceKey", player.DeviceKey).Field("email", email).Field("password", password).Token());

    /// <summary>
    /// A player who can write beside the world owns the disk that it is on. That proves nothing where others play in
    /// it, too.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    [InlineData(false, false, false)]
    public void The_owner_of_a_world_can_replace_a_forgotten_password_once(bool isChild, bool hasFriends, bool isOwner)
    {
        using var world = new TestServer(hasFriends, isChild);
        const string email = "anna@example.org";
        var (one, two) = (world.Player("device-of-one"), world.Player("device-of-two"));
        Assert.Equal(email, Register(one, email, "forgotten").User.Email);
        var proof = Path.Combine(world.Folder, "new password");
        Assert.Equal(isOwner, world.Get("/Account/ForgotPassword").Contains(world.Folder));
        Assert.Contains("wrong", Authorize(two, email, "correct horse").Message);

        Directory.CreateDirectory(proof);
        Assert.Contains("wrong", Authorize(two, "annna@example.org", "correct horse").Message);
        if (isOwner) Assert.Contains("5 to 200 characters", Authorize(two, email, "a").Message);
        Assert.Equal(isOwner, Authorize(two, email, "correct horse").Message.Length == 0);
        Assert.Equal(!isOwner, Directory.Exists(proof));
        Assert.Contains("wrong", Authorize(two, email, "another horse").Message);
        Assert.Equal(isOwner ? one.Id : two.Id, two.LoggedIn().Id);

        // The game asks for the password alone where the device is known, and points to the same page.
        Directory.CreateDirectory(proof);
        var answer = one.Ask("/UserService/UserKeyPasswordAuthorize",
            call => call.Field("deviceKey", one.DeviceKey).Field("password", "a third horse"));
        Assert.Equal(isOwner ? "" : "The e-mail address or the password is wrong.", answer.Message);
        Assert.Equal(isOwner, Authorize(two, email, "a third horse").Message.Length == 0);
    }

    [Fact]
    public void An_account_can_be_deleted_only_with_its_code()
    {
        var player = server.Captain("device-of-one");
        TestPlayer.Answer Delete() => player.Ask("/UserService/DeleteAccount", call =>
        {
            var time = SharedManager.CurrentTime();
            return call.With("clientDateTime", time)
                .With("checksum", player.Token[0] + player.Token[1] + player.Token[3] + time.Second * time.Minute)
                .Post().Token();
        });
        server.As(player, static ask =>
        {
            var battle = Fights.Make(ask, ask.World.Captains.Ranked[0], BattleType.PVP);
            Fights.Keep(ask, battle);
            Fights.Log(ask, battle, trophiesLost: 0);
            return true;
        });
        var code = Delete()["code"]!;
        Assert.Contains("wrong", player.Ask("/UserService/ConfirmAccountDeletionCode",
            ("verificationCode", code == "00000" ? "00001" : "00000")).Message);
        Assert.Equal("", player.Ask("/UserService/ConfirmAccountDeletionCode", ("verificationCode", code)).Message);
        var deleted = player.Id;
        Assert.Empty(server.Store.All<string>("select text from records where owner = $0 or kind = 'Battle'", deleted));
        Assert.NotEqual(deleted, player.LoggedIn().Id);
    }

    internal static string ReadShared(string file)
    {
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite),
            System.Text.Encoding.Latin1);
        return reader.ReadToEnd();
    }
}
