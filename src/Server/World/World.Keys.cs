namespace Quorvane.Server;

/// <summary>What a player can be found by. Each key has one holder.</summary>
internal static class Keys
{
    public const string Token = "token", Device = "device", Refresh = "refresh", Email = "email", Name = "name", Fleet = "fleet", Helm = "helm", FleetName = "fleetname", Drawn = "drawn", Captain = "captain", CaptainFile = "captainfile", Applicant = "applicant", Channel = "channel", Version = "version", Since = "since";
}

internal sealed partial class World
{
    /// <summary>The player who holds a key; 0 when nobody does.</summary>
    public int Holder(string kind, string key) => (int)store.First<long>("select owner from keys where kind = $0 and key = $1", kind, key);

    /// <summary>The first key of a kind that a player holds; empty without one.</summary>
    public string KeyOf(int owner, string kind) => store.First<string>("select key from keys where owner = $0 and kind = $1", owner, kind) ?? "";

    public void Hold(int owner, string kind, string key) => store.Change("insert or replace into keys values ($0, $1, $2)", kind, key, owner);

    public void Release(string kind, string key) => store.Change("delete from keys where kind = $0 and key = $1", kind, key);

    /// <summary>Takes all keys of a kind from a player.</summary>
    public void ReleaseAll(int owner, string kind) => store.Change("delete from keys where owner = $0 and kind = $1", owner, kind);

    /// <summary>And from everybody.</summary>
    public void ReleaseAll(string kind) => store.Change("delete from keys where kind = $0", kind);

    /// <summary>Players whose key holds a text, at most as many as asked for.</summary>
    public List<int> Search(string kind, string text, int atMost) =>
        store.All<long>("select owner from keys where kind = $0 and instr(key, $1) > 0 order by length(key), key limit $2", kind, text, atMost).ConvertAll(static id => (int)id);
}
