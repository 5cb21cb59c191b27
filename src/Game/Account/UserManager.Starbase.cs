using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>What a member may do aboard the fleet's starbase.</summary>
public partial class UserManager
{
    /// <summary>The player's own record while the login is to the fleet's starbase.</summary>
    [PerSession] public static partial QVUser? OriginalQvUser { get; set; }

    /// <summary>At the fleet's starbase the player's rank decides; aboard their own ship it doesn't matter.</summary>
    public static bool MayAct(Predicate<AlliancePermissions> permission) =>
        !stationLogin || OriginalQvUser is { } player && permission(player.AlliancePermissions);

    /// <summary>
    /// Like <see cref="MayAct"/>, but tells the player when the rank isn't enough. Ask before
    /// anything is shown as done: the server would refuse it, and end the visit.
    /// </summary>
    public static bool RequirePermission(Predicate<AlliancePermissions> permission)
    {
        if (MayAct(permission)) return true;
        AlertController.ShowDenied();
        return false;
    }
}
