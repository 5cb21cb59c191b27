using System.Text.Json;
using System.Xml.Linq;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>The world's tables and settings, from its files.</summary>
internal sealed class WorldDesigns
{
    private const string FirstVersion = "0.1";

    private static readonly Version Own = typeof(WorldDesigns).Assembly.GetName().Version!;

    private readonly WorldTables tables;
    private readonly XElement starts;
    private readonly string newPlayer;
    private readonly List<string> forbidden;
    private readonly DaySales sales;
    private readonly CreatorManager.CreatorMemberResponse[] creators;

    /// <param name="secret">
    /// Goes into the versions of tables and texts. Somebody who writes a world for others could otherwise give its
    /// tables the versions of ours, and their games would keep them for good.
    /// </param>
    public WorldDesigns(string folder, string secret = "")
    {
        tables = WorldTables.Of(folder);
        var words = Path.Combine(folder, "words.txt");
        forbidden = File.Exists(words) ? [.. File.ReadLines(words).Where(static word => word.Length > 0)] : [];
        foreach (var table in DesignTables.All)
        {
            var apply = table.Read(tables.Text(table));
            apply();
            table.Register();
        }
        CheckScores();
        Settings = ReadRecord<Setting>(Path.Combine(folder, "settings.xml"), CheckVersions);
        Settings.ClientTranslationVersion = WorldTables.VersionOf(tables.Texts.Version + secret);
        if (Settings.MinimumVersion.Length == 0) Settings.MinimumVersion = FirstVersion;
        // Games above the recommended version take the server for an older one and stay outside. So a recommendation
        // below this server's own version would keep out the games that belong to it.
        if (Settings.RecommendedVersion.Length == 0 || System.Version.Parse(Settings.RecommendedVersion) < Own)
            Settings.RecommendedVersion = Own.ToString(2);
        Settings.Flags |=
            (long)(SettingFlags.DownloadAllDesigns | SettingFlags.UseHeartbeatWebsocket | SettingFlags.UseLiveOps);
        LiveOps = ReadRecord<LiveOps>(Path.Combine(folder, "liveops.xml"));
        sales = ContentFile.Read(Path.Combine(folder, "daysales.xml"), DaySales.Read,
            new DaySales(offers: [], sales: [], boxes: [], guest: null));
        Quizzes = ContentFile.Read(Path.Combine(folder, "quizzes.xml"), QVObject.DeserializeList<QuizQuestion>, []);
        Codes = ContentFile.Read(Path.Combine(folder, "codes.xml"), ReadCodes, []);
        creators = ContentFile.Read(Path.Combine(folder, "creators.json"),
            static text => JsonSerializer.Deserialize<CreatorManager.CreatorMemberResponse[]>(text, Json.Lenient)!, []);
        starts = ContentFile.Read(Path.Combine(folder, "starts.xml"), ReadStarts, new XElement("Starts"));
        var fleets = ContentFile.Read(Path.Combine(folder, "fleets.xml"), XElement.Parse, new XElement("Fleets"));
        tables.Pictures.Resolve([fleets], LogMistake);
        Fleets = [.. fleets.Elements("Fleet")];
        Applicants = fleets.Element("Applicants") ?? new XElement("Applicants");
        FleetsVersion = WorldTables.VersionOf(fleets.ToString());
        newPlayer = ReadRecord<QVUser>(Path.Combine(folder, "player.xml"), StripRanks).Serialize();
        foreach (var table in DesignTables.All)
            typeof(Setting).GetProperty(table.VersionKey)!.SetValue(Settings, tables.Version(table, secret));
        // Running games notice a changed world by this version.
        Settings.ServerSettingVersion = WorldTables.VersionOf(Settings.Serialize());
    }

    public Setting Settings { get; }
    public LiveOps LiveOps { get; }

    public List<QuizQuestion> Quizzes { get; }

    /// <summary>The gift codes that are given out.</summary>
    public List<RedemptionCode> Codes { get; }

    /// <summary>The creator whom players can support, by a code or by the id.</summary>
    public CreatorManager.CreatorMemberResponse? CreatorOf(string codeOrId) =>
        Array.Find(creators, creator => creator.id == codeOrId
            || Array.Exists(creator.codes, known => known.code.Equals(codeOrId, StringComparison.OrdinalIgnoreCase)));

    /// <summary>The table as the client reads it, its names and descriptions in a language.</summary>
    public string Text(DesignTable table, string language) => tables.Text(table, language);

    /// <summary>A sentence in a language, or as it is without a translation.</summary>
    public string Translated(string sentence, string language) =>
        tables.WithFaces(tables.Texts.Translated(sentence, language));

