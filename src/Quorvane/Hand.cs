using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;
using Quorvane.Screens;
using Quorvane.Window;

namespace Quorvane;

/// <summary>
/// Plays the game from lines of text. Between lines, its time stands still. Places are pixels of a picture, from its
/// upper left; a thing can also be named by its text or its object's name.
/// </summary>
internal sealed class Hand
{
    private const string Known = """
        click X Y | click TEXT       drag X Y X Y       move X Y       scroll X Y NOTCHES
        hold X Y X Y: a drag that isn't released until "drop"
        type TEXT                    key NAME           wait SECONDS   until [SCENE]
        picture FILE                 texts              quit
        what X Y: everything drawn there, from front to back, with its template's file and line
        fight CAPTAIN [OWN]: the player's ship, or captain OWN's, against CAPTAIN's
        mission ID: begins it, wherever the ship is
        quiz: a minute later the game asks whether a person is playing
        fly CAPTAIN: gives the player that captain's ship and crew
        give REWARDS, such as item:70x3|gas:500|research:156: the game restarts with them
        fleet RANK [ID], such as fleet Major: gives the player that rank in a fleet with a starbase, or in fleet ID
        star ID: moves the ship there
        own ID: gives that star to the player's fleet
        day ID: that situation happens to everybody until midnight
        """;

    /// <summary>Seconds for a scene that has just opened to show everything that it has.</summary>
    private const double Settling = 0.5;

    private readonly RaylibWindow window;
    private readonly SteppedGame game;
    private readonly List<Key> keys = [];

    /// <summary>The pointer's place; at first outside the window.</summary>
    private Vector2 at = new(-1, -1);
    private bool isDown;
    private float wheel;
    private string typed = "";

    /// <summary>The moment up to which the server's clock has followed the game's.</summary>
    private double syncedTime;

    /// <summary>
    /// The server wasn't started for tests: its clock can't be moved, and it refuses commands such as "give".
    /// </summary>
    private bool isServerForPlayers;

    public Hand(Options options, RaylibWindow window)
    {
        this.window = window;
        game = new SteppedGame(options.Width, options.Height, options.Now ?? DateTime.UtcNow);
        game.Window.Input = Fill;
    }

    private static string Bookmark => Path.Combine(DataFolder.Path, "left-at.txt");

    /// <summary>
    /// The date that the last game in this folder reached by waiting, if it is in the future: the next game goes on
    /// from there.
    /// </summary>
    public static DateTime? LeftAt() =>
        File.Exists(Bookmark) && DateTime.TryParse(File.ReadAllText(Bookmark), CultureInfo.InvariantCulture,
                DateTimeStyles.RoundtripKind, out var date) && date > DateTime.UtcNow
            ? date
            : null;

