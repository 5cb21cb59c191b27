using System.Globalization;
using System.Xml;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Texts in the player's language. Code writes them in English; a text without a translation is shown as it is written.
/// </summary>
public partial class LocalizationManager : SingletonManager<LocalizationManager>
{
    private const string VersionKey = "ClientTranslationVersion";

    /// <summary>Stands for texts that couldn't be saved: the next start asks for them again.</summary>
    private const int NoVersion = -1;

    /// <summary>What English players read in place of some keys.</summary>
    private static readonly Lazy<Dictionary<string, string>> English = new(ReadEnglish);

    private Dictionary<string, string> texts = [];

    /// <summary>A build for China has one language.</summary>
    public static string CurrentServerLanguage => Configuration.isChinaBuild ? "zh-China" : PlayerLanguage;

    /// <summary>
    /// The language that the player chose, otherwise the account's, otherwise the device's. If the server's settings
    /// force it, it is the device's in any case. One that the game doesn't know came from some server and is ignored:
    /// all servers share one choice.
    /// </summary>
    private static string PlayerLanguage
    {
        get
        {
            var chosen = Preferences.Current.GetString("LastServerLanguage");
            var isForced = SettingsManager.HasInstance
                && SettingsManager.Instance.settings.IsFlagEnabled(SettingFlags.ForceClientLanguageKey);
            if (!isForced && IsKnown(chosen)) return chosen;
            var player = UserManager.HasInstance ? UserManager.Instance.user.LanguageKey : "";
            return isForced || !IsKnown(player)
                ? ConvertLanguageStringToServerLanguageKey(Languages.DeviceLanguage)
                : player;
        }
    }

    public static bool ClientLanguageMatch => CurrentServerLanguage == KeptLanguage;

    /// <summary>The language of the tables and texts of this server that the device keeps.</summary>
    private static string KeptLanguage
    {
        get => Preferences.Current.GetString(ServerAddress.Own("CurrentServerLanguage"), "en");
        set => Preferences.Current.SetString(ServerAddress.Own("CurrentServerLanguage"), value);
    }

    /// <summary>The table in memory is for the current language and version.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>Keeps the player's choice; the texts come with the next start of the loading scene.</summary>
    public void ChangeLanguage(string newLanguage)
    {
        Preferences.Current.SetString("LastServerLanguage", newLanguage);
        Preferences.Current.Save();
        UseCulture();
    }

    public static bool IsKnown(string language) => Known(language) != null;

    public string GetLocalizedText(string key) =>
        texts.TryGetValue(key, out var text) && text.Length > 0 ? text : InEnglish(key);

    public static string InEnglish(string key) => English.Value.GetValueOrDefault(key, key);

    /// <summary>English for a language without texts.</summary>
    public static string ConvertLanguageStringToServerLanguageKey(string languageName)
    {
        var key = Languages.OfDevice.GetValueOrDefault(languageName, "en");
        return Languages.Supported.Contains(Known(key)?.EngineKey ?? "en") ? key : "en";
    }

    public static string GetSupportedServerLanguage(string key) => IsSupported(key) ? key : "en";
    public static string GetSupportedCountryCode(string key) =>
        IsSupported(key) && Known(key)?.Culture is { Length: > 0 } code ? code : "en-US";
    public static string GetCurrentCountryCode() => GetSupportedCountryCode(CurrentServerLanguage);
    public static string ConvertServerLanguageKeyToCrowdinLanguageKey(string key) =>
        Known(key)?.FileKey is { Length: > 0 } code ? code : "en";

    /// <summary>Whether the game has texts in a language, named as by the server or as its file is.</summary>
    public static bool HasTextsIn(string name) => Languages.All.Values.Any(language =>
        (language.ServerKey == name || language.FileKey == name) && Languages.Supported.Contains(language.EngineKey));

    /// <summary>
    /// The server's key of a language that is named by this key or by its file's: "zh-Hans" for "zh-CN".
    /// </summary>
    public static string FindServerLanguageKey(string name) =>
        Languages.All.Values.FirstOrDefault(language => language.ServerKey == name
                || language.FileKey == name)?.ServerKey
        ?? "en";

    public string GetLocalizedLanguageName(string key) =>
        GetLocalizedText(Known(key)?.Name is { Length: > 0 } name ? name : "English");

    public void ClearTranslations()
    {
        texts = [];
        IsLoaded = false;
    }

