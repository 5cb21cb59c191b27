using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The settings of a server.</summary>
public sealed record ServerOptions
{
    /// <summary>Where a child finds its password: its arguments are shown to every user of the machine.</summary>
    public const string OwnPasswordVariable = "QUORVANE_WORD";

    /// <summary>The folder of everything that players own.</summary>
    public required string Data { get; init; }

    /// <summary>The world's files.</summary>
    public string Content { get; init; } = AppFiles.Folder("content");

    /// <summary>The port; 0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>The port for games on other computers; null if they don't get in.</summary>
    public int? FriendsPort { get; init; }

    /// <summary>The date at which the server's clock starts; without one it shows the real date.</summary>
    public DateTime? Now { get; init; }

    /// <summary>The clock to use in place of the machine's own. The code that gives it also moves it.</summary>
    public Clock? Clock { get; init; }

    /// <summary>Makes all draws come out the same each time.</summary>
    public int? Seed { get; init; }

    /// <summary>
    /// Lets callers move the clock, and give players what takes long to earn. The world is never copied then.
    /// </summary>
    public bool Tests { get; init; }

    /// <summary>The server ends with its input, which the program that started it holds open.</summary>
    public bool IsChild { get; init; }

    /// <summary>
    /// The first folder of its address, known only to the game that started it. That game keeps the port, too, and the
    /// server listens beside it (<see cref="FreePort"/>).
    /// </summary>
    public string? OwnPassword { get; init; }

    /// <summary>Nobody else plays here: it is the server of a game that lets no friends in.</summary>
    public bool IsPlayersOwn => IsChild && FriendsPort == null;

    /// <summary>An operator's command, in place of a start: "ban", "Rex".</summary>
    public string[] Command { get; init; } = [];

    /// <summary>The practice store has no limits.</summary>
    public bool IsStoreOpenhanded { get; init; }

    public Action<LogLine> Log { get; init; } = LogListeners.ToConsole;

    /// <summary>
    /// Sends a mail; takes an address and a text. Without it no mail leaves: the player's own game shows the text.
    /// </summary>
    public Action<string, string>? Mail { get; init; }

    public static string Known =>
        $"The options are --data DIR, --port N, --friends [PORT], --now DATE, --seed N, --child (ends when its input does), --tests and --still (the clock stands still until it is moved), followed by an operator's command: {OperatorCommands.Known}.";

    /// <summary>What to print in place of a start; null if the server should start.</summary>
    /// <param name="known">The program's options.</param>
    public static string? Answer(string[] arguments, string known) => arguments switch
    {
        ["--help", ..] => known,
        ["--version", ..] => BuildInfo.Whole,
        _ => null,
    };

    public static ServerOptions Read(string[] arguments)
    {
        var options = new ServerOptions { Data = "" };
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            if (OperatorCommands.Has(name))
            {
                options = options with { Command = arguments[i..] };
                break;
            }
            string Next()
            {
                i++;
                return i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value.");
            }
            int Number() => int.TryParse(Next(), CultureInfo.InvariantCulture, out var number)
                ? number
                : throw new ArgumentException($"{name} takes a number.");
            options = name switch
            {
                "--data" => options with { Data = Path.GetFullPath(Next()) },
                "--port" => options with
                {
                    Port = Number() is >= 0 and <= ushort.MaxValue and var port
                        ? port
                        : throw new ArgumentException("--port takes a number up to 65535.")
                },
                "--friends" => options with { FriendsPort = PortAfter(arguments, ref i) },
                "--seed" => options with { Seed = Number() },
                "--now" => options with { Now = Date(Next()) },
                "--child" => options with
                {
                    IsChild = true,
                    OwnPassword = Environment.GetEnvironmentVariable(OwnPasswordVariable)
                },
                "--tests" => options with { Tests = true, IsStoreOpenhanded = true },
                "--still" => options with { Clock = new Clock(byHand: true), Now = options.Now ?? DateTime.UtcNow },
                _ => throw new ArgumentException($"{name} is unknown. {Known}"),
            };
        }
        return options.Data.Length > 0
            ? options
            : throw new ArgumentException("--data DIR is missing: the folder for what players own.");
    }

    /// <summary>Reads the friends' port after its option; without a number it is the usual one.</summary>
    public static int PortAfter(string[] arguments, ref int i)
    {
        if (i + 1 == arguments.Length || !int.TryParse(arguments[i + 1], CultureInfo.InvariantCulture, out var port))
            return FriendsDoor.DefaultPort;
        i++;
        return port is > 0 and <= ushort.MaxValue
            ? port
            : throw new ArgumentException("--friends takes a port up to 65535.");
    }

    public static DateTime Date(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : throw new ArgumentException($"\"{text}\" isn't a date. Write it as 2026-03-05T14:00.");
}
