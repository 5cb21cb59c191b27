using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Earlier versions sent one key to the player's own world, to servers that somebody had started on this machine, and
/// to every public one. Now each has a key of its own, and players keep the ships that they have: their own world keeps
/// the old key, the servers on this machine get a copy at once, and another copy is put aside for the first public
/// server that the player logs in to, whatever it answers. No other server ever sees it. <para> An installation comes
/// from an earlier version if it has a key and nothing copied or put aside. So even an empty key is copied and put
/// aside before this version creates or changes one, and in the same file, which is saved as a whole or not at all.
/// </para>
/// </summary>
public static class SharedKey
{
    private const string Aside = " for the first public server", Mark = "sharedKey";

    private static readonly string[] Names = ["userKey", "GUID", "refreshToken"];

    /// <summary>
    /// Whether this server has a copy of the key from an earlier version, which stored things for the server's players
    /// under their ids alone.
    /// </summary>
    public static bool IsCopiedForServer => Kept.GetString(ServerAddress.Own(Mark)).Length > 0;

    private static Preferences Kept => Preferences.Credentials;
    private static bool IsAnyLeft => Array.Exists(Names, static name => Kept.GetString(name + Aside).Length > 0);

    internal static void Distribute()
    {
        // Later, such a choice comes from somebody who wants the player to lose the ship, say through a template.
        if (!Kept.HasKey(Names[0] + Aside)) MoveFromChoices();
        if (Kept.HasKey(ServerAddress.OwnNearby(Mark)) && !(ServerAddress.IsPublic && IsAnyLeft)) return;
        Kept.Change(static () =>
        {
            foreach (var name in Names.Where(static name => !Kept.HasKey(name + Aside)))
                Kept.SetString(name + Aside, Kept.GetString(name));
            // Another game may have been quicker, here and below.
            if (!Kept.HasKey(ServerAddress.OwnNearby(Mark))) Copy("", ServerAddress.OwnNearby);
            if (!ServerAddress.IsPublic || !IsAnyLeft) return;
            Copy(Aside, ServerAddress.Own);
            foreach (var name in Names) Kept.SetString(name + Aside, "");
        });
    }

    private static void Copy(string from, Func<string, string> own)
    {
        var found = Array.FindAll(Names, name => Kept.GetString(name + from).Length > 0);
        foreach (var name in found) Kept.SetString(own(name), Kept.GetString(name + from));
        Kept.SetString(own(Mark), found.Length > 0 ? "yes" : "");
    }

    /// <summary>The first versions kept secrets among the player's choices, which others can read.</summary>
    private static void MoveFromChoices()
    {
        var choices = Preferences.Current;
        var found = Array.FindAll(Names, choices.HasKey);
        if (found.Length == 0) return;
        foreach (var name in found.Where(static name => !Kept.HasKey(name)))
            Kept.SetString(name, choices.GetString(name));
        Kept.Save();
        foreach (var name in found) choices.DeleteKey(name);
        choices.Save();
    }
}
