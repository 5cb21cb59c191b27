using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Addresses of servers and pages, from settings/addresses.json. An empty one is the server that is played on.</summary>
internal static class Addresses
{
    private static readonly SessionValue<Dictionary<string, string>> All = new(static () =>
        JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(Path.Combine(AppFiles.Folder("settings"), "addresses.json")))!);

    /// <summary>Whoever starts the game may choose another server than <c>Prod</c> names.</summary>
    public static string Of(string name) => name != "Prod" && All.Value.GetValueOrDefault(name) is { Length: > 0 } set ? ServerAddress.Safe(set) : ServerAddress.Current;

    /// <summary>Asset hosts end with a slash.</summary>
    public static string Assets(string name) => Of(name).TrimEnd('/') + (All.Value.GetValueOrDefault(name) is { Length: > 0 } ? "/" : "/assets/");

    /// <summary>The push service: a host of its own, or the server that is played on.</summary>
    public static string Push => (Text("Push").Length > 0 ? Of("Push") : Configuration.SSLServerURL).TrimEnd('/');

    /// <summary>Some environments have a web site of their own; all others share the production one.</summary>
    public static string WebSite => Of(Text("WebSite" + Configuration.Server).Length > 0 ? "WebSite" + Configuration.Server : "WebSite");

    public static string Text(string name) => All.Value.GetValueOrDefault(name, "");

    public static bool Has(string url) => url.Length > 0 && (url == ServerAddress.Current || All.Value.ContainsValue(url));
}
