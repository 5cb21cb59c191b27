/*
 * Takes the game from LoadingScene to MainScene under good and bad conditions: cut-off or silent
 * calls, refused logins, odd settings, damaged files, changes of language. A test prepares the
 * server's trouble, the preferences or the static services first, then calls Start and runs frames
 * until a scene or an alert appears. Stops does this for starts that have to end with an alert,
 * and afterwards proves that the game recovers. The server's list of asked paths shows what was
 * loaded, and from where.
 */
using System.Text.RegularExpressions;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Screens.Tests;

public sealed class StartupTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so the server, its list of
    /// calls and the game aren't shared between cases.
    /// </summary>
    private readonly TroubledServer server = new();
    private readonly TestGame game = new();

    public StartupTests()
    {
        ServerAddress.Current = server.Url;
        // Each test waits for its own texts; nobody hears the music.
        Preferences.Current.SetString("LastServerLanguage", "en");
    }

    /// <summary>
    /// Null both when there is no panel and when it is closed, so a test can wait for an alert with
    /// one comparison. Questions in an OptionPanel don't show up here.
    /// </summary>
    private static string? Alert =>
        World.Current.Find<AlertPanel>() is { } panel && panel.IsOpen() ? panel.message.Text : null;
    private static bool IsHome => Scenes.Current.ActiveName == "MainScene";

    [Fact]
    public void A_new_device_downloads_everything_and_the_next_start_needs_no_table_or_picture()
    {
        Start();
        game.Until(static () => IsHome);
        Assert.NotNull(ShipManager.Instance.PlayerShip);
        var player = UserManager.Instance.user.Id;
        Assert.Contains(server.Asked, static path => path.StartsWith("/assets/", StringComparison.Ordinal));

        // The curtain has to be up before it can fall again.
        game.Frames(200);
        // Without this the calls of the first start would still be in the list and fail the last
        // assertion.
        server.Asked.Clear();
        GameController.ReloadGame();
        // MainScene is still active just after the call, so waiting for home alone would succeed
        // at once, before anything was reloaded.
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.Until(static () => IsHome);
        Assert.Equal(player, UserManager.Instance.user.Id);
        Assert.DoesNotContain(server.Asked, static path => path.Contains("Design", StringComparison.Ordinal)
            || path.StartsWith("/assets/", StringComparison.Ordinal));
    }

    /// <summary>Painting changes no table, and a new picture may be as long as the old one.</summary>
    [Fact]
    public void A_repainted_picture_reaches_every_player()
    {
        const string Crew = "sprites/crew.png";
        // The test paints in a copy, because the content folder itself is also read by other
        // tests.
        var content = Directory.CreateTempSubdirectory().FullName;
        foreach (var file in Directory.EnumerateFiles(AppFiles.Folder("content"), "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(content, Path.GetRelativePath(AppFiles.Folder("content"), file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        // The first path is what the server hands out, the second is where the game keeps its
        // download.
        var (painted, seen) =
            (Path.Combine(content, "world", Crew), Path.Combine(AssetFileManager.GetAssetRootPath, Crew));
        game.Close();
        // Each new game is given the closed one before it, so the second round meets the picture
        // that the first has downloaded.
        var before = game;
        Paint("one", hoursAgo: 3);
        foreach (var next in new[] { "two", "six" })
        {
            using var world = new TroubledServer(content: content);
            // Read after the server has started and before the next painting. In the first round
            // the server starts with "one", the file then becomes "two", and the player must still
            // get "one". In the second round it starts with "two", the file becomes "six", and
            // "two" must replace the "one" on the device.
            var original = File.ReadAllBytes(painted);
            // Somebody paints on while others begin to play.
            Paint(next, hoursAgo: next == "two" ? 2 : 1);
            before = new TestGame(before: before);
            ServerAddress.Current = world.Url;
            Preferences.Current.SetString("LastServerLanguage", "en");
            Start();
            before.Until(static () => IsHome);
            before.Close();
            Assert.Equal(original, File.ReadAllBytes(seen));
        }
        Directory.Delete(content, recursive: true);

        // After its end a picture file may hold anything.
        void Paint(string paint, int hoursAgo)
        {
            // Starts from the untouched picture each time, so the letters don't pile up. All three
            // words have three letters, which keeps the length equal and leaves only content and
            // time to tell the files apart.
            File.WriteAllBytes(painted, [
                .. File.ReadAllBytes(Path.Combine(AppFiles.Folder("content"), "world", Crew)),
                .. paint.Select(static letter => (byte)letter)
            ]);
            // The paintings follow within moments of each other; 3, 2 and 1 hours ago gives them
            // clearly different times in the right order.
            File.SetLastWriteTimeUtc(painted, DateTime.UtcNow.AddHours(-hoursAgo));
        }
    }

    /// <summary>When a laptop is opened the game restarts, and calls that were under way fail just then.</summary>
    [Fact]
    public void Alerts_and_questions_during_a_reload_disappear_with_the_old_scene()
    {
        Start();
        game.Until(static () => IsHome);
        game.Frames(200);
        GameController.ReloadGame();
        // One frame lets the reload begin while the old scene is still there, which is the moment
        // the two messages have to fall into.
        game.Frame();
        var followed = 0;
        AlertController.ShowAlert("Oops", "No connection", isError: true, closeAction: () => followed++);
        AlertController.ShowOptionPanel("Oops", "Once more?", () => followed++);
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        Assert.False(AlertController.IsOptionalAlertOpen());
        game.Until(static () => IsHome);
        // Neither the alert's close action nor the question's answer may run when their panels
        // vanish with the scene.
        Assert.Equal(0, followed);
    }

    public static TheoryData<string, string> Settings => new()
    {
        {
            "MaintenanceMessage=\"We are back at noon.\" MaintenanceDate=\"2020-01-01T00:00:00\"",
            "We are back at noon."
        },
        { "MinimumVersion=\"1.3\" RecommendedVersion=\"1.3\"", "This server is older than your game." },
    };

    [Theory, MemberData(nameof(Settings))]
    public void The_servers_settings_can_keep_players_out(string attributes, string expected) =>
    Stops(WithSettings(attributes), expected);

    /// <summary>A stranger could hand out any program as the new version.</summary>
    [Fact]
    public void A_server_that_asks_for_a_new_version_never_provides_it()
    {
        // The check runs while the trouble lasts: closing the alert brings a second one that
        // points to where the game came from, and the window must not have opened any page.
        Stops(WithSettings("MinimumVersion=\"99.0\""), "Please update to version 99.0", afterwards: () =>
        {
            AlertController.HideAlert();
            game.Until(static () => Alert?.Contains("where you got the game", StringComparison.Ordinal) == true);
            Assert.Empty(game.Window.Opened);
        });
    }

    [Fact]
    public void A_version_that_cant_be_read_keeps_nobody_out()
    {
        // "two" is no version number, so the minimum is passed over and the start goes on.
        server.Trouble = WithSettings("MinimumVersion=\"two\"");
        Start();
        game.Until(static () => IsHome);
    }

    /// <summary>
    /// All servers share the language, and it is part of the first call's address: no server would accept one this
    /// long.
    /// </summary>
    [Fact]
    public void A_language_that_nobody_speaks_keeps_nobody_out()
    {
        var nonsense = new string('a', 9000);
        Preferences.Current.SetString("LastServerLanguage", nonsense);
        // The login's answer names the same nonsense as the player's language, so neither the
        // device nor the server offers a usable one and the game has to fall back to English.
        server.Trouble = path => path.Contains("DeviceLogin", StringComparison.Ordinal)
            ? new Trouble(text => Regex.Replace(text, "(?<= LanguageKey=\")[^\"]*", nonsense)) : null;
        Start();
        game.Until(static () => IsHome);
        Assert.Equal("en", LocalizationManager.CurrentServerLanguage);
    }

    [Fact]
    public void The_server_sets_switches_but_not_its_address()
    {
        var address = FeatureManager.ApiUrl;
        server.Trouble = WithSettings("RemoteValues=\"ShowLoadingFlare=true|AssetDownloadTimeout=45|UsernameValidationInterval=soon|APIUrl=https://example.org\"");
        Start();
        game.Until(static () => FeatureManager.showLoadingFlare);
        // Only 45 and the flare come from the server. "soon" is no number, so the interval keeps
        // 1.5; the tutorial switch wasn't sent and stays true; the address was sent and is still
        // the old one.
        Assert.Equal((45, 1.5f, true, address), (FeatureManager.assetDownloadTimeout,
            FeatureManager.usernameValidationInterval, FeatureManager.allowSkipTutorial, FeatureManager.ApiUrl));
    }

    [Fact]
    public void If_the_first_call_names_another_server_everything_is_loaded_from_there()
    {
        using var other = new TroubledServer();
        var first = FeatureManager.ApiUrl;
        ServerAddress.Current = other.Url;
        // Names the first server until that one has been asked something, and the other from then
        // on. So exactly one call may reach the first, and the version has to be asked for at the
        // second.
        OutsideServices.RemoteConfig = new Elsewhere(() => server.Asked.Count > 0 ? other.Url : first);
        Start();
        game.Until(static () => IsHome);
        Assert.Single(server.Asked);
        Assert.Contains(other.Asked, static path => path.Contains("GetLatestVersion", StringComparison.Ordinal));
    }

    private sealed class Elsewhere(Func<string> address) : IRemoteConfig
    {
        public string? Get(string key) => key == "APIUrl" ? address() : null;
    }

    [Fact]
    public void A_full_disk_ends_the_game()
    {
        // One byte less than 100 MB, counted as 100 * 1024 * 1024, so this is the largest amount
        // that still has to stop the game.
        Device.FreeSpace = static _ => 100 * 1024 * 1024 - 1;
        Start();
        game.Until(static () => Alert != null);
        Assert.Contains("free up at least 100 MB", Alert);
        Assert.Empty(server.Asked);
        AlertController.HideAlert();
        game.Until(static () => GameController.WantsToQuit);
    }

    /// <summary>Otherwise the login would create a new player, whose ship nobody could reach the next time.</summary>
    [Fact]
    public void A_locked_key_file_ends_the_game()
    {
        var file = Path.Combine(Directory.CreateDirectory(DataFolder.Path).FullName, "credentials.json");
        // FileShare.None makes the game's own attempt to open the file fail for as long as this
        // stream lives, which is until the test ends.
        using var held = new FileStream(file, FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        Start();
        game.Until(static () => Alert != null);
        Assert.Contains(file, Alert);
        Assert.Empty(server.Asked);
        AlertController.HideAlert();
        game.Until(static () => GameController.WantsToQuit);
    }

    [Fact]
    public void A_lost_key_is_reported_before_a_new_ship_begins()
    {
        var file = Path.Combine(Directory.CreateDirectory(DataFolder.Path).FullName, "credentials.json");
        // The file can be opened but holds no key. Unlike with the locked file, closing the alert
        // leads on to a new ship instead of quitting.
        File.WriteAllText(file, "");
        Start();
        game.Until(static () => Alert != null);
        Assert.Contains(file, Alert);
        Assert.Empty(server.Asked);
        AlertController.HideAlert();
        game.Until(static () => IsHome);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_damaged_world_goes_on_from_its_copy_or_ends_the_game(bool goesOn)
    {
        // A failed task plays the server's start. Agreeing to the copy puts a completed one in its
        // place, and only then can the loading go on.
        ServerAddress.Start = Task.FromException(new DamagedWorldException("world.db", "world.db.copy"));
        ServerAddress.GoOnWithCopy = static () => ServerAddress.Start = Task.CompletedTask;
        Start();
        game.Until(static () => AlertController.IsOptionalAlertOpen());
        Assert.Empty(server.Asked);
        game.ExpectError("world.db is damaged");
        // Answer 0 accepts the copy, and -1 declines it and has to end the game.
        World.Current.Find<OptionPanel>()!.HideOptionPanel(goesOn ? 0 : -1);
        game.Until(() => goesOn ? IsHome : GameController.WantsToQuit);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Other_services_hear_of_the_player_only_with_consent(bool agrees)
    {
        var events = new List<string>();
        Reporters.Analytics = new Listener(events);
        Start();
        game.Until(static () => World.Current.Find<ConsentDialogPanel>() != null);
        // Gives an event or a call that wrongly runs ahead of the answer some frames to show
        // itself.
        game.Frames(20);
        Assert.Empty(events);
        Assert.Empty(server.Asked);
        World.Current.Find<ConsentDialogPanel>()!.ConsentConfirmed(agrees);
        game.Until(static () => IsHome);
        // Intersect keeps the order in which the names first occurred, so this checks their
        // sequence too and ignores other events between them.
        Assert.Equal(agrees ? ["start_loading", "user_id", "ShipDesignName"] : [],
            events.Intersect(["start_loading", "user_id", "ShipDesignName"]));
        // Catches events with other names, which the intersection above would drop: without
        // consent the list has to be empty.
        Assert.Equal(agrees, events.Count > 0);
    }

    private sealed class Listener(List<string> events) : IAnalytics
    {
        /// <summary>
        /// Events and properties of the player go into the same list by name alone, so "user_id"
        /// can be looked for next to "start_loading".
        /// </summary>
        public void Event(string name, IReadOnlyDictionary<string, object> parameters) => events.Add(name);
        public void User(string name, string value) => events.Add(name);
    }

    [Fact]
    public void A_banned_player_is_told_whom_to_ask_and_can_log_in_after_the_ban()
    {
        const string address = "rex@example.org";
        UserManager.Instance.user.Email = address; // The ban came while the game was running.
        Stops(static path => path.Contains("DeviceLogin", StringComparison.Ordinal)
            ? new Trouble(static _ =>
                "<UserService><UserLogin errorMessage=\"Banned.\" errorCode=\"444\" /></UserService>")
            : null, "Please contact support via", closes: false, afterwards: static () =>
            {
                AlertController.HideAlert();
                var panel = World.Current.Find<LoginPanel>()!;
                panel.loginEmailTextField.Text = address;
                panel.ConfirmLogin();
                // An empty error text means that the form took the address. The login itself isn't
                // awaited here; Stops reloads the game afterwards.
                Assert.Equal("", panel.loginEmailErrorText.Text);
            });
    }

    /// <summary>
    /// Whatever the code, the server's own message has to reach the player. The way home is a
    /// reload, not the alert's button.
    /// </summary>
    [Theory]
    [InlineData(445, "Too many accounts."), InlineData(1, "Come back later.")]
    public void A_refused_login_says_why(int code, string expected) =>
        Stops(path => path.Contains("DeviceLogin", StringComparison.Ordinal)
            ? new Trouble(_ => $"<UserService><UserLogin errorMessage=\"{expected}\" errorCode=\"{code}\" /></UserService>")
            : null, expected, closes: false);

    /// <summary>
    /// "/" is contained in every path, so that case cuts off the very first call; the others let
    /// the start get as far as the named one.
    /// </summary>
    [Theory]
    [InlineData("/"), InlineData("GetLatestVersion"), InlineData("GetTodayLiveOps"), InlineData("DeviceLogin"),
        InlineData("ListAllStaticDesigns")]
    public void A_call_that_is_cut_off_is_reported(string call) =>
        Stops(path => path.Contains(call, StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null,
            "Please check your internet connection", frame: 0.01);

    [Fact]
    public void The_games_own_server_needs_no_internet()
    {
        // A completed start means that the game runs its own server, so the alert has to speak of
        // that server and not of the internet.
        ServerAddress.Start = Task.CompletedTask;
        Stops(static path => path.Contains("LiveOps", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null,
            "It will start again by itself.", frame: 0.01);
    }

    /// <summary>Opening a laptop brings no error.</summary>
    [Fact]
    public void The_game_waits_for_a_network_that_is_seconds_late()
    {
        var lost = 0;
        // The counter rises only for version calls, as && stops before it on other paths. It is 0
        // and 1 for the two that are cut off; the third call gets through and leaves it at 3.
        server.Trouble = path => path.Contains("GetLatestVersion", StringComparison.Ordinal) && lost++ < 2
            ? new Trouble(IsCutOff: true)
            : null;
        Start();
        // Waiting for an alert as well ends the test quickly if the game gives up too early;
        // IsHome is then false.
        game.Until(static () => IsHome || Alert != null, frame: 0.01);
        Assert.Equal((true, 3), (IsHome, lost));
    }

    [Fact]
    public void The_game_gives_up_on_a_table_that_never_arrives() =>
        Stops(static path =>
                path.Contains("ListAllStaticDesigns", StringComparison.Ordinal) ? new Trouble(IsSilent: true) : null,
            "Connection has timed out.", frame: 0.5);

    /// <summary>If the tables' bulk download has failed too often, or is switched off.</summary>
    [Fact]
    public void The_players_belongings_are_loaded_list_by_list_if_the_tables_are()
    {
        using var home = new HomeGame();
        // Switches the bulk download off, so the restart has to take the other way. The list is
        // cleared first because the start of HomeGame has already made calls.
        Preferences.Current.SetInt("disableUnionDownload", 1);
        home.Server.Asked.Clear();
        home.Restart();
        home.BothCountTheSame();
        Assert.DoesNotContain(home.Server.Asked,
            static path => path.Contains("ListAllUserData", StringComparison.Ordinal));
        Assert.Contains(home.Server.Asked,
            static path => path.Contains("ListCharacterActionsByShipId", StringComparison.Ordinal));
        Assert.NotEmpty(GalaxyManager.GetAllUserStarSystems());
    }

    /// <summary>
    /// The folder is checked while the pictures are still being cut off, because the recovery at
    /// the end of Stops downloads them again.
    /// </summary>
    [Fact]
    public void Pictures_that_are_cut_off_leave_nothing_behind() =>
        Stops(static path => path.StartsWith("/assets/", StringComparison.Ordinal) ? new Trouble(IsCutOff: true) : null,
            "Failed to download asset file", frame: 0.01, afterwards: () =>
                game.Until(static () => Directory.GetFiles(AssetFileManager.GetAssetRootPath, "*",
                    SearchOption.AllDirectories).Length == 0));

    /// <summary>Nobody has to answer before the game opens.</summary>
    [Fact]
    public void One_lost_picture_is_reported_while_the_game_opens()
    {
        server.Trouble = static path => path.EndsWith("/crew.png", StringComparison.Ordinal)
            ? new Trouble(IsCutOff: true) : null;
        Start();
        game.Until(static () => IsHome, frame: 0.01);
        Assert.Contains("Failed to download asset file", Alert);
    }

    [Fact]
    public void A_wrong_clock_changes_nothing()
    {
        // By this clock the maintenance of 2060 would be a year old. The alert must still call it
        // upcoming, which takes the server's time, and closing it must let the start go on.
        game.Clock.SetDate(new DateTime(2061, 5, 5, 0, 0, 0, DateTimeKind.Utc));
        server.Trouble = WithSettings("MaintenanceMessage=\"Next year.\" MaintenanceDate=\"2060-01-01T00:00:00\"");
        Start();
        game.Until(static () => Alert != null);
        Assert.Contains("beginning in", Alert);
        AlertController.HideAlert();
        game.Until(static () => IsHome);
    }

    [Fact]
    public void The_first_hint_on_a_new_device_speaks_its_language()
    {
        Preferences.Current.SetString("LastServerLanguage", "de");
        // Without pictures the game goes on loading, and the hint has the time to appear.
        server.Trouble = static path => path.EndsWith(".png", StringComparison.Ordinal)
            ? new Trouble(IsSilent: true) : null;
        Start();
        string? hint = null;
        // The hint is kept from inside the wait, since its scene may be gone by the time it is
        // compared.
        game.Until(() =>
            (hint = World.Current.Find<DownloadSceneController>()?.hintText.OrNull()?.Text) is { Length: > 0 });
        // An English one would have a translation.
        Assert.True(LocalizationManager.Instance.IsLoaded);
        Assert.Equal(hint, hint!.Translate());
    }

    [Fact]
    public void A_change_of_language_survives_the_next_login()
    {
        Start();
        game.Until(static () => IsHome);
        game.Frames(200);
        // Creates the panel while the game is still in English and closes it again, so that a
        // hidden panel with old texts is there when the language changes.
        AlertController.ShowEmailCodeVerificationPanel("", "", "", null);
        World.Current.Find<FeatureLockedPanel>()!.ForceClosePanel();
        server.Trouble = static path => path.EndsWith("UpdateUserLanguageKey", StringComparison.Ordinal)
            ? new Trouble(Instead: "<UpdateUserLanguageKey errorMessage='Not today' />")
            : null;
        GameController.ChangeLocalizationLanguage("de");
        game.Until(static () => Alert == "Not today");
        // A refused change must leave both the language and the scene alone; only the server's
        // consent starts the reload.
        Assert.Equal(("en", "MainScene"), (LocalizationManager.CurrentServerLanguage, Scenes.Current.ActiveName));
        AlertController.HideAlert();
        server.Trouble = static _ => null;

        GameController.ChangeLocalizationLanguage("de");
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.Until(static () => IsHome);
        Assert.Equal("de", UserManager.Instance.user.LanguageKey);
        Assert.Equal("de", LocalizationManager.CurrentServerLanguage);
        Assert.Contains(Designs.All<RoomDesign>(), static room => room.RoomName == "Reaktor");
        // The alerts outlive every scene.
        Assert.Equal("Senden", World.Current.Find<FeatureLockedPanel>(includeInactive: true)!
            .submitButton.Object.GetBelow<Label>(includeInactive: true)!.Text);

        // The server has forgotten the login, and with it whose language it was.
        var (login, refusal) = (Login.AccessToken, "");
        // A login the server doesn't know. The real one is put back below, because the next call
        // needs it.
        Login.AccessToken = $"{Guid.Empty}";
        UserManager.Instance.GetCurrentUser((message, _, _) => refusal = message);
        game.Until(() => refusal.Length > 0);
        Assert.Equal("Bitte melde dich neu an.", refusal);
        Login.AccessToken = login;

        // Chosen on another device: the next start has nothing left to begin with in German.
        game.Frames(200);
        // Tells only the server and then reloads, without ChangeLocalizationLanguage. The device
        // therefore still starts in German and learns of English from the login, after which no
        // translations may be left on it.
        UserManager.Instance.UpdateUserLanguageKey("en", static _ => GameController.ReloadGame());
        game.Until(static () => Scenes.Current.ActiveName == "LoadingScene");
        game.Until(static () => IsHome);
        Assert.Equal(("en", false), (LocalizationManager.CurrentServerLanguage, DataFiles.Has("Translations")));
    }

    public void Dispose()
    {
        // The game goes first, so that it doesn't lose its server while it is still running.
        game.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// The start ends with an alert that says what to do; once the trouble is over, its button leads home.
    /// </summary>
    private void Stops(Func<string, Trouble?> trouble, string expected, bool closes = true, double frame = 0.001,
        Action? afterwards = null)
    {
        // The function is used twice: by the server to spoil calls, and below to recognise a
        // spoilt one among those asked. It has to give the same answer each time, so one that
        // counts its calls can't be passed here.
        server.Trouble = trouble;
        Start();
        // Until then the clock has to leave time for the earlier calls.
        game.Until(() =>
        {
            // The server adds to this list while the game runs, so it is locked for the search.
            lock (server.Asked) return server.Asked.Exists(path => trouble(path) != null);
        });
        // Larger frames let the clock run through retries and timeouts faster. They start only
        // now, when the spoilt call is already under way.
        game.Until(static () => Alert != null, frame: frame);
        Assert.Contains(expected, Alert);
        Assert.False(IsHome);
        afterwards?.Invoke();
        // Has to come before the alert is closed, because that starts the loading again and would
        // meet the same trouble.
        server.Trouble = static _ => null;
        if (closes) AlertController.HideAlert();
        else GameController.ReloadGame();
        game.Until(static () => IsHome);
    }

    /// <summary>The server's settings, with these in place of its own.</summary>
    private static Func<string, Trouble?> WithSettings(string attributes)
    {
        // Builds a pattern for the same attributes with any value. MinimumVersion="1.3"
        // RecommendedVersion="1.3" becomes MinimumVersion="[^"]*"| RecommendedVersion="[^"]*", and
        // the space put in front below completes the first alternative. Values are replaced first,
        // so spaces inside a message don't split it.
        var others =
            Regex.Replace(attributes, "=\"[^\"]*\"", "=\"[^\"]*\"").Replace("\" ", "\"| ", StringComparison.Ordinal);
        // The server's own attributes are taken out before the new ones go in, since XML allows no
        // attribute twice in an element.
        return path => path.Contains("GetLatestVersion", StringComparison.Ordinal)
            ? new Trouble(text => Regex.Replace(text, " " + others, "").Replace("<Setting ", $"<Setting {attributes} ",
                    StringComparison.Ordinal))
            : null;
    }

    private static void Start()
    {
        // Only begins the loading; the frames that carry it on are run by the caller. Whatever
        // should affect the first call has to be set before.
        IntroSceneController.IsSkipped = true;
        Scenes.Current.Load("LoadingScene");
    }
}
