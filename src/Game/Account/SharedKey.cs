using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Earlier versions showed one key to the player's own world, to servers that somebody had started on this machine, and
/// to every public one. Now each has its own, and players who have a ship there keep it: those on this machine get a
/// copy at once, and the first login to a public server takes along what is left for it, whatever the server answers.
/// No other server ever sees it, and the player's own world keeps it, too. <para> An installation is an earlier one if
/// it has a key and nothing copied or put aside. So whatever there is, even nothing, is copied and put aside before
/// this version makes or changes a key, and in the same file, which is either old or new. </para>
/// </summary>
public static class SharedKey
{
    private const string Aside = " for the first public server", Mark = "sharedKey";

    private static readonly string[] Names = ["userKey", "GUID", "refreshToken"];

    /// <summary>
    /// Whether the server knows the key from an earlier version, which stored things for the server's players under
    /// their numbers alone.
    /// </summary>
    public static bool IsHandedOn => Kept.GetString(ServerAddress.Own(Mark)).Length > 0;

    private static Preferences Kept => Preferences.Credentials;
    private static bool IsAnyLeft => Array.Exists(Names, static name => Kept.GetString(name + Aside).Length > 0);

    internal static void HandOn()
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
