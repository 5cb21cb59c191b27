using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Quorvane.Game;

namespace Quorvane.Server.Tests;

/// <summary>
/// Makes any call of the server without knowing it: the server names each missing value, and the order of a call's
/// digest is found by trying.
/// </summary>
internal class AnyCall(TestServer server) : IDisposable
{
    private const int MaxTries = 40;
    private const string Date = "clientDateTime", Token = "accessToken", Sum = "checksum", Self = "userId",
        NoMessage = "messageId";

    private static readonly DateTime Time = new(2026, 3, 5, 12, 7, 9, DateTimeKind.Utc);
    private static readonly string[] ChecksumKeys = [Configuration.ChecksumKey, "", Configuration.AchievementSyncKey];

    private static readonly ILookup<string, Type> Enumerations = typeof(QVUser).Assembly.GetTypes()
        .Where(static type => type.IsEnum).ToLookup(static type => type.Name, StringComparer.OrdinalIgnoreCase);

    private readonly HttpClient http = new();
    private readonly Dictionary<string, (string[] Order, string Key)?> digests = [];

    /// <summary>Every action, by its newest path, except those that only tests may call.</summary>
    public static List<string> Paths { get; } =
    [
        .. from type in typeof(ActionList).Assembly.GetTypes()
           where type != typeof(TestActions)
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
           let action = method.GetCustomAttributes<ActionAttribute>().FirstOrDefault()
           where action != null && action.Path != "/TestService/MoveClock"
           orderby action.Path
           select action.Path,
    ];

    /// <summary>Calls with a digest that nobody has found. They end before they begin.</summary>
    public IEnumerable<string> Unreached =>
        digests.Where(static digest => digest.Value == null).Select(static digest => digest.Key);

    /// <summary>Takes over the digests that another one has found.</summary>
    public void Learn(AnyCall other)
    {
        foreach (var (path, digest) in other.digests) digests.TryAdd(path, digest);
    }

    /// <param name="fields">What is known; the rest is added.</param>
    /// <param name="next">The next value to try for a name, until there is none.</param>
    public async Task<string> Make(string path, TestPlayer player, Dictionary<string, string> fields,
        Func<string, string?>? next = null)
    {
        for (var tries = 1; ; tries++)
        {
            var answer = await Send(path, player, fields);
            // If two values were the same, the order that was found may be the wrong one.
            if (IsUnchecked(answer) && (!digests.TryGetValue(path, out var digest) || digest != null)
                && tries < MaxTries)
                answer = await FindDigest(path, player, fields);
            if (tries < MaxTries && Missing(answer) is { } name && next?.Invoke(name) is { } value)
                fields[name] = value;
            else return answer;
        }
    }

    /// <summary>The same call, by whoever makes it.</summary>
    public async Task<string> Send(string path, TestPlayer player, Dictionary<string, string> fields)
    {
        var sent = new Dictionary<string, string>(fields, StringComparer.OrdinalIgnoreCase)
        {
            [Date] = Time.ToString(XmlValues.DateFormat, null), [Token] = player.Token
        };
        sent[Sum] = player.Look(() => digests.GetValueOrDefault(path) is var (order, key)
            ? Digest(player, sent, order, key)
            : $"{SharedManager.GetChecksum(player.Token, Time)}");
        return await Post(path, sent);
    }

    public static bool IsRefused(string answer) => answer.Contains("errorMessage", StringComparison.Ordinal);

    /// <summary>All values of an enumeration; null if there is none of this name.</summary>
    public static string[]? NumbersOf(string enumeration) => Enumerations[enumeration].FirstOrDefault() is { } kind
        ? [.. Enum.GetValuesAsUnderlyingType(kind).Cast<object>().Select(static value => $"{value}")] : null;

    public void Dispose() => http.Dispose();

    protected virtual async Task<string> Post(string path, Dictionary<string, string> sent)
    {
        var answer = await Post(path, new FormUrlEncodedContent(sent));
        return answer.Contains("The request can't be read", StringComparison.Ordinal)
            ? await Post(path, new StringContent(JsonSerializer.Serialize(sent), Encoding.UTF8, "application/json"))
            : answer;
    }

    /// <summary>Finds a call's digest by making the call. Returns the first answer that accepts it.</summary>
    private async Task<string> FindDigest(string path, TestPlayer player, Dictionary<string, string> fields)
    {
        digests[path] = null;
        var asked = new Dictionary<string, string>();
        string answer;
        while (Missing(answer = await Send(path, player, asked)) is { } name && fields.TryGetValue(name, out var value))
            asked[name] = value;
        foreach (var order in Placed([.. asked.Keys]).Concat(Orders([.. asked.Keys, Date, Token], 5))
            .Concat(Orders([.. fields.Keys, Date, Token, Self, NoMessage], 4)))
        {
            foreach (var key in ChecksumKeys)
            {
                digests[path] = (order, key);
                answer = await Send(path, player, fields);
                if (!IsUnchecked(answer)) return answer;
            }
        }
        digests[path] = null;
        return answer;
    }

    private static string Digest(TestPlayer player, Dictionary<string, string> sent, string[] order, string key)
    {
        return (string.Concat(order.Select(Part)) + key).OskwellEncryptString();

        // In the digest, a missing value has its default, and an enumeration its name.
        string Part(string name) =>
            !sent.TryGetValue(name, out var value) ? name switch { Self => $"{player.Id}", NoMessage => "0", _ => "" }
            : Enumerations[name].FirstOrDefault() is { } kind && Enum.TryParse(kind, value, out var member)
                ? $"{member}"
            : value;
    }

    /// <summary>
    /// Most often the values are in the order in which they are asked for, with the date somewhere among them, and
    /// often the login.
    /// </summary>
    private static IEnumerable<string[]> Placed(string[] asked)
    {
        for (var token = -1; token <= asked.Length; token++)
        {
            string[] order = token < 0 ? asked : [.. asked[..token], Token, .. asked[token..]];
            for (var date = 0; date <= order.Length; date++) yield return [.. order[..date], Date, .. order[date..]];
        }
    }

    private static IEnumerable<string[]> Orders(string[] names, int maxLength)
    {
        if (maxLength == 0) yield break;
        foreach (var first in names)
        {
            yield return [first];
            foreach (var order in Orders([.. names.Where(name => name != first)], maxLength - 1))
                yield return [first, .. order];
        }
    }

    private static string? Missing(string answer) =>
        Regex.Match(answer, "The value of (\\w+) is missing") is { Success: true } match ? match.Groups[1].Value : null;

    private static bool IsUnchecked(string answer) =>
        answer.Contains("The checksum is wrong", StringComparison.Ordinal);

    private async Task<string> Post(string path, HttpContent body) =>
        await (await http.PostAsync(server.Url + path, body)).Content.ReadAsStringAsync();
}
