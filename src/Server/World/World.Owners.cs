using System.Globalization;
using System.Text.Json;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// Records that belong to no player have an owner as well: a fleet, a channel that is open to all, or
/// <see cref="Shared"/>.
/// </summary>
internal sealed partial class World
{
    /// <summary>
    /// How many lines of a conversation each speaker keeps, and for how many days, however much others say.
    /// </summary>
    private const int LinesPerSpeaker = 10, DaysToKeepLines = 7;

    /// <summary>
    /// Owner of everything that a fleet has, including its own record and its tasks: <see cref="DeleteAll"/> ends the
    /// fleet. Without a fleet it is <see cref="Shared"/>.
    /// </summary>
    public static int OfFleet(int id) => -id;

    /// <summary>The number of a fleet that owns records, or of another such owner.</summary>
    public static int NumberOf(int owner) => -owner;

    /// <summary>
    /// Owner of what a public channel, the market or a ladder has. The number comes from the fleets' counter, so no
    /// fleet ever gets it. An unknown name gets one at once: ask for none that a stranger has chosen.
    /// </summary>
    public int OfChannel(string name)
    {
        if (Holder(Keys.Channel, name) is not 0 and var known) return known;
        var owner = OfFleet(NextId<QVAlliance>());
        Hold(owner, Keys.Channel, name);
        return owner;
    }

    /// <summary>An owner's latest records, the newest first; if an id is given, only those below it.</summary>
    public List<T> Latest<T>(int owner, int? below, int atMost, Func<T, bool> wanted) where T : QVObject
    {
        var kind = RecordKind.Of(typeof(T));
        var limit = below ?? int.MaxValue;
        var found = new List<T>();
        while (found.Count < atMost)
        {
            var lot = QVObject.DeserializeAll<T>(store.All<string>(
                "select text from records where owner = $0 and kind = $1 and id < $2 order by id desc limit $3",
                owner, kind.Name, limit, atMost));
            found.AddRange(lot.Where(wanted).Take(atMost - found.Count));
            if (lot.Count < atMost) break;
            limit = kind.IdOf(lot[^1]);
        }
        return found;
    }

    /// <summary>The first record after an id.</summary>
    public T? Next<T>(int owner, int above, Func<T, bool> wanted) where T : QVObject
    {
        var kind = RecordKind.Of(typeof(T));
        while (store.All<string>(
            "select text from records where owner = $0 and kind = $1 and id > $2 order by id limit 20",
            owner, kind.Name, above).ConvertAll(QVObject.Deserialize<T>) is { Count: > 0 } lot)
        {
            if (lot.Find(record => wanted(record)) is { } found) return found;
            above = kind.IdOf(lot[^1]);
        }
        return null;
    }

    /// <summary>
    /// An owner's latest records, the newest first, among those whose attributes have one of the values: the store
    /// looks for them, which is faster than reading all.
    /// </summary>
    public List<T> Latest<T>(int owner, int atMost,
        IReadOnlyList<(string Attribute, IEnumerable<object> Values)> wanted) where T : QVObject
    {
        var conditions = string.Concat(wanted.Select(static (filter, at) =>
            $" and {Text(filter.Attribute)} in (select value from json_each(${at + 3}))"));
        object[] values =
        [
            owner, RecordKind.Of(typeof(T)).Name, atMost,
            .. wanted.Select(static filter => JsonSerializer.Serialize(
                filter.Values.Select(static value => Convert.ToString(value, CultureInfo.InvariantCulture))))
        ];
        return QVObject.DeserializeAll<T>(store.All<string>(
            $"select text from records where owner = $0 and kind = $1{conditions} order by id desc limit $2", values));
    }

    private static string Text(string attribute) =>
        $"substr({After(attribute)}, 1, instr({After(attribute)}, '\"') - 1)";

    /// <summary>
    /// Deletes all but the newest lines of a conversation. Each player's last words of recent days take precedence, so
    /// that nobody pushes out the words of others. News about players, which is from and to them, counts as one
    /// player's. Players with few trophies can be a crowd of new accounts: together they get half of the places, and
    /// more only after the others.
    /// </summary>
    /// <param name="except">Ids of older lines that stay, too.</param>
    public void KeepLatestLines(int owner, int atMost, params IEnumerable<int> except) => store.Change($"""
        with found as (
            select id, {Value("Trophy")} < $5 as isNew, {After("MessageDate")} < $4 or {LinesPerSpeaker} < row_number() over (partition by iif({Value("ToUserId")} = 0, {Value("UserId")}, 0) order by id desc) as waits
            from records where owner = $0 and kind = $1),
        ranked as (
            select id, waits, isNew and $2 / 2 < row_number() over (partition by waits, isNew order by id desc) as crowds from found)
        delete from records where owner = $0 and kind = $1 and id not in (select value from json_each($3))
        and id in (select id from ranked order by waits, crowds, id desc limit -1 offset $2)
        """, owner, RecordKind.Of(typeof(QVMessage)).Name, atMost, JsonSerializer.Serialize(except),
        XmlValues.Write(Clock.Current.Utc.AddDays(-DaysToKeepLines))!, Designs.Settings.MinTrophiesForVorazirTrading);

    /// <summary>
    /// Finds records of all owners by an attribute: a whole number that is 0 by default, of the record itself and not
    /// of a child. The index is asked for each time: undoing a call also removes an index that it made.
    /// </summary>
    public List<T> Where<T>(string attribute, int value) where T : QVObject =>
        Owned<T>(attribute, value).ConvertAll(static found => found.Record);

    /// <summary>
    /// Finds records as <see cref="Where"/> does, each with its owner: both sides of a talk own its lines.
    /// </summary>
    public List<(int Owner, T Record)> Owned<T>(string attribute, int value) where T : QVObject
    {
        var (kind, index) = (RecordKind.Of(typeof(T)).Name, IndexBy<T>(attribute));
        var member = typeof(T).GetProperty(attribute)
            ?? throw new ArgumentException($"{typeof(T).Name} has no {attribute}.", nameof(attribute));
        // The store compares the attribute where it first appears in the text. That is in a child if the record has
        // none.
        return store.Read(
            $"select owner, text from records indexed by {index} where kind = '{kind}' and {Value(attribute)} = $0 order by id",
            static row => (row.GetInt32(0), Record: QVObject.Deserialize<T>(row.GetString(1))), value)
            .FindAll(found =>
                Convert.ToInt32(member.GetValue(found.Record), CultureInfo.InvariantCulture) == value);
    }

    /// <summary>All records of a kind, of all owners, by their ids.</summary>
    public List<T> Every<T>() where T : QVObject =>
        store.All<string>("select text from records where kind = $0 order by id", RecordKind.Of(typeof(T)).Name)
            .ConvertAll(QVObject.Deserialize<T>);

    private string IndexBy<T>(string attribute)
    {
        var kind = RecordKind.Of(typeof(T)).Name;
        store.Run(
            $"create index if not exists {kind}_by_{attribute} on records ({Value(attribute)}) where kind = '{kind}'");
        return $"{kind}_by_{attribute}";
    }
}
