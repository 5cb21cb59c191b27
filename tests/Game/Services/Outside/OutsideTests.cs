using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Game.Tests;

public sealed class OutsideTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly WebStub server;
    private WebAnswer answer = "<Reply errorMessage=\"No.\" />";

    public OutsideTests()
    {
        server = new WebStub(_ => answer);
        ServerAddress.Current = server.Url;
    }

    public void Dispose()
    {
        server.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData("""{"name":"Ilse","groupName":"Pilots","codes":[{"code":"A","isPrimary":true}],"other":1}""", 200,
        true)]
    [InlineData("", 404, false), InlineData("", 500, false), InlineData("<html>", 200, false)]
    public void Creators_are_looked_up_by_their_code(string reply, int status, bool isKnown)
    {
        answer = new WebAnswer(reply, status);
        CreatorManager.Instance.InitializeSDK();
        bool? found = null;
        CreatorManager.Instance.GetCreatorByCreatorCode("a/b?c", known => found = known);
        game.Until(() => found != null);
        Assert.Equal((isKnown, "", "GET"), (found, server.Calls.Single().Query, server.Calls.Single().Method));
        Assert.StartsWith("/v1/manage/members/a", server.Calls.Single().Path);

        CreatorManager.Instance.GetCreatorByCreatorCode("", known => found = known);
        Assert.Equal((false, 1), (found, server.Calls.Count));
    }

    [Theory]
    [InlineData("qvs://cloudstore_entitlement?id=a%26b&userId=7", "a%26b")]
    [InlineData("qvs://cloudstore_entitlement?id=5", "5")]
    [InlineData("qvs://cloudstore_entitlement", null), InlineData("qvs://cloudstore_entitlement?5", null),
        InlineData("qvs://news?id=5", null), InlineData("news", null)]
    public void Only_links_from_the_store_claim_a_purchase_and_only_their_id_is_used(string link, string? claimed)
    {
        // Delayed, since showing the answer needs the game's screens.
        answer = new WebAnswer("<ClaimCloudStorePurchase />", After: TimeSpan.FromMinutes(1));
        var manager = DeepLinkManager.Instance;
        Assert.Equal("[none]", manager.deeplinkURL);
        OutsideServices.Links.Opened.Raise(link);
        Assert.Equal((link, false), (manager.deeplinkURL, manager.checkDeepLink));
        if (claimed == null)
        {
            game.Frames(5);
            Assert.Empty(server.Calls);
            return;
        }
        game.Until(() => server.Calls.Count > 0);
        Assert.StartsWith($"?entitlementId={claimed}&clientDateTime=", server.Calls.Single().Query);
    }

    [Fact]
    public void A_social_network_login_is_reported_once_and_its_token_is_never_logged()
    {
        var network = new Network();
        OutsideServices.SocialNetwork = network;
        Login.AccessToken = "login";
        var lines = new List<string>();
        Log.Current.Add(line => lines.Add(line.Text));
        var calls = "";
        FacebookManager.Instance.LoginToFacebook(() => calls += "first");
        FacebookManager.Instance.LoginToFacebook(() => calls += "second");
        network.Login = new SocialLogin("77", "the-secret", new DateTime(2026, 5, 1), ["email"]);
        FacebookManager.Instance.LoginToFacebook(() => calls += "third");
        FacebookManager.Instance.LoginToFacebook(() => calls += "fourth");
        Assert.Equal(("third", "the-secret"), (calls, UserManager.Instance.user.FacebookToken));
        Assert.Contains("77", lines);
        Assert.DoesNotContain(lines, line => line.Contains("the-secret", StringComparison.Ordinal));
    }

    private sealed class Network : ISocialNetwork
    {
        public SocialLogin? Login { get; set; }
        public bool IsInitialized => true;
        public bool IsLoggedIn { get; private set; }
        public void Initialize(Action done, Action<bool> visibility) => done();
        public void ActivateApp() { }
        public void RetrieveLoginStatus(Action<string?, string?> done) => done(null, null);
        public void LogOut() => IsLoggedIn = false;

        public void LogIn(IReadOnlyList<string> permissions, Action<SocialLogin?> done)
        {
            IsLoggedIn = Login != null;
            done(Login);
        }
    }
}
