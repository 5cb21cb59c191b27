using System.Security.Cryptography;

namespace Quorvane.Server;

/// <summary>
/// Kinds of keys by which players, fleets and channels can be found; some only record something about the whole world.
/// Each key has one holder.
/// </summary>
internal static class Keys
{
    public const string Token = "token", Device = "device", Household = "household", Refresh = "refresh",
        Email = "email", Name = "name", Fleet = "fleet", Helm = "helm", FleetName = "fleetname", Drawn = "drawn",
        Captain = "captain", CaptainFile = "captainfile", Applicant = "applicant", Channel = "channel",
        Version = "version", Since = "since", Secret = "secret";
}

/// <summary>Keys by which their owners are found: tokens, devices, names.</summary>
internal sealed partial class World
{
    /// <summary>The player, or the owner of a fleet's or channel's records, who holds a key; 0 for none.</summary>
    public int Holder(string kind, string key) =>
        (int)store.First<long>("select owner from keys where kind = $0 and key = $1", kind, key);

    /// <summary>
    /// All holders of a player's or a fleet's name. Only older worlds can have more than one, with names that look the
    /// same.
    /// </summary>
    public List<int> Holders(string kind, string name) => store.All<long>(
        "select owner from keys where kind = $0 and key >= $1 and key < $1 || char(10) order by key", kind,
        PlayerNames.KeyOf(name)).ConvertAll(static id => (int)id);

    /// <summary>
    /// Gives the names of older worlds the keys that they have now. If another name looks the same, the holder's number
    /// follows after a tab, which no name has.
    /// </summary>
    private void RenewNames()
    {
        foreach (var (kind, key, owner) in store.Read(
            "select kind, key, owner from keys where kind in ($0, $1) and length(cast(key as blob)) > length(key)",
            static row => (row.GetString(0), row.GetString(1), row.GetInt32(2)), Keys.Name, Keys.FleetName))
        {
            var newest = PlayerNames.KeyOf(key);
            if (newest == key) continue;
            Release(kind, key);
            Hold(owner, kind, Holder(kind, newest) == 0 ? newest : $"{newest}\t{owner}");
        }
    }

    /// <summary>The first key of a kind that a player holds; empty without one.</summary>
    public string KeyOf(int owner, string kind) =>
        store.First<string>("select key from keys where owner = $0 and kind = $1", owner, kind) ?? "";

    /// <summary>What nobody outside of this world can know. It stays for ever.</summary>
    private string OwnSecret()
    {
        if (KeyOf(Shared, Keys.Secret) is { Length: > 0 } known) return known;
        var made = RandomNumberGenerator.GetHexString(32);
        Hold(Shared, Keys.Secret, made);
        return made;
    }

    /// <summary>Gives a key to an owner. The previous holder loses it without being asked.</summary>
    public void Hold(int owner, string kind, string key) =>
        store.Change("insert or replace into keys values ($0, $1, $2)", kind, key, owner);

    /// <summary>
    /// Notes that a device has logged a player in. Earlier players stay noted: those who take turns
    /// on it belong together.
    /// </summary>
    public void NoteDevice(int player, string device) => Hold(player, Keys.Household, $"{device} {player}");

    /// <summary>
    /// All players who have logged in on any device that this player has used. All keys of a device are between its
    /// name with a space and its name with ':', the character after the digits.
    /// </summary>
    public HashSet<int> Household(int player) => [.. store.All<long>("""
        select other.owner from keys own join keys other on other.kind = own.kind and other.key between substr(own.key, 1, instr(own.key, ' ')) and substr(own.key, 1, instr(own.key, ' ')) || ':'
        where own.owner = $0 and own.kind = $1
        """, player, Keys.Household).ConvertAll(static id => (int)id)];

    public void Release(string kind, string key) =>
        store.Change("delete from keys where kind = $0 and key = $1", kind, key);

    /// <summary>Takes all keys of a kind from a player.</summary>
    public void ReleaseAll(int owner, string kind) =>
        store.Change("delete from keys where owner = $0 and kind = $1", owner, kind);

    /// <summary>Releases all keys of a kind, from all players.</summary>
    public void ReleaseAll(string kind) => store.Change("delete from keys where kind = $0", kind);

    /// <summary>The holders of keys with a text in them, at most as many as asked for.</summary>
    public List<int> Search(string kind, string text, int atMost) =>
        store.All<long>(
            "select owner from keys where kind = $0 and instr(key, $1) > 0 order by length(key), key limit $2",
            kind, text, atMost).ConvertAll(static id => (int)id);
}
