using System.Runtime.CompilerServices;
using Quorvane.Game;
using Quorvane.Kit;

namespace Quorvane.Server.Tests;

/// <summary>A game of its own that talks to the server through the client's calls.</summary>
internal sealed class TestPlayer : IDisposable
{
    private readonly TestGame game = new();

    public TestPlayer(string url, string deviceKey)
    {
        DeviceKey = deviceKey;
        ServerAddress.Join(url);
    }

    public string DeviceKey { get; set; }
    public int Id { get; private set; }
    public string Token { get; private set; } = "";

    /// <summary>What came back; the message is empty on success.</summary>
    public sealed record Answer(string Message, ErrorCode Code, string Text)
    {
        public QVUser User => Record<QVUser>("User");
        public QVShip Ship => Record<QVShip>("Ship");

        public T Record<T>(string element) where T : QVObject
        {
            Assert.Equal("", Message);
            using var reader = XmlReading.Open(Text);
            while (reader.LocalName != element) Assert.True(reader.Read(), $"No {element} in {Text}");
            return QVObject.Read<T>(reader);
        }

        public string? this[string attribute] => System.Xml.Linq.XElement.Parse(Text).Attribute(attribute)?.Value;
    }

    public TestPlayer LoggedIn()
    {
        var answer = LogIn();
        Assert.Equal("", answer.Message);
        return this;
    }

    /// <param name="aboard">As the fleet's starbase.</param>
    public Answer LogIn(string refreshToken = "", bool aboard = false)
    {
        var time = new DateTime(2026, 3, 5, 14, 7, 9, DateTimeKind.Utc);
        var answer = Ask("/UserService/DeviceLogin17", call => call.Json(new DeviceLoginRequestApi
        {
            DeviceKey = DeviceKey, ClientDateTime = time, DeviceType = DeviceType.DeviceTypeGeneric,
            RefreshToken = refreshToken, LanguageKey = "en", Signal = aboard,
            Checksum = (DeviceKey + "2026-03-05T14:07:09" + DeviceType.DeviceTypeGeneric
                + Configuration.ChecksumKey).OskwellEncryptString(),
        }));
        // The message is the account's address, and may be empty.
        if (answer.Message.Length > 0 || answer.Code != ErrorCode.NoError) return answer;
        Id = answer.User.Id;
        var login = System.Xml.Linq.XElement.Parse(answer.Text).Element("UserLogin")!;
        using (game.Session.Use()) Login.AccessToken = Token = login.Attribute("accessToken")!.Value;
        return answer;
    }

    public Answer Ask(string path, params (string Name, object Value)[] fields) => Ask(path, call =>
    {
        foreach (var (name, value) in fields) call.With(name, value);
        return call.Post().Token();
    });

    public Answer Ask(string path, Func<ServerCall, ServerCall> declare)
    {
        using var scope = game.Session.Use();
        Answer? answer = null;
        var text = "";
        declare(Caller.Instance.To(path)).ReadText(
            path.Contains("SpeedUpShipHpFree", StringComparison.Ordinal) ? "SpeedUpShipHp" : ActionList.RootOf(path),
            reply => text = reply)
            .Send((message, _, code) => answer = new Answer(message, code, text));
        game.Until(() => answer != null);
        return answer!;
    }

    /// <summary>Lets the game itself do something, and waits until it calls back.</summary>
    public T Play<T>(Action<Action<T>> act)
    {
        using var scope = game.Session.Use();
        (bool IsThere, T Value) answer = default;
        act(value => answer = (true, value));
        game.Until(() => answer.IsThere);
        return answer.Value;
    }

    /// <summary>Looks at what the game knows.</summary>
    public T Look<T>(Func<T> look)
    {
        using var scope = game.Session.Use();
        return look();
    }

    /// <summary>Lets the game run by itself.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        using var scope = game.Session.Use();
        game.Until(condition, frame: 0.005, awaited: awaited);
    }

    public void ExpectError(string text) => game.ExpectError(text);

    public bool KnowsCreator(string code)
    {
        using var scope = game.Session.Use();
        bool? known = null;
        CreatorManager.Instance.InitializeSDK();
        CreatorManager.Instance.GetCreatorByCreatorCode(code, found => known = found);
        game.Until(() => known != null);
        return known!.Value;
    }

    public void Dispose()
    {
        using var scope = game.Session.Use();
        game.Dispose();
    }

    internal sealed class Caller : SingletonManager<Caller>
    {
        public ServerCall To(string path) => Call(path);
    }
}
