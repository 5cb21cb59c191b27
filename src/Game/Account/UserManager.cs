namespace Quorvane.Game;

/// <summary>The player who is logged in, and all calls about players.</summary>
public partial class UserManager : SingletonManager<UserManager>
{
    /// <summary>None before the login.</summary>
    public QVUser? user;

    /// <summary>This login is to the fleet's starbase.</summary>
    [Engine.PerSession] public static partial bool stationLogin { get; set; }
}
