using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The world's tables and settings, from its files. A table may lie in several files: their records are put together.
/// </summary>
internal sealed partial class WorldDesigns
{
    private const string FirstVersion = "0.1";

    private readonly Dictionary<string, (int Version, string Text)> tables = [];
    private readonly ConcurrentDictionary<(string Table, string Language), string> translated = [];
    private readonly WorldTexts texts;
    private readonly XElement starts;
    private readonly string newPlayer;
    private readonly List<string> forbidden;
    private readonly Dictionary<string, int> faces;
    private readonly DaySales sales;
    private readonly CreatorManager.CreatorMemberResponse[] creators;

    public WorldDesigns(string folder)
    {
        texts = new WorldTexts(folder);
        var words = Path.Combine(folder, "words.txt");
        forbidden = File.Exists(words) ? [.. File.ReadLines(words).Where(static word => word.Length > 0)] : [];
        var containers = Read(Path.Combine(folder, "tables"));
        foreach (var table in DesignTables.All)
        {
            var container = containers.GetValueOrDefault(table.Element) ?? new XElement(table.Element);
            container.SetAttributeValue("version", null);
            // Searches find things by their English names, too.
            if (table.Element == "ItemDesigns") foreach (var item in container.Elements()) item.SetAttributeValue("ItemDesignNameEN", (string?)item.Attribute("ItemDesignName"));
            var version = container.HasElements ? VersionOf(container.ToString(SaveOptions.DisableFormatting) + texts.Version) : 1;
            container.SetAttributeValue("version", version);
            var text = container.ToString(SaveOptions.DisableFormatting);
            table.Read(text)();
            table.Offer();
            tables[table.Name] = (version, text);
        }
        CheckScores();
        faces = DesignTables.Sprites.All.Where(static sprite => sprite.SpriteKey.Length > 0).GroupBy(static sprite => sprite.SpriteKey).ToDictionary(static group => group.Key, static group => group.First().SpriteId);
        Settings = ReadRecord<Setting>(Path.Combine(folder, "settings.xml"), containers, CheckVersions);
        Settings.ClientTranslationVersion = VersionOf(texts.Version);
        if (Settings.MinimumVersion.Length == 0) Settings.MinimumVersion = FirstVersion;
        if (Settings.RecommendedVersion.Length == 0) Settings.RecommendedVersion = FirstVersion;
        Settings.Flags |= (long)(SettingFlags.DownloadAllDesigns | SettingFlags.UseHeartbeatWebsocket | SettingFlags.UseLiveOps);
        LiveOps = ReadRecord<LiveOps>(Path.Combine(folder, "liveops.xml"), containers);
        sales = ContentFile.Read(Path.Combine(folder, "daysales.xml"), DaySales.Read, new DaySales([], [], null));
        Quizzes = ContentFile.Read(Path.Combine(folder, "quizzes.xml"), QVObject.DeserializeList<QuizQuestion>, []);
        Codes = ContentFile.Read(Path.Combine(folder, "codes.xml"), ReadCodes, []);
        creators = ContentFile.Read(Path.Combine(folder, "creators.json"), static text => JsonSerializer.Deserialize<CreatorManager.CreatorMemberResponse[]>(text, Json.Lenient)!, []);
        starts = ContentFile.Read(Path.Combine(folder, "starts.xml"), XElement.Parse, new XElement("Starts"));
        var fleets = ContentFile.Read(Path.Combine(folder, "fleets.xml"), XElement.Parse, new XElement("Fleets"));
        PictureNames.Resolve(containers, [fleets]);
        (Fleets, Applicants, FleetsVersion) = ([.. fleets.Elements("Fleet")], fleets.Element("Applicants") ?? new XElement("Applicants"), VersionOf(fleets.ToString()));
        newPlayer = ReadRecord<QVUser>(Path.Combine(folder, "player.xml"), containers).Serialize();
        foreach (var table in DesignTables.All) typeof(Setting).GetProperty(table.VersionKey)!.SetValue(Settings, tables[table.Name].Version);
        // A game that runs while the world changes hears of it by this one.
        Settings.ServerSettingVersion = VersionOf(Settings.Serialize());
    }

    public Setting Settings { get; }
    public LiveOps LiveOps { get; }

    public List<QuizQuestion> Quizzes { get; }

    /// <summary>The gift codes that are given out.</summary>
    public List<RedemptionCode> Codes { get; }

    /// <summary>Whom players can support, by one of their codes or by their id.</summary>
    public CreatorManager.CreatorMemberResponse? CreatorOf(string codeOrId) =>
        Array.Find(creators, creator => creator.id == codeOrId || Array.Exists(creator.codes, known => known.code.Equals(codeOrId, StringComparison.OrdinalIgnoreCase)));

    /// <summary>The table as the client reads it, its names and descriptions in a language.</summary>
    public string Text(DesignTable table, string language) =>
        translated.GetOrAdd((table.Name, WorldTexts.FileOf(language)), _ => WithFaces(texts.Translate(tables[table.Name].Text, language)));

