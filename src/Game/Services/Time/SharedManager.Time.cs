using Quorvane.Engine;

namespace Quorvane.Game;

public partial class SharedManager
{
    /// <summary>
    /// The server's date. With <paramref name="checkBattleTime"/>, the battle's while a replay is shown.
    /// </summary>
    public static DateTime CurrentTime(bool checkBattleTime = false) =>
        checkBattleTime && BattleManager.ReplayDate is { } date ? date : Clock.Current.Utc;
}
