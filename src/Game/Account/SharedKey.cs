using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Earlier versions showed one key to the player's own world and to every public server. Now each server has its own,
/// and whoever has a ship on a public one keeps it: the first login to such a server takes along what an earlier
/// version has left, whatever the server answers. No other server ever sees it, and the own world keeps it as well.
/// <para>
/// An installation is an earlier one if it has a key and nothing put aside. So what there is, also nothing, is put
/// aside before this version makes or changes a key, and in the same file, which is either old or new.
/// </para>
/// </summary>
public static partial class SharedKey
{
    private const string Aside = " for the first public server";

    private static readonly string[] Names = ["userKey", "GUID", "refreshToken"];

    /// <summary>
    /// Whether this run has handed the key on: what the device has kept for that server's players is told by their
    /// numbers alone.
    /// </summary>
    [PerSession] public static partial bool IsHandedOn { get; private set; }

    private static Preferences Kept => Preferences.Credentials;
    private static bool IsAnyLeft => Array.Exists(Names, static name => Kept.GetString(name + Aside).Length > 0);

    internal static void HandOn()
    {
        var isPutAside = Kept.HasKey(Names[0] + Aside);
        // Later on such a choice comes from who wants the player to lose the ship, as by a template.
        if (!isPutAside) MoveFromChoices();
        if (isPutAside && !(ServerAddress.IsPublic && IsAnyLeft)) return;
        Kept.Change(static () =>
        {
            foreach (var name in Names.Where(static name => !Kept.HasKey(name + Aside)))
                Kept.SetString(name + Aside, Kept.GetString(name));
            // Another game may have been quicker.
            if (!ServerAddress.IsPublic || !IsAnyLeft) return;
            foreach (var name in Names.Where(static name => Kept.GetString(name + Aside).Length > 0))
            {
                Kept.SetString(ServerAddress.Own(name), Kept.GetString(name + Aside));
                Kept.SetString(name + Aside, "");
            }
            IsHandedOn = true;
        });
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