    /// <summary>A sentence in a language, or as it is when nobody has translated it.</summary>
    public string Say(string sentence, string language) => WithFaces(texts.Say(sentence, language));

    /// <summary>What is new on a day: the drop ship's cargo, the offer of the day, the weekend's sale.</summary>
    public LiveOps Today(DateTime now) => sales.Add(DropShip.Load(LiveOps, now), now);

    /// <summary>The same as players read it.</summary>
    public string Told(LiveOps today, string language) => texts.Translate(today.Serialize(), language);

    public int Version(DesignTable table) => tables[table.Name].Version;

    /// <summary>The fleets of the world's own captains, as they are written.</summary>
    public IReadOnlyList<XElement> Fleets { get; }

    /// <summary>Captains who apply to the fleets of players.</summary>
    public XElement Applicants { get; }
    public int FleetsVersion { get; }

    /// <summary>Whether a name holds a word that nobody may go by.</summary>
    public bool IsForbidden(string name) => forbidden.Exists(word => name.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>What comes with a first ship of this design: rooms, crew and items.</summary>
    public IEnumerable<XElement> StartOf(int shipDesignId) => starts.Elements().Where(start => World.Number(start, "ShipDesignId") == shipDesignId).Elements();

    /// <summary>What a new player starts with.</summary>
    public QVUser NewPlayer() => QVObject.Deserialize<QVUser>(newPlayer);

    /// <summary>Lines of a story name who speaks as "[@crew.cook.portrait]"; games want the number of that sprite.</summary>
    private string WithFaces(string text) => Face().Replace(text, match => $"[{faces.GetValueOrDefault(match.Groups[1].Value)}]");

    [GeneratedRegex(@"\[@([\w.]+)\]")] private static partial Regex Face();

    private static Dictionary<string, XElement> Read(string folder)
    {
        var all = new Dictionary<string, XElement>();
        if (!Directory.Exists(folder)) return all;
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var container = ContentFile.Read(file, XElement.Parse);
            if (!all.TryAdd(container.Name.LocalName, container)) all[container.Name.LocalName].Add(container.Elements());
        }
        PictureNames.Resolve(all);
        return all;
    }

    /// <summary>Every change of the files is a new version, so that no player keeps an old table. Small enough for all of them to be summed.</summary>
    private static int VersionOf(string text) => 1 + (int)(BinaryPrimitives.ReadUInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text))) % 10_000_000);

    private static T ReadRecord<T>(string file, Dictionary<string, XElement> tables, Action<T>? check = null) where T : QVObject, new() => ContentFile.Read(file, text =>
    {
        var element = XElement.Parse(text);
        PictureNames.Resolve(tables, [element]);
        var record = QVObject.Deserialize<T>(element.ToString(SaveOptions.DisableFormatting));
        check?.Invoke(record);
        return record;
    }, new T());

    /// <summary>What can't be read would refuse the end of every battle.</summary>
    private static void CheckScores()
    {
        foreach (var task in DesignTables.TaskDesigns.All) Check($"Task {task.TaskDesignId}", task.ObjectiveArgument);
        foreach (var challenge in DesignTables.ChallengeDesigns.All)
        {
            Check($"Challenge {challenge.ChallengeDesignId}", challenge.ObjectiveArgument);
            Check($"Challenge {challenge.ChallengeDesignId}", challenge.ObjectiveCondition);
        }

        static void Check(string owner, string score)
        {
            try
            {
                if (!string.IsNullOrWhiteSpace(score)) BattleReportExpressionTest.Run(score);
            }
            catch (FormulaException e)
            {
                throw new IOException($"{owner}: \"{score}\" can't be read: {e.Message}", e);
            }
        }
    }

    /// <summary>Without an id everybody could redeem a code again and again, and without its end it would be over at once.</summary>
    private static List<RedemptionCode> ReadCodes(string text)
    {
        if (XElement.Parse(text).Elements().FirstOrDefault(static code => World.Number(code, "RedemptionCodeId") == 0 || code.Attribute("ExpiryDate") == null) is { } code)
            throw new FormatException($"{code} needs a RedemptionCodeId and an ExpiryDate.");
        return QVObject.DeserializeList<RedemptionCode>(text);
    }

    /// <summary>No game would get past a version that it can't read, or that doesn't exist yet.</summary>
    private static void CheckVersions(Setting settings)
    {
        foreach (var version in (string[])[settings.MinimumVersion, settings.RecommendedVersion])
            if (version.Length > 0 && !System.Version.TryParse(version, out _)) throw new FormatException($"\"{version}\" is no version. Write it as 1.0.");
        var own = typeof(WorldDesigns).Assembly.GetName().Version!;
        if (settings.MinimumVersion.Length > 0 && System.Version.Parse(settings.MinimumVersion) > own) throw new FormatException($"MinimumVersion {settings.MinimumVersion} is above this server's own, {own.ToString(2)}: no game could log in.");
    }
}
