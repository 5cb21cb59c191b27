namespace Quorvane.Game;

/// <summary>At a starbase the fleet pays, and the credits of its player record are its supplies.</summary>
public partial class UserManager
{
    /// <summary>The premium currency that there is to spend.</summary>
    public static int Vorazir
    {
        get => stationLogin ? AllianceManager.Instance.PlayerQvAlliance?.Credits ?? 0 : Instance.user.Credits;
        set
        {
            if (!stationLogin) Instance.user.Credits = value;
            else if (AllianceManager.Instance.PlayerQvAlliance is { } fleet) fleet.Credits = value;
        }
    }

    /// <summary>Supplies belong to a starbase alone.</summary>
    public static int Supplies
    {
        get => stationLogin ? Instance.user.Credits : 0;
        set
        {
            if (stationLogin) Instance.user.Credits = value;
        }
    }
}
