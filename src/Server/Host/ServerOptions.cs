using System.Globalization;
using Quorvane.Engine;

namespace Quorvane.Server;

/// <summary>What a server is started with.</summary>
public sealed record ServerOptions
{
    /// <summary>Where everything that players own is kept.</summary>
    public required string Data { get; init; }

    /// <summary>The world's files.</summary>
    public string Content { get; init; } = AppFiles.Folder("content");

    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>Where games on other computers get in; none where they don't.</summary>
    public int? FriendsPort { get; init; }

    /// <summary>The date at which the server's clock starts; without one it shows the real date.</summary>
    public DateTime? Now { get; init; }

    /// <summary>Moved by whoever gave it, in place of the machine's own.</summary>
    public Clock? Clock { get; init; }

    /// <summary>Makes all draws come out the same each time.</summary>
    public int? Seed { get; init; }

    /// <summary>Lets callers move the clock.</summary>
    public bool Tests { get; init; }

    /// <summary>It ends with its input, which whoever started it holds open.</summary>
    public bool IsChild { get; init; }

    /// <summary>The practice store gives as much as anybody asks for.</summary>
    public bool IsStoreOpenhanded { get; init; }

    public Action<LogLine> Log { get; init; } = LogListeners.ToConsole;

    /// <summary>Takes an address and a text. Without it no mail leaves: the game of whom it is for shows it.</summary>
    public Action<string, string>? Mail { get; init; }

    public static ServerOptions Read(string[] arguments)
    {
        var options = new ServerOptions { Data = "" };
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value.");
            int Number() => int.TryParse(Next(), CultureInfo.InvariantCulture, out var number) ? number : throw new ArgumentException($"{name} takes a number.");
            options = name switch
            {
                "--data" => options with { Data = Path.GetFullPath(Next()) },
                "--port" => options with { Port = Number() is >= 0 and <= ushort.MaxValue and var port ? port : throw new ArgumentException("--port takes a number up to 65535.") },
                "--friends" => options with { FriendsPort = PortAfter(arguments, ref i) },
                "--seed" => options with { Seed = Number() },
                "--now" => options with { Now = Date(Next()) },
                "--child" => options with { IsChild = true },
                "--tests" => options with { Tests = true, IsStoreOpenhanded = true },
                "--still" => options with { Clock = new Clock(byHand: true), Now = options.Now ?? DateTime.UtcNow },
                _ => throw new ArgumentException($"{name} is unknown. Known are --data DIR, --port N, --friends [PORT], --now DATE, --seed N, --child (it ends with its input), --tests and --still (the clock waits to be moved)."),
            };
        }
        return options.Data.Length > 0 ? options : throw new ArgumentException("--data DIR is missing: the folder for what players own.");
    }

    /// <summary>That for friends is another one only for whoever names it.</summary>
    public static int PortAfter(string[] arguments, ref int i)
    {
        if (i + 1 == arguments.Length || !int.TryParse(arguments[i + 1], CultureInfo.InvariantCulture, out var port)) return FriendsDoor.UsualPort;
        i++;
        return port is > 0 and <= ushort.MaxValue ? port : throw new ArgumentException("--friends takes a port up to 65535.");
    }

    public static DateTime Date(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date) ? date
            : throw new ArgumentException($"\"{text}\" is no date. Write it as 2026-03-05T14:00.");
}
