using System.Reflection;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class AccountCallTests : IDisposable
{
    private const string Password = "s3cret horse", Token = "5a1f0c9e-0000-4000-8000-1234567890ab";

    private readonly TestGame game = new();
    private readonly WebStub server;
    private string reply = "<Reply />";

    public AccountCallTests()
    {
        server = new WebStub(_ => reply);
        ServerAddress.Current = server.Url;
        Login.AccessToken = Token;
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    private static UserManager Users => UserManager.Instance;

    public static TheoryData<string, Action<Action>> Calls => new()
    {
        { "password=s3cret+horse", static done => Users.LoginExistingAccount("a@b.c", Password, (_, _, _) => done()) },
        {
            "password=s3cret+horse",
            static done => Users.UserKeyPasswordAuthorize(Users.deviceKey, Password, (_, _, _) => done())
        },
        {
            $"\"Password\":\"{Password}\"",
            static done => Users.RegisterAccount("a@b.c", Password, false, (_, _, _) => done())
        },
        {
            "refreshToken=kept", static done => Users.SetAuthenticationTypeOnServer(AuthenticationType.JWT, _ => done())
        },
        { "verificationCode=1%262", static done => Users.ConfirmAccountDeletionCode("1&2", _ => done()) },
        { "authorizationCode=proof", static done => Users.UserGooglePlayAuthorize("proof", "7", (_, _) => done()) },
    };

    [Theory, MemberData(nameof(Calls))]
    public void Secrets_are_sent_in_the_request_body(string sent, Action<Action> call)
    {
        Users.refreshToken = "kept";
        var isDone = false;
        call(() => isDone = true);
        game.Until(() => isDone);
        var asked = server.Calls.Single();
        Assert.Contains(sent, asked.Body);
        foreach (var secret in (string[])["horse", Token, Users.deviceKey, "kept", "proof"])
            Assert.DoesNotContain(secret, asked.Query);
    }

    [Theory]
    [InlineData("new-device-key", true)]
    [InlineData("", false)]
    [InlineData(null, false)]
    public void A_new_device_key_ends_the_login_and_a_missing_one_changes_nothing(string? key, bool isApplied)
    {
        var before = Users.deviceKey;
        (Users.refreshToken, Users.user) = ("kept", new QVUser { Id = 5 });
        reply = key == null ? "<GenerateKey />" : $"""<GenerateKey key="{key}" />""";
        bool? answer = null;
        Users.GenerateNewDeviceKeyFromServer(result => answer = result);
        game.Until(() => answer != null);

        Assert.Equal(isApplied, answer);
        Assert.Equal(isApplied ? (key, before, "", 0, "") : (before, "", "kept", 5, Token),
            (Users.deviceKey, Users.oldDeviceKey, Users.refreshToken, Users.user.Id, Login.AccessToken));
        Assert.Equal(Users.deviceKey, DeviceKeyHelper.GetDeviceKey());
        if (!isApplied) game.ExpectError("empty device key");
    }

    /// <summary>A player who lost the ship to a new key gets it back with the former one.</summary>
    [Fact]
    public void The_first_key_to_the_ship_is_kept_however_many_new_ones_follow()
    {
        var (first, kept) = (Users.deviceKey, Preferences.Credentials);
        var until = Clock.Current.DeviceUtc;
        for (var i = 0; i < 50; i++)
        {
            Assert.True(Users.TryApplyGeneratedDeviceKey(Users.deviceKey, $"key {i}"));
            if (i % 2 == 0) game.Frame(1);
            // The player goes on with another ship for an hour.
            if (i == 40) game.Frame(3600);
        }
        var former = kept.Keys.Where(static name => name.Contains(" until ")).ToList();
        Assert.Equal(first, kept.GetString($"{ServerAddress.Own("userKey")} until {until:s}"));
        Assert.InRange(former.Count, 2, 20);
        Assert.Superset(new HashSet<string> { "key 40", "key 48" },
            former.Select(name => kept.GetString(name)).ToHashSet());
    }

    /// <summary>The player would come back to a new ship at the next start.</summary>
    [Fact]
    public void A_device_key_that_cannot_be_saved_is_not_taken()
    {
        var (before, file) = (Users.deviceKey, Preferences.Credentials.FilePath);
        File.Delete(file);
        Directory.CreateDirectory(file);
        Assert.False(Users.TryApplyGeneratedDeviceKey(before, "new"));
        foreach (var error in (string[])["can't be saved", "can't be saved", "read-back", "failed to persist"])
            game.ExpectError(error);
        Directory.Delete(file);
        Assert.Equal((before, before), (Users.deviceKey, DeviceKeyHelper.GetDeviceKey()));
    }

    [Fact]
    public void Only_a_true_reload_flag_asks_for_a_reload()
    {
        foreach (var (flag, expected) in (ReadOnlySpan<(string, bool)>)[("true", true), ("False", false), ("1", false)])
        {
            reply = $"""<UserNowGGAuthorize RequireReload="{flag}"><AuthorizationCodeResult access_token="x" /></UserNowGGAuthorize>""";
            (bool, QVServerMessage?)? answer = null;
            Users.UserNowGGAuthorize("proof", (reload, failure) => answer = (reload, failure));
            game.Until(() => answer != null);
            Assert.Equal((expected, null), answer);
        }
    }

    /// <summary>
    /// The friend could otherwise log in elsewhere with other people's credentials. The password and the address may
    /// change, the certificate stays.
    /// </summary>
    [Fact]
    public void A_friends_server_gets_credentials_of_its_own()
    {
        var (own, digest) = (DeviceKeyHelper.GetDeviceKey(), new string('A', 32));
        Users.refreshToken = "own";
        var keys = new[] { "https://192.168.1.5:4747/1#" + digest, "https://192.168.1.6:4747/2#"
            + digest, "https://192.168.1.5:4747/1#" + new string('B', 32), server.Url }.Select(line =>
            {
                ServerAddress.Join(line);
                return (Key: DeviceKeyHelper.GetDeviceKey(), Token: Users.refreshToken);
            }).ToList();
        Assert.Equal(3, keys.Distinct().Count());
        Assert.Equal((keys[0], (own, "own")), (keys[1], keys[3]));
        Assert.Equal("", keys[0].Token + keys[2].Token);
    }

    /// <summary>Lost calls are made again at the second address, with the player's login.</summary>
    [Fact]
    public void The_fallback_address_is_used_only_for_its_own_server()
    {
        var addresses = (SessionValue<Dictionary<string, string>>)typeof(Configuration).Assembly
            .GetType("Quorvane.Game.Addresses")!.GetField("All", BindingFlags.Static | BindingFlags.NonPublic)!
            .GetValue(null)!;
        (addresses.Value["Prod"], addresses.Value["ProdRaw"]) = ("https://game.example/", "https://raw.example");
        Assert.Equal(server.Url, Configuration.FallbackServerUrl);
        ServerAddress.Join(ServerAddress.Usual!);
        Assert.Equal("https://raw.example", Configuration.FallbackServerUrl);
    }
}
