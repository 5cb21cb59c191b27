using System.Globalization;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>One call: its player, its fields, and the world that it may change.</summary>
internal sealed partial class Ask(World world, Fields fields, Random random, ServerOptions options,
    PushChannels channels)
{
    private const int MaxTextLength = 4000;

    public World World { get; } = world;
    public Random Random { get; } = random;
    public ServerOptions Options { get; } = options;
    public DateTime Now { get; } = Clock.Current.Utc;

    /// <summary>
    /// Whether a date is more than a day ahead. Nothing can have begun or ended then: it was left by a clock that was
    /// once ahead.
    /// </summary>
    public bool IsAhead(DateTime date) => date > Now.AddDays(1);

    public bool Has(string field) => !string.IsNullOrEmpty(fields[field]);

    /// <summary>The language that the player chose, or that this call names. Pages know no player.</summary>
    public string Language
    {
        get
        {
            var atHelm = World.User(World.Holder(Keys.Helm, $"{PlayerId}"));
            var reader = atHelm ?? World.User(PlayerId);
            return reader?.LanguageKey is { Length: > 0 } chosen
                ? chosen
                : fields["languageKey"] ?? fields.ReadersLanguage ?? "en";
        }
    }

    /// <summary>A sentence in that language, with the values in place of "{0}" and "{1}".</summary>
    public string Translated(string sentence, params object?[] values)
    {
        var text = World.Designs.Translated(sentence, Language);
        return values.Length == 0 ? text : string.Format(CultureInfo.InvariantCulture, text, values);
    }

    /// <summary>A field's text, no longer than a record should keep.</summary>
    public string Text(string field) =>
        fields[field] is { Length: <= MaxTextLength } text ? text : throw Missing(field);

    /// <summary>A field's text, or another one if the field is missing. An empty one counts as a text.</summary>
    public string Text(string field, string otherwise) => fields[field] == null ? otherwise : Text(field);

    public int Int(string field) => XmlValues.Read(Text(field), out int value) ? value : throw Missing(field);
    public int Int(string field, int otherwise) => Has(field) ? Int(field) : otherwise;
    public long Long(string field) => XmlValues.Read(Text(field), out long value) ? value : throw Missing(field);

    public bool Bool(string field, bool otherwise = false)
    {
        if (!Has(field)) return otherwise;
        return XmlValues.Read(Text(field), out bool value) ? value : throw Missing(field);
    }

    public DateTime Date(string field) => DateTime.TryParse(Text(field), CultureInfo.InvariantCulture,
            DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var date)
        ? date
        : throw Missing(field);

    public float Float(string field) =>
        XmlValues.Read(Text(field), out float value) && float.IsFinite(value) ? value : throw Missing(field);

    /// <summary>A value by name or number; only a known one passes.</summary>
    public T Enum<T>(string field) where T : struct, Enum =>
        System.Enum.TryParse<T>(Text(field), out var value) && System.Enum.IsDefined(value)
            ? value
            : throw Missing(field);

    /// <summary>Ids as "1,2,3".</summary>
    public List<int> Ids(string field) =>
        Text(field).Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(id => XmlValues.Read(id, out int value) ? value : throw Missing(field)).ToList();

    public T Json<T>() where T : Jsonable, new()
    {
        try
        {
            return Jsonable.FromJson<T>(fields.Json);
        }
        catch (System.Text.Json.JsonException)
        {
            throw new Refusal("The request can't be read.");
        }
    }

    /// <summary>Reads a battle's report. It may be long, so it is read while others have their turns.</summary>
    public TResult Report<T, TResult>(Func<T, TResult> read)
        where T : class, new() where TResult : notnull => Beforehand("report", () =>
        {
            try
            {
                return read(fields.Report<T>());
            }
            catch (Exception e) when (e is System.Text.Json.JsonException or FormatException or InvalidDataException
                or System.Security.Cryptography.CryptographicException or InvalidOperationException or IOException)
            {
                throw new Refusal("The request can't be read.");
            }
        }, Desk.Reports);

    /// <summary>
    /// Does slow work, such as hashing a password, while other calls have their turns; then the action runs again with
    /// the result. Ask for it before anything that can't be undone. The name stands for everything that the result
    /// depends on. The result may be a refusal.
    /// </summary>
    /// <param name="secretOf">
    /// The player whose secret is tried, 0 if there is no such player; null for other work.
    /// </param>
    public T Beforehand<T>(string name, Func<T> work, Desk desk = Desk.Passwords, int? secretOf = null)
        where T : notnull
    {
        if (!fields.Results.TryGetValue(name, out var result))
            throw new SlowWork(name, () => work(), desk, secretOf ?? (PlayerId == 0 ? null : PlayerId));
        return result is Refusal refusal ? throw refusal : (T)result;
    }

    /// <summary>Lets the player's connection join the player's own channel.</summary>
    public string SignChannel(string connection, string channel) =>
        channels.Sign(connection, channel, PlayerId, World.KeyOf(PlayerId, Keys.Token));

    private static Refusal Missing(string field) =>
        new("The value of {0} is missing or out of range.") { Filling = [field] };
}