    /// <summary>Plays until the lines end; 1 when one of them failed or the game logged an error.</summary>
    public int Play(TextReader lines)
    {
        var mistakes = 0;
        Log.Current.Add(line =>
        {
            if (line.Level == LogLevel.Error) mistakes++;
        });
        Scenes.Current.Load("LoadingScene");
        game.Frame();
        while (!GameController.WantsToQuit && lines.ReadLine() is { } line)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            if (words[0] == "quit") break;
            try
            {
                Do(words[0], words[1..]);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or ArgumentException
                or HttpRequestException or AggregateException)
            {
                mistakes++;
                var isIncomplete = e is FormatException or IndexOutOfRangeException;
                Say(Console.Error, $"\"{line}\": {(isIncomplete ? $"Usage: {Usage(words[0])}" : e.Message)}");
            }
        }
        Directory.CreateDirectory(DataFolder.Path);
        File.WriteAllText(Bookmark, Clock.Current.DeviceUtc.ToString("O", CultureInfo.InvariantCulture));
        return mistakes == 0 ? 0 : 1;
    }

    private void Do(string what, string[] words)
    {
        float Number(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
        Vector2 Place(int i) => new(Number(i), game.Window.Height - 1 - Number(i + 1));
        var text = string.Join(' ', words);
        if (text.Length == 0 && what is "click" or "key" or "picture" or "give" or "fly") throw new FormatException();
        SyncTime(ahead: 0);
        if (isServerForPlayers
                && what is "give" or "fly" or "fleet" or "star" or "own" or "day" or "fight" or "quiz" or "mission")
            throw new ArgumentException("This server doesn't allow that: only one started with --tests does.");
        switch (what)
        {
            case "click":
                var isPlace = words is [_, _]
                    && words.All(static word => float.TryParse(word, CultureInfo.InvariantCulture, out _));
                if (isPlace) Click(Place(0));
                else Click(Find(text));
                break;
            case "move": Move(Place(0)); break;
            case "drag":
                Hold(Place(0), Place(2));
                Release();
                break;
            case "hold": Hold(Place(0), Place(2)); break;
            case "drop": Release(); break;
            case "scroll":
                at = Place(0);
                wheel = Number(2);
                game.Frame();
                break;
            case "type":
                typed = text;
                // Number pads of the game read keys, not letters.
                keys.AddRange(text.Where(char.IsAsciiDigit).Select(static digit => Key.Alpha0 + (digit - '0')));
                game.Frame();
                break;
            case "key":
                while (Input.Current.IsQuick) game.Frame();
                var names = Enum.GetNames<Key>().Where(static name => name != nameof(Key.None)).ToList();
                // A number would be read as some key's code.
                keys.Add(Enum.Parse<Key>(names.Find(name =>
                        name.Equals(text, StringComparison.OrdinalIgnoreCase))
                    ?? throw new ArgumentException(
                        $"There is no key \"{text}\". The keys are {string.Join(", ", names)}.")));
                game.Frame();
                break;
            case "wait": Pass(Number(0)); break;
            case "until":
                // Without a name: until the scene that is open makes way.
                var now = Scenes.Current.ActiveName;
                if (text.Length > 0 && !Scenes.Current.Names.Contains(text))
                    throw new ArgumentException(
                        $"There is no scene \"{text}\". The scenes are {string.Join(", ", Scenes.Current.Names.Order())}.");
                if (text == "MainScene") IntroSceneController.Skip();
                if (!game.Until(() =>
                        text.Length > 0 ? Scenes.Current.ActiveName == text : Scenes.Current.ActiveName != now))
                    throw new ArgumentException($"{Scenes.Current.ActiveName} is still open.");
                game.Pass(Settling);
                break;
            case "picture": game.Save(window, Path.GetFullPath(text)); break;
            case "give": Give($"Give?rewards={Uri.EscapeDataString(text)}"); break;
            case "fly": Give($"Fly?captain={Uri.EscapeDataString(text)}"); break;
            case "star": Give($"Arrive?starSystemId={(int)Number(0)}"); break;
            case "own": Give($"Own?starSystemId={(int)Number(0)}"); break;
            case "day": Give($"Day?situationDesignId={(int)Number(0)}"); break;
            case "fleet":
                Give($"Fleet?rank={Uri.EscapeDataString(words[0])}"
                    + (words.Length > 1 ? $"&allianceId={(int)Number(1)}" : ""));
                break;
            case "fight":
                PracticeBattle.Begin(words[0], words.ElementAtOrDefault(1) ?? "");
                if (!game.Until(static () => BattleFrameController.battleRunning))
                    throw new ArgumentException("No battle has begun.");
                break;
            case "quiz": AskServer($"Quiz?accessToken={Login.AccessToken}"); break;
            case "mission": PracticeMission.Begin((int)Number(0)); break;
            case "texts":
                foreach (var label in Seen())
                    Say(Console.Out, $"{Pixel(label.Object)}  {label.Text.ReplaceLineEndings(" ")}");
                break;
            case "what": foreach (var thing in game.DrawnAt(Place(0))) Say(Console.Out, Describe(thing)); break;
            default: throw new ArgumentException($"That command is unknown. The commands are:\n{Known}");
        }
    }

    /// <summary>What is shown may be a stranger's text.</summary>
    private static void Say(TextWriter console, string text) => console.WriteLine(LogListeners.StripControlChars(text));

    private static string Usage(string word) => Known.Split(["  ", "\n"], StringSplitOptions.TrimEntries)
        .First(usage => usage.StartsWith(word, StringComparison.Ordinal));

    private void Give(string what)
    {
        var now = Scenes.Current.ActiveName;
        AskServer($"{what}&accessToken={Login.AccessToken}");
        AlertController.ForceDisconnect();
        foreach (var scene in (string[])["LoadingScene", now]) game.Until(() => Scenes.Current.ActiveName == scene);
        game.Pass(Settling);
    }

    /// <summary>
    /// Moves the server's time as far as the game's, and the game's as far as another game on the same server has moved
    /// it.
    /// </summary>
    private void Pass(double seconds)
    {
        SyncTime(seconds);
        game.Pass(seconds);
    }

    private void SyncTime(double ahead)
    {
        if (isServerForPlayers) return;
        var clock = Clock.Current;
        var seconds = (int)(clock.Steady + ahead - syncedTime);
        try
        {
            var date = AskServer(string.Create(CultureInfo.InvariantCulture, $"MoveClock?seconds={seconds}"))
                .DescendantsAndSelf().Attributes("date").First();
            syncedTime += seconds;
            clock.ServerOffset = DateTime.Parse(date.Value, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind)
                .AddSeconds(clock.Steady - syncedTime) - clock.DeviceUtc;
        }
        catch (ArgumentException)
        {
            isServerForPlayers = true;
            Console.Error.WriteLine("This server keeps its own time: waiting here doesn't move it on.");
        }
        catch (HttpRequestException)
        {
            // A server that has stopped catches up once it runs again.
        }
    }

    private static XElement AskServer(string test)
    {
        using var http = new HttpClient(new ServerHandler());
        var answer = http.GetStringAsync($"{ServerAddress.Current}/TestService/{test}").GetAwaiter().GetResult();
        var reply = XElement.Parse(answer);
        var refusal = reply.DescendantsAndSelf().Attributes("errorMessage").FirstOrDefault();
        return refusal == null ? reply : throw new ArgumentException($"The server says: {refusal.Value}");
    }

    private void Click(SceneObject thing) => Click(Middle(thing), thing.GetAbove<Pressable>());

    /// <param name="button">What is there, if the player named it.</param>
    private void Click(Vector2 place, Pressable? button = null)
    {
        Move(place);
        // Two lines mean two clicks. Without the pause the game would take them for a double click.
        if (PointerRouter.Current.Over.OrNull()?.Get<TapBeside>() != null) game.Pass(TapBeside.DoubleClick);
        while (PointerRouter.Current.IsQuick(place)) game.Frame();
        // An open tab can't be pressed either, but it already shows what the player wants.
        if (button.OrNull() is { State: PressState.Disabled })
            throw new ArgumentException("This can't be pressed now.");
        Press();
        Release();
    }

    private void Hold(Vector2 from, Vector2 to)
    {
        const int steps = 10;
        Move(from);
        Press();
        for (var i = 1; i <= steps; i++) Move(Vector2.Lerp(from, to, (float)i / steps));
    }

    private void Move(Vector2 place)
    {
        at = place;
        game.Frame();
    }

    private void Press()
    {
        isDown = true;
        game.Frame();
    }

    private void Release()
    {
        isDown = false;
        game.Frame();
    }

    /// <summary>
    /// The thing with this text: the first that a click would reach, since an alert may cover others with the same
    /// text.
    /// </summary>
    private SceneObject Find(string text)
    {
        var named = Seen().Where(label => label.Text.Equals(text, StringComparison.OrdinalIgnoreCase))
            .Select(static label => label.Object)
            .Concat(World.Current.FindAll<Pressable>().Where(button => button.IsRunning && button.Object.Name == text)
                .Select(static button => button.Object)).ToList();
        if (named.Find(TryReach) is { } found) return found;
        throw new ArgumentException((named.Count == 0 ? "Nothing with that name is shown." : "Something covers it.")
            + $" A click can reach: {string.Join(", ", Reached().Distinct().DefaultIfEmpty("nothing"))}.");
    }

    /// <summary>The buttons by their texts, or by their objects' names where they have none.</summary>
    private IEnumerable<string> Reached()
    {
        var texts = Seen().Where(static label => !label.Text.Contains('\n', StringComparison.Ordinal)).ToList();
        return from button in World.Current.FindAll<Pressable>()
               let thing = button.Object
               where button.IsRunning && button.IsUsable && IsInWindow(thing) && TryReach(thing)
               select texts.Find(label => label.Object == thing || label.Object.IsBelow(thing))?.Text ?? thing.Name;
    }

    /// <summary>Moves the pointer to a thing, and says whether a click there would reach it.</summary>
    private bool TryReach(SceneObject thing)
    {
        Move(Middle(thing));
        return PointerRouter.Current.Over.OrNull() is not { } over || over == thing || over.IsBelow(thing)
            || thing.IsBelow(over);
    }

    private IEnumerable<Label> Seen() =>
        World.Current.FindAll<Label>().Where(label =>
            label.IsRunning && label.Text.Length > 0 && label.Color.A > 0.01f && IsInWindow(label.Object));

    /// <summary>A thing made by code is listed with the file and line of the nearest template above it.</summary>
    private static string Describe(SceneObject thing)
    {
        var made = thing;
        while (made is { Source: null, Parent: { } above }) made = above;
        var components = string.Join(", ", thing.Components.Select(static component => component.GetType().Name));
        return $"{made.Source ?? "made by code"}: {thing.Name} ({components})";
    }

    private bool IsInWindow(SceneObject thing) => Middle(thing) is { X: >= 0, Y: >= 0 } place
        && place.X < game.Window.Width && place.Y < game.Window.Height;

    private string Pixel(SceneObject thing) => string.Create(CultureInfo.InvariantCulture,
        $"{Middle(thing).X,5:0} {game.Window.Height - 1 - Middle(thing).Y,4:0}");

    private static Vector2 Middle(SceneObject thing)
    {
        var place = thing.ToWorldPoint(new Vector3(thing.Rect.Center, 0));
        var canvas = Canvas.RootOf(thing);
        if (canvas is { Kind: CanvasKind.Overlay }) return new Vector2(place.X, place.Y);
        var camera = canvas?.Camera.OrNull()
            ?? World.Current.FindAll<Camera>().Where(static c => c.IsRunning).MinBy(static c => c.Order);
        return camera?.ToScreen(place) ?? default;
    }

    private void Fill(InputFrame frame)
    {
        frame.Pointer = at;
        frame.PointerPresent = true;
        frame.ButtonsHeld = isDown ? 1 << Input.LeftButton : 0;
        frame.Wheel = wheel;
        frame.KeysDown.AddRange(keys);
        frame.KeysUp.AddRange(keys);
        foreach (var rune in typed.EnumerateRunes()) frame.Typed.Add(rune);
        keys.Clear();
        typed = "";
        wheel = 0;
    }
}
