using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Addresses of servers and pages, from settings/addresses.json. An empty one stands for the current server.
/// </summary>
internal static class Addresses
{
    private static readonly SessionValue<Dictionary<string, string>> All = new(static () =>
        JsonSerializer.Deserialize<Dictionary<string, string>>(
            File.ReadAllText(Path.Combine(AppFiles.Folder("settings"), "addresses.json")))!);

    /// <summary>
    /// An address by its name. For <c>Prod</c> another server may have been chosen when the game was started.
    /// </summary>
    public static string Of(string name) => name != "Prod" && All.Value.GetValueOrDefault(name) is { Length: > 0 } set
        ? ServerAddress.Safe(set)
        : ServerAddress.Current;

    /// <summary>The address of an asset host, with a slash at its end.</summary>
    public static string Assets(string name) =>
        Of(name).TrimEnd('/') + (All.Value.GetValueOrDefault(name) is { Length: > 0 } ? "/" : "/assets/");

    /// <summary>The address of the push service: a host of its own, or the current server.</summary>
    public static string Push => (Text("Push").Length > 0 ? Of("Push") : Configuration.SSLServerURL).TrimEnd('/');

    /// <summary>
    /// The address of the web site. Some environments have their own, and all others share the production one.
    /// </summary>
    public static string WebSite =>
        Of(Text("WebSite" + Configuration.Server).Length > 0 ? "WebSite" + Configuration.Server : "WebSite");

    public static string Text(string name) => All.Value.GetValueOrDefault(name, "");

    public static bool Has(string url) =>
        url.Length > 0 && (url == ServerAddress.Current || All.Value.ContainsValue(url));
}