    /// <summary>The news of a day: the dropship's cargo, the offer of the day, the weekend's sale.</summary>
    public LiveOps Today(DateTime now) => sales.Add(DropShip.Load(LiveOps, now), now);

    /// <summary>The news of a day as XML, in a player's language.</summary>
    public string TranslateNews(LiveOps today, string language) => tables.Texts.Translate(today.Serialize(), language);

    /// <summary>Mistakes in the tables that games would pass over.</summary>
    public IReadOnlyList<string> Mistyped => tables.Mistyped;

    public int Version(DesignTable table) => table.ServerVersion(Settings);

    /// <summary>The fleets of the world's own captains, as they are written.</summary>
    public IReadOnlyList<XElement> Fleets { get; }

    /// <summary>Captains who apply to the fleets of players.</summary>
    public XElement Applicants { get; }
    public int FleetsVersion { get; }

    /// <summary>Whether a name holds a forbidden word.</summary>
    public bool IsForbidden(string name)
    {
        var read = PlayerNames.Drawn(name);
        return forbidden.Exists(word => read.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>The parts of a first ship of this design: rooms, crew and items.</summary>
    public IEnumerable<XElement> StartOf(int shipDesignId) =>
        starts.Elements().Where(start => World.Number(start, "ShipDesignId") == shipDesignId).Elements();

    /// <summary>A new player, as the world's files have it.</summary>
    public QVUser NewPlayer() => QVObject.Deserialize<QVUser>(newPlayer);

    private static void LogMistake(string mistake) => Log.Error(mistake);

    private T ReadRecord<T>(string file, Action<T>? check = null)
        where T : QVObject, new() => ContentFile.Read(file, text =>
        {
            var element = XElement.Parse(text);
            tables.Pictures.Resolve([element], LogMistake);
            var record = QVObject.Deserialize<T>(element.ToString(SaveOptions.DisableFormatting));
            check?.Invoke(record);
            foreach (var (name, _) in record.Kept)
                Log.Warning(TableMistakes.Unknown(Path.GetFileName(file), name, typeof(T)));
            return record;
        }, new T());

    /// <summary>
    /// Ranks are given to players whom somebody knows: the sender of a world could otherwise lead its fleets with each
    /// new account.
    /// </summary>
    private static void StripRanks(QVUser player)
    {
        (player.AllianceId, player.AllianceMembership) = (0, AllianceMembership.None);
        if (player.HasSpecialDebugAccess) (player.UserType, player.IconSpriteId) = (UserType.Verified, 0);
    }

    /// <summary>
    /// Checks the scores of tasks and challenges: one that can't be read would have the end of every battle refused.
    /// </summary>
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

    /// <summary>
    /// Reads what first ships come with. It is kept as it is written: any other record, or one with another's number,
    /// would be in the way of somebody else's, and the world might not open any more.
    /// </summary>
    private static XElement ReadStarts(string text)
    {
        var all = XElement.Parse(text);
        if (all.Elements().Descendants().FirstOrDefault(static thing =>
                thing.Name.LocalName is not ("Room" or "Character" or "Item")
                || thing.Attribute(thing.Name + "Id") != null) is { } wrong)
            throw new FormatException($"{wrong} should be a Room, a Character or an Item without a number of its own.");
        return all;
    }

    /// <summary>
    /// Reads the gift codes. Without an id a code could be redeemed again and again, and without its end it would be
    /// over at once.
    /// </summary>
    private static List<RedemptionCode> ReadCodes(string text)
    {
        if (XElement.Parse(text).Elements().FirstOrDefault(static code => World.Number(code, "RedemptionCodeId") == 0
            || code.Attribute("ExpiryDate") == null) is { } code)
            throw new FormatException($"{code} needs a RedemptionCodeId and an ExpiryDate.");
        return QVObject.DeserializeList<RedemptionCode>(text);
    }

    /// <summary>
    /// Checks the versions that games need: no game would get past one that it can't read, or that doesn't exist yet.
    /// </summary>
    private static void CheckVersions(Setting settings)
    {
        foreach (var version in (string[])[settings.MinimumVersion, settings.RecommendedVersion])
            if (version.Length > 0 && !System.Version.TryParse(version, out _))
                throw new FormatException($"\"{version}\" isn't a version. Write it as 1.0.");
        if (settings.MinimumVersion.Length > 0 && System.Version.Parse(settings.MinimumVersion) > Own)
            throw new FormatException($"MinimumVersion {settings.MinimumVersion} is above this server's own, {Own.ToString(2)}: no game could log in.");
    }
}
