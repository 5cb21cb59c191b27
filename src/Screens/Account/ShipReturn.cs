using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>Tells players how to get back to their ship: shown where they register, leave it or look for it.</summary>
internal static class ShipReturn
{
    /// <summary>One wrong letter in the address would cost the ship, so it is shown.</summary>
    public static string ByLogin =>
        "\n\n" + "To return to this ship, use \"Log In As\" with your password and this e-mail address: {0}".Filled(
            UserManager.Instance.user.Email);

    /// <summary>Empty on a shared server: logging in is enough there.</summary>
    public static string OnAnotherComputer =>
        ServerAddress.Start == null
            ? ""
            : "\n\n" + "Each computer has a world of its own. To take your ship with you, close the game and copy this folder from the old computer to the new one: {0}".Filled(Folder);

    /// <summary>
    /// The folder of the player's home often bears their real name, and
    /// others may be watching: it is written as each system abbreviates it.
    /// </summary>
    private static string Folder
    {
        get
        {
            var path = DataFolder.Path;
            var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
            if (home.Length == 0 || !path.StartsWith(home + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                return path;
            return (OperatingSystem.IsWindows() ? "%USERPROFILE%" : "~") + path[home.Length..];
        }
    }
}
