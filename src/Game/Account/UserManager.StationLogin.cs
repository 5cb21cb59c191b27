using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>The player is logged in to the fleet's starbase.</summary>
    [PerSession] public static partial bool stationLogin { get; set; }

    /// <summary>The player's own record during such a login.</summary>
    [PerSession] public static partial QVUser? OriginalQvUser { get; set; }
}
