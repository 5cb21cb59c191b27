using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where the game server of this session listens, without a slash at the end.</summary>
public static partial class ServerAddress
{
    /// <summary>The name for all servers on this machine that this game hasn't started.</summary>
    private const string Nearby = "localhost";

    [PerSession(Start = "")] public static partial string Current { get; set; }

    /// <summary>Null if the system decides which certificates to trust.</summary>
    [PerSession] public static partial PinnedServer? Pinned { get; private set; }

    /// <summary>The server of a game that was passed on; null if the game starts a server of its own.</summary>
    public static string? Usual => Addresses.Text("Prod") is { Length: > 0 } named ? named : null;

    /// <summary>Whether the game plays there, however it was started.</summary>
    public static bool IsUsual => Current == Usual?.Split('#')[0].TrimEnd('/');

    /// <summary>
    /// The task that starts this game's own server, if any. It ends once the server can answer, and the loading scene
    /// waits for that.
    /// </summary>
    [PerSession] public static partial Task? Start { get; set; }

    /// <summary>Replaces the damaged world with its copy, and restarts that server.</summary>
    [PerSession] public static partial Action? GoOnWithCopy { get; set; }

    /// <summary>
    /// Joins the server at an address, or the one in the line that a friend's game has printed: after its "#" comes the
    /// digest of the certificate.
    /// </summary>
    public static void Join(string line)
    {
        var parts = line.Split('#');
        Current = parts[0].TrimEnd('/');
        Pinned = parts.Length > 1 ? new PinnedServer(new Uri(Current), parts[1]) : null;
    }

    /// <summary>
    /// The name under which something is kept for the server that the game plays on. All but the player's own world get
    /// names of their own: whoever runs one could otherwise use the credentials for the others, and what it sends
    /// counts in no other world.
    /// </summary>
    public static string Own(string name) => Stranger is { } server ? $"{name} of {server}" : name;

    /// <summary>The same for the servers that others have started on this machine, wherever the game plays.</summary>
    internal static string OwnNearby(string name) => $"{name} of {Nearby}";

    /// <summary>Whether the game plays on a server that it hasn't started, even one on this machine.</summary>
    public static bool IsForeign => Stranger != null;

    /// <summary>Whether the server is on another machine, and isn't a friend's.</summary>
    public static bool IsPublic => IsForeign && Pinned == null && Stranger != Nearby;

    /// <summary>
    /// What tells other people's servers apart: a friend's is known by its certificate, wherever it is. Two on one host
    /// are separate, but all those on this machine count as one: a family that starts its own on another port finds its
    /// ships again. Folders are named after it, too, and no system forbids a character that an address needn't escape.
    /// </summary>
    private static string? Stranger
    {
        get
        {
            if (Start != null) return null;
            if (Pinned is { } friend) return friend.Digest.ToUpperInvariant();
            if (!Uri.TryCreate(Safe(Current), UriKind.Absolute, out var address)) return null;
            return address.IsLoopback ? Nearby : Uri.EscapeDataString(string.Create(CultureInfo.InvariantCulture,
                $"{address.IdnHost}:{address.Port}{address.AbsolutePath.TrimEnd('/')}"));
        }
    }

    /// <summary>The address that a call starts with. Only a server on this machine is spoken to in the clear.</summary>
    public static string Base(bool isSecure, bool isFallback) => Safe(Configuration.ServerUrlFor(isSecure, isFallback));

    /// <summary>
    /// Whether the address is on this machine, in its network, or in one that friends have set up between them: no
    /// proxy knows the way there.
    /// </summary>
    public static bool IsNear(Uri address) => address.IsLoopback
        || (IPAddress.TryParse(address.Host, out var ip) && ip.AddressFamily == AddressFamily.InterNetwork
            && ip.GetAddressBytes() is [10, ..] or [172, >= 16 and <= 31, ..] or [192, 168, ..]
                or [100, >= 64 and <= 127, ..]);

    internal static string Safe(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp
        && !address.IsLoopback
            ? "https" + url[Uri.UriSchemeHttp.Length..] : url;
}
