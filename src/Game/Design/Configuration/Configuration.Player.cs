namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The player is the client that only checks battles, in front of which nobody sits.</summary>
    public static bool IsBattleVerificationUser => UserManager.HasInstance && UserManager.Instance.user.UserType == UserType.SyncUser;
    public static bool IsSyncTestBuild => syncTestBuild && IsBattleVerificationUser;
}
