namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The player is the client that only checks battles, in front of which nobody sits.</summary>
    public static bool IsBattleVerificationUser => UserManager.HasInstance && UserManager.Instance.user.UserType == UserType.SyncUser;

    /// <summary>A battle is only checked: skins, tips and effects don't matter.</summary>
    public static bool BattleVerificationMode => IsBattleVerificationUser || BattleManager.IsVerifying;
    public static bool IsSyncTestBuild => syncTestBuild && IsBattleVerificationUser;
}
