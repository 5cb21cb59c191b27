using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Where the game server of this session listens, without a slash at the end.</summary>
public static partial class ServerAddress
{
    /// <summary>What all servers on this machine are known by that this game hasn't started.</summary>
    private const string Nearby = "localhost";

    [PerSession(Start = "")] public static partial string Current { get; set; }

    /// <summary>None where the system decides which certificates to trust.</summary>
    [PerSession] public static partial PinnedServer? Pinned { get; private set; }

    /// <summary>Where a game plays that was handed on; none where it starts a server of its own.</summary>
    public static string? Usual => Addresses.Text("Prod") is { Length: > 0 } named ? named : null;

    /// <summary>Whether the game plays there, by whatever it was started with.</summary>
    public static bool IsUsual => Current == Usual?.Split('#')[0].TrimEnd('/');

    /// <summary>
    /// The start of a server by this game, if any. It ends once the
    /// server can be asked, and the loading scene waits for that.
    /// </summary>
    [PerSession] public static partial Task? Start { get; set; }

    /// <summary>Puts the world's copy in the place of the damaged one, and starts that server anew.</summary>
    [PerSession] public static partial Action? GoOnWithCopy { get; set; }

    /// <summary>
    /// Plays at an address, or by the line that a friend's game has
    /// printed: behind its "#" stands the digest of the certificate.
    /// </summary>
    public static void Join(string line)
    {
        var parts = line.Split('#');
        Current = parts[0].TrimEnd('/');
        Pinned = parts.Length > 1 ? new PinnedServer(new Uri(Current), parts[1]) : null;
    }

    /// <summary>
    /// The name under which something is kept for the server that is played on. All but the player's own world have it
    /// apart: whoever runs one could log in with the others' credentials elsewhere, and what it sends counts in no
    /// other world.
    /// </summary>
    public static string Own(string name) => Stranger is { } server ? $"{name} of {server}" : name;

    /// <summary>The same for the servers that others have started on this machine, wherever the game plays.</summary>
    internal static string OwnNearby(string name) => $"{name} of {Nearby}";

    /// <summary>Whether the game plays on a server that it hasn't started, be it on this machine.</summary>
    public static bool IsForeign => Stranger != null;

    /// <summary>Whether others run the server on another machine, and no friend.</summary>
    public static bool IsPublic => IsForeign && Pinned == null && Stranger != Nearby;

    /// <summary>
    /// What tells a server of others from the rest: a friend's is known by its certificate, wherever it is. Two below
    /// one host are two, but on this machine all are one: a family starts its own with another port, and finds its
    /// ships again. Folders are named by it, too, and no system forbids a letter that an address needn't escape.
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
    /// Whether the address is on this machine, in its network, or in one that friends have laid between them: no proxy
    /// knows the way there.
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
