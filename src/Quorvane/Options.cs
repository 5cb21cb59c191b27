using System.Globalization;
using Quorvane.Game;
using Quorvane.Server;

namespace Quorvane;

/// <summary>The options that <c>./play</c> was started with.</summary>
internal sealed class Options
{
    public const string Known =
        "The options are --until SCENE, --hand, --template PATH, --picture FILE, --size WxH, --data DIR, --server URL, --friends [PORT], --now DATE and --seed N.";

    /// <summary>Runs until this scene is open and, for a picture, has settled.</summary>
    public string? Until { get; private set; }

    /// <summary>Plays from lines on standard input.</summary>
    public bool IsByHand { get; private set; }

    /// <summary>Opens one template alone.</summary>
    public string? Template { get; private set; }

    /// <summary>Where the window is saved as PNG before the program quits.</summary>
    public string? Picture { get; private set; }

    /// <summary>The window stays open until the player closes it.</summary>
    public bool StaysOpen => Until == null && Picture == null;

    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;

    /// <summary>The window is the player's, and comes back as it was left.</summary>
    public bool KeepsWindow => StaysOpen && !hasSize && !IsByHand && Template == null;

    /// <summary>The folder for pictures of the scenarios, which are looked at in place of a game.</summary>
    public string? Look { get; private set; }

    /// <summary>Looks only at scenarios with one of these in their names.</summary>
    public List<string> Only { get; } = [];
    public string Language { get; private set; } = "en";

    /// <summary>This process's number, where several share the scenarios out.</summary>
    public int? Part { get; private set; }

    /// <summary>The arguments as they were given.</summary>
    public string[] Arguments { get; private init; } = [];

    /// <summary>Keeps preferences, caches and the server's world.</summary>
    public string? Data { get; private set; }

    /// <summary>A game server other than the one that the program starts, so that players share a world.</summary>
    public string? Server { get; set; }

    /// <summary>The port for friends on other computers; null if they aren't let in.</summary>
    public int? FriendsPort { get; private set; }

    /// <summary>The date at which the server's clock starts.</summary>
    public DateTime? Now { get; set; }

    /// <summary>Makes the server's random numbers the same each time.</summary>
    public int? Seed { get; private set; }

    /// <summary>The game's own kind of link, with which another program opened it.</summary>
    public string Link { get; private set; } = "";

    private bool hasSize;

    public static Options Read(string[] arguments)
    {
        var options = new Options { Arguments = arguments };
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            string Next()
            {
                i++;
                return i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value.");
            }

            switch (name)
            {
                case "--until": options.Until = Next(); break;
                case "--hand": options.IsByHand = true; break;
                case "--template": options.Template = Next(); break;
                case "--picture": options.Picture = Path.GetFullPath(Next()); break;
                case "--look": options.Look = Path.GetFullPath(Next()); break;
                case "--only":
                    // Screens and a language can be given in any order.
                    if (LocalizationManager.HasTextsIn(Next())) options.Language = arguments[i];
                    else options.Only.Add(arguments[i]);
                    break;
                case "--part": options.Part = int.Parse(Next(), CultureInfo.InvariantCulture); break;
                case "--data": options.Data = Path.GetFullPath(Next()); break;
                case "--server": options.Server = Address(Next()); break;
                case "--friends": options.FriendsPort = ServerOptions.PortAfter(arguments, ref i); break;
                case "--now": options.Now = ServerOptions.Date(Next()); break;
                case "--seed":
                    options.Seed = int.TryParse(Next(), CultureInfo.InvariantCulture, out var seed)
                        ? seed
                        : throw new ArgumentException("--seed takes a number.");
                    break;
                case "--size":
                    var sides = Next().Split('x');
                    if (sides.Length != 2 || !int.TryParse(sides[0], CultureInfo.InvariantCulture, out var width)
                        || !int.TryParse(sides[1], CultureInfo.InvariantCulture, out var height))
                        throw new ArgumentException("--size takes a width and a height, as in 1280x720.");
                    options.Width = width;
                    options.Height = height;
                    options.hasSize = true;
                    break;
                case var _ when name.StartsWith(AppLinks.Scheme, StringComparison.Ordinal): options.Link = name; break;
                default: throw new ArgumentException($"{name} is unknown. {Known}");
            }
        }
        if (options is { Server: not null, FriendsPort: not null })
            throw new ArgumentException(
                "--friends is for the host of the world, not for playing on another --server.");
        return options;
    }

    public static string Address(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            throw new ArgumentException("--server takes an address, as in http://127.0.0.1:5000.");
        if (address.Scheme == "http" && !address.IsLoopback)
            throw new ArgumentException("Other computers can only be reached over https: docs/operating.md shows how.");
        if (address.Fragment.Length > 0 && !PinnedServer.IsDigest(address.Fragment[1..]))
            throw new ArgumentException("The address after --server is cut off: copy it to its last letter.");
        return url;
    }
}
