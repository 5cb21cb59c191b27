using Quorvane.Engine;

namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The window has the input focus.</summary>
    [PerSession(Start = true)] public static partial bool HasFocus { get; set; }

    /// <summary>The player is the client that only checks battles, in front of which nobody sits.</summary>
    public static bool IsBattleVerificationUser => UserManager.HasInstance && UserManager.Instance.user.UserType == UserType.SyncUser;
}