    /// <summary>
    /// Makes the current language's texts ready: from memory, from the device or from the asset host.
    /// </summary>
    public void Prepare(DownloadDelegate done)
    {
        UseCulture();
        var language = CurrentServerLanguage;
        if (language == "en")
        {
            ClearTranslations();
            // The next start shows stored texts before it knows the player. They would be in the previous language.
            DataFiles.Delete("Translations");
            NoteLanguage("en");
            Relabel();
            done("", success: true);
            return;
        }
        var version = SettingsManager.Instance.settings.ClientTranslationVersion;
        if (ClientLanguageMatch && Preferences.Current.GetInt(Configuration.Cache + VersionKey) == version
            && (IsLoaded || LoadTranslations()))
        {
            Relabel();
            done("", success: true);
            return;
        }
        DownloadTranslations(language, version, done);
    }

    public bool LoadTranslations()
    {
        try
        {
            if (DataFiles.Read("Translations") is not { } text) return false;
            var change = ParseTranslations(text);
            change();
            return true;
        }
        catch (Exception e) when (e is XmlException or IOException)
        {
            DataFiles.Delete("Translations");
            return false;
        }
    }

    protected override void OnCreated()
    {
        Label.Translator = GetLocalizedText;
        UseCulture();
    }

    /// <summary>If the file is broken, players read the keys, most of which are English.</summary>
    private static Dictionary<string, string> ReadEnglish()
    {
        var file = Path.Combine(AppFiles.Folder("content"), "builtin", "english.xml");
        try
        {
            return QVTranslation.ToTexts(QVObject.DeserializeList<QVTranslation>(File.ReadAllText(file)));
        }
        catch (Exception e) when (e is XmlException or IOException)
        {
            Log.Error($"{file} can't be read: {e.Message}", e);
            return [];
        }
    }

    /// <summary>Whatever stays in every scene, such as the alerts, was made in the previous language.</summary>
    private static void Relabel()
    {
        foreach (var label in World.Current.FindAll<Label>(includeInactive: true))
        {
            // A label reads its text when its key is set.
            if (label.Key is { } key) label.Key = key;
        }
    }

    /// <summary>
    /// Tables and some pictures contain texts, too: after a change of language, they are fetched again.
    /// </summary>
    private static void NoteLanguage(string language)
    {
        if (language == KeptLanguage) return;
        SharedManager.ClearPlayerPrefVersionNumbers();
        SharedManager.DeleteAssetFiles(deleteLanguageOnly: true);
        KeptLanguage = language;
    }

    private void DownloadTranslations(string language, int version, DownloadDelegate done)
    {
        var folder = Configuration.ServerName == "Prod" ? "Production" : Configuration.ServerName;
        var came = false;
        Call($"{Configuration.AssetDownloadUrl}{folder}/Files/{ConvertServerLanguageKeyToCrowdinLanguageKey(language)}.xml")
            .Exactly().With("version", version).Retry(times: 1).Prepare("Translations", text =>
            {
                var change = ParseTranslations(text);
                came = true;
                return () =>
                {
                    change();
                    Preferences.Current.SetInt(Configuration.Cache + VersionKey,
                        DataFiles.SaveXml("Translations", text) ? version : NoVersion);
                    NoteLanguage(language);
                    Relabel();
                };
            })
            .Send((message, success, code) => done(message, success && came, code));
    }

    /// <summary>Reads texts. The action that it returns puts them in place of the old ones.</summary>
    private Action ParseTranslations(string xml)
    {
        using var reader = XmlReading.Open(xml);
        reader.MoveToContent();
        var read = QVTranslation.ToTexts(XmlReading.Items<QVTranslation>(reader));
        return () =>
        {
            texts = read;
            IsLoaded = true;
        };
    }

    private static void UseCulture()
    {
        var culture = CultureOf(CurrentServerLanguage);
        LocalizationStringExtension.NumberCulture = culture;
        Fonts.Current.Language = culture.Name.Split('-')[0];
    }

    /// <summary>How a language writes numbers and dates.</summary>
    internal static CultureInfo CultureOf(string language)
    {
        var culture = CultureInfo.GetCultureInfo(GetSupportedCountryCode(language));
        // Figures are always written as 0 to 9, and separators that belong to other figures don't suit them.
        if (culture.NumberFormat.NativeDigits[0] != "0")
            culture = new CultureInfo(culture.Name) { NumberFormat = NumberFormatInfo.InvariantInfo };
        // The game has one calendar, whatever year is written elsewhere.
        if (culture.Calendar is not GregorianCalendar)
        {
            culture = (CultureInfo)culture.Clone();
            culture.DateTimeFormat.Calendar = culture.OptionalCalendars.OfType<GregorianCalendar>().First();
        }
        return culture;
    }

    private static bool IsSupported(string key) =>
        Known(key) is { } language && Languages.Supported.Contains(language.EngineKey);
    private static Languages.Language? Known(string key) => Languages.All.GetValueOrDefault(key);
}
