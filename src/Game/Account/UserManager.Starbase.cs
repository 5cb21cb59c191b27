using Quorvane.Engine;

namespace Quorvane.Game;

public partial class UserManager
{
    /// <summary>The player's own record while the login is to the fleet's starbase.</summary>
    [PerSession] public static partial QVUser? OriginalQvUser { get; set; }
}
